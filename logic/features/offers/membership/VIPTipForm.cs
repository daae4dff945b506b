/*
 * Tells of the grade that VipDao holds at the moment of opening, and ends either by its close
 * button or by leading on to the VIPForm.
 */
namespace Tavoro.Hotfix;

/// <summary>Announces the grade that the player has reached.</summary>
public sealed class VIPTipForm : UIBaseForm
{
    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.Find<Button>("Button_Close").Clicked += CloseTip;
        Node.OnClick("VIPInfoNode/Button_GoVIP", OnGoVip);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (UIForm.IsUnasked) AwaitPause(Node);
        // VipDao stores a new record before it queues this form, so the grade read here is already
        // the one reached. A grade without a row leaves the content text empty.
        var grade = VipDao.Instance.VIPGrade;
        Node.SetText("VIPInfoNode/TextNode/Text_VipInfo", $"VIP{grade}");
        Node.SetText("VIPInfoNode/TextNode/Text_Content", VipDao.Instance.GetVipSystemInfo(grade));
    }

    void OnGoVip()
    {
        GMDebug.Log("前往VIP页面");
        UiManager.Instance.ShowForm(UIFormId.VIPForm, EnumSystemId.VIPSystem1);
        UiManager.Instance.PassAutoFormOn(UIFormId.VIPForm);
        CloseBehind(UIFormId.VIPForm);
    }

    void CloseTip()
    {
        GMDebug.Log("关闭VIP提示页面");
        Close();
    }
}
