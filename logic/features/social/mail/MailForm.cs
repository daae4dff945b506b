/*
 * Lists the mails held by MailDao, with the buttons to claim all and to delete the read ones. The
 * buttons only send requests: the dao changes its list when the answer arrives and raises
 * EventId_UpdateMail, which runs InitUI. The mailbox is asked for here only while the dao holds
 * none.
 */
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
        (receive, delete) = (content.Find<Button>("BtnReceive"), content.Find<Button>("BtnDelete"));
    }

    static MailDao Box => MailDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        content.OnClick("BtnReceive", Box.OneKeyMail);
        content.OnClick("BtnDelete", Box.RequestDeleteMails);
        CloseOnClick("CommonBg/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_Mail, EventId_UpdateMail, InitUI);
        if (Box.MailData is null) Box.RequestAllMailData();
        // The list is emptied from the top first, so that the mails drawn by InitUI start there
        // and not where an earlier visit had scrolled to.
        rows.ShowFromTop([]);
        InitUI();
    }

    void InitUI()
    {
        rows.Show(Box.Mails);
        // Mails is empty both before the mailbox arrives and when it holds nothing, so the tip
        // tests MailData itself and stays hidden while that is null.
        content.SetActive("NodeTip", Box.MailData is { mMailItemDatas: [] });
        receive.SetDisable(!Box.CanReceiveMails());
        delete.SetDisable(!Box.CanDeleteMails());
    }
}
