/*
 * Hosts the two membership pages behind their tabs and leaves their content to VipPrivilegeForm
 * and VIPMallForm. Opening chooses a page from the link, and closing closes the pages too.
 */
namespace Tavoro.Hotfix;

/// <summary>The membership: the privileges of every grade, and the members' shop. A link names the page to show.</summary>
public sealed class VIPForm(Node root) : UIBaseForm
{
    readonly TabbedPages pages = new(
        root.Find("CommonBg/Bg/BottomNav"),
        (NavData.WithDot(EnumSystemId.VIPSystem1), new VipPrivilegeForm(root.Find("VIPInfoNode"))),
        (NavData.WithDot(EnumSystemId.VIPSystem2), new VIPMallForm(root.Find("GiftNode"))));

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // Subscribed at each opening, before a page is chosen, so that a page's wish to go to the
        // mall is heard.
        Events.On(Constant.Notification.EventId_VIPGoMallForm, () => UiManager.Instance.GoToMall(UIFormId.VIPForm));
        pages.Choose(Link.PageOf(userData, EnumSystemId.VIPSystem1));
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        pages.CloseAll();
    }
}
