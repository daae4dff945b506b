namespace Tavoro.Hotfix;

/// <summary>A mail in the list. A tap opens it.</summary>
sealed class MailFormItem : ItemRender<MailItemData>
{
    readonly Node content;
    readonly GoodsStrip goods;

    public MailFormItem(Node node) : base(node)
    {
        content = node.OnClick("ContentNode", () => UiManager.Instance.ShowForm(UIFormId.MailDetailsForm, Data)).Node;
        goods = new(content.Find("Scroll View"), room: 4);
    }

    /// <summary>A span in whole hours, and from 25 of them on in whole days.</summary>
    public static string InDaysOrHours(long milliseconds) =>
        milliseconds / TimeSpan.MillisecondsPerHour is var hours && hours > TimeSpan.HoursPerDay
            ? $"{hours / TimeSpan.HoursPerDay}天"
            : $"{hours}小时";

    /// <summary>Shows the attachments of a mail, grey once they are claimed; without any the strip is hidden.</summary>
    public static void ShowGoods(MailItemData mail, GoodsStrip strip, Node stripNode)
    {
        stripNode.Active = mail.GoodsDatas.Count > 0;
        strip.Show(mail.GoodsDatas.ConvertAll(goods => new RewardData(goods.mId, goods.mGoodsId, goods.mCount)));
        foreach (var cell in strip.Cells.Items) cell.Node.Grey = mail.IsRead;
    }

    public override void Update()
    {
        var now = GMTimeUtils.CurrentTimeMillis();
        content.SetText("TextTitle", Data.mTitle);
        content.SetText("TextTime", $"{InDaysOrHours(now - Data.mSendTime)}前");
        content.SetText("TextExpire", $"{InDaysOrHours(Data.mExpireTime - now)}后过期");
        content.SetImage("ImgState", Data.IsRead ? "Mail/hero_icon_yj1" : "Mail/hero_icon_yj");
        content.SetActive("ImgTips", !Data.IsRead);
        ShowGoods(Data, goods, content.Find("Scroll View"));
    }
}
