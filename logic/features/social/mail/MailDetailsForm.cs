/*
 * Shows the mail handed over on opening and decides on leaving whether to report it as read. Both
 * buttons end in Leave, each with its own test; MailDao sends the request and marks the mail when
 * the answer arrives.
 */
namespace Tavoro.Hotfix;

/// <summary>One mail, which is its data. Without attachments it is read by being closed; with them, by claiming them.</summary>
public sealed class MailDetailsForm(Node node) : UIBaseForm
{
    readonly Node content = node.Find("Content/MailDetails");
    readonly GoodsStrip goods = new(node.Find("Content/MailDetails/Scroll View"), room: 4) { IsCentred = true };
    MailItemData mail = new();

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        // The field is read at the click, so this handler, added once, serves whichever mail is
        // open.
        content.Find<Button>("BtnConfirm").Clicked += () => Leave(reads: mail.IsClaimable);
        // Closing an unread mail with attachments sends nothing, so they can still be claimed
        // later.
        Node.Find<Button>("CommonBg/Bg/Close").Clicked += () => Leave(reads: mail is { IsRead: false, IsClaimable: false });
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // Without data an empty mail that counts as read takes its place, so neither button sends
        // a request.
        mail = Link.DataOf<MailItemData>(userData) ?? new() { mStatus = (int)MailStatus.MS_Read };
        content.SetText("Bg/TextContent", mail.mContent);
        content.SetText("Bg/TextExpire", $"过期时间: {MailFormItem.InDaysOrHours(mail.mExpireTime - GMTimeUtils.CurrentTimeMillis())}后");
        content.SetActive("BtnConfirm", mail.IsClaimable);
        MailFormItem.ShowGoods(mail, goods, content.Find("Scroll View"));
    }

    void Leave(bool reads)
    {
        if (reads) MailDao.Instance.ReadMail(mail.mId);
        Close();
    }
}
