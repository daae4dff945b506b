using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The player's mailbox. It is fetched when it is first looked at, and the server sends it anew with each mail.</summary>
public sealed class MailDao : BaseDao<MailDao>
{
    /// <summary>Null until it has arrived.</summary>
    public MailData? MailData { get; private set; }

    /// <summary>The unread ones first, as they stood when the mailbox arrived.</summary>
    public List<MailItemData> Mails => MailData?.mMailItemDatas ?? [];

    public int MailNum => Mails.Count;

    public override void InitData()
    {
        On(Command_AllMail, reply => RecAll(Tool.DeSerialize<MailData>(reply.Data)));
        On<NetStringValue>(Command_ReadMail, id => MarkRead("读取邮件成功", mail => mail.mId == id.Value));
        On(Command_OneKeyMail, () => MarkRead("一键领取成功", mail => mail.IsClaimable));
        On(Command_DeleteMails, RecDeleted);

        // A mail that has expired is refused: the list held is out of date.
        OnError(Command_ReadMail, () => Refetch("读取邮件失败"));
        OnError(Command_OneKeyMail, () => Refetch("一键领取失败"));
        OnError(Command_DeleteMails, () => GMDebug.Log("一键删除失败"));
    }

    public override void RstData() => MailData = null;

    public bool CanReceiveMails() => Mails.Exists(mail => mail.IsClaimable);

    public bool CanDeleteMails() => Mails.Exists(mail => mail.IsRead);

    /// <summary>Asks for the mailbox.</summary>
    public void RequestAllMailData() => Query(Command_AllMail);

    /// <summary>Marks a mail as read, which claims its attachments. A second wish before the answer is the same one.</summary>
    public void ReadMail(string id)
    {
        var wish = new MailSendData(id);
        if (IsUnanswered(Command_ReadMail, wish)) return;

        GMDebug.Log($"读取邮件：{id}");
        Send(Command_ReadMail, wish);
    }

    /// <summary>Claims the attachments of every mail.</summary>
    public void OneKeyMail() => Send(Command_OneKeyMail);

    /// <summary>Deletes every mail that has been read.</summary>
    public void RequestDeleteMails() => Send(Command_DeleteMails);

    void RecAll(MailData? box)
    {
        GMDebug.Log("后端主动推送更新邮件列表");
        if (box is not { mMailItemDatas: { } mails }) return;

        MailData = new() { mMailItemDatas = [.. mails.OrderBy(mail => mail.mStatus)] };
        Push(EventId_Mail, EventId_UpdateMail);
    }

    void MarkRead(string news, Predicate<MailItemData> isMeant)
    {
        GMDebug.Log(news);
        foreach (var mail in Mails.FindAll(isMeant)) mail.mStatus = (int)MailStatus.MS_Read;
        Push(EventId_Mail, EventId_UpdateMail);
    }

    void RecDeleted()
    {
        GMDebug.Log("一键删除成功");
        Mails.RemoveAll(mail => mail.IsRead);
        Push(EventId_Mail, EventId_UpdateMail);
    }

    void Refetch(string news)
    {
        GMDebug.Log(news);
        RequestAllMailData();
    }
}
