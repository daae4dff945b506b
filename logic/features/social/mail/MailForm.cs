using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The mailbox, with the buttons that claim all and delete what has been read.</summary>
public sealed class MailForm : UIBaseForm
{
    readonly Node content;
    readonly ItemList<MailItemData> rows;
    readonly Button receive, delete;

    public MailForm(Node node)
    {
        content = node.Find("Content/MailInfo");
        rows = new(content.Find("Scroll View"), row => new MailFormItem(row));
        (receive, delete) = (content.OnClick("BtnReceive", Box.OneKeyMail), content.OnClick("BtnDelete", Box.RequestDeleteMails));
        node.Find<Button>("CommonBg/Bg/Close").Clicked += Close;
    }

    static MailDao Box => MailDao.Instance;

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_Mail, EventId_UpdateMail, InitUI);
        if (Box.MailData is null) Box.RequestAllMailData();
        rows.ShowFromTop([]);
        InitUI();
    }

    void InitUI()
    {
        rows.Show(Box.Mails);
        content.SetActive("NodeTip", Box.MailData is { mMailItemDatas: [] });
        receive.SetDisable(!Box.CanReceiveMails());
        delete.SetDisable(!Box.CanDeleteMails());
    }
}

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
        content.Find<Image>("ImgState").Load(Data.IsRead ? "Mail/hero_icon_yj1" : "Mail/hero_icon_yj");
        content.SetActive("ImgTips", !Data.IsRead);
        ShowGoods(Data, goods, content.Find("Scroll View"));
    }
}
