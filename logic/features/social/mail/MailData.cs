namespace Tavoro.Hotfix;

/// <summary>The whole mailbox.</summary>
public sealed class MailData
{
    public List<MailItemData> mMailItemDatas = [];
}

/// <summary>One mail. Times are milliseconds since 1970.</summary>
public sealed class MailItemData
{
    public string mId = "";
    public string mTitle = "";
    public string mContent = "";
    public List<MailGoodsData>? mGoodsDatas;

    /// <summary>A <see cref="MailStatus"/>.</summary>
    public int mStatus;

    public int mSender;
    public long mSendTime;
    public long mExpireTime;

    /// <summary>The attachments; none for a mail that came without the list.</summary>
    public List<MailGoodsData> GoodsDatas => mGoodsDatas ??= [];

    public bool IsRead => mStatus == (int)MailStatus.MS_Read;

    /// <summary>Whether it has attachments that wait to be claimed.</summary>
    public bool IsClaimable => !IsRead && GoodsDatas.Count > 0;
}

/// <summary>Names a mail.</summary>
public sealed record MailSendData(string? mId);

/// <summary>One attachment of a mail.</summary>
public sealed class MailGoodsData
{
    /// <summary>The article id; 0 for goods that are no article.</summary>
    public int mId;

    public int mType;
    public int mCount;
    public int mGoodsId;
}

/// <summary>A mail with attachments counts as read once they are claimed.</summary>
public enum MailStatus
{
    MS_Unread = 0,
    MS_Read = 1,
}
