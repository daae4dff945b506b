/*
 * Shows when a ban ends and sends one appeal over HTTP. The account's mCanFeedback governs the
 * form: ShowAppeal draws the field, the hint and the button from it, both on opening and after an
 * accepted appeal. In between, Appeal disables the button and OnAnswered settles the outcome.
 */
namespace Tavoro.Hotfix;

/// <summary>Tells a banned account until when, and takes its one appeal.</summary>
public sealed class BanForm(Node node) : UIBaseForm
{
    const string Sent = "反馈已发送";

    readonly InputField input = node.Find<InputField>("Content/InputField");
    readonly Text placeholder = node.Find<Text>("Content/InputField/Placeholder");
    readonly Button send = node.Find<Button>("Content/Button");

    /// <summary>
    /// Before any login a fresh LoginData stands in; its mCanFeedback is false, so no appeal is
    /// offered.
    /// </summary>
    static LoginData Account => LoginDao.Instance.LoginData ?? new();

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg2/Bg/Close");
        Node.OnClick("Content/Button", Appeal);
        input.Changed += text => placeholder.Node.Active = text == "";
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        var end = GMTimeUtils.GetFormatTime(Account.mBanTime, isMillisecond: true);
        Node.SetText("Content/TextTips", $"因存在不文明的游戏行为，你的账号已被封停。\n解封时间为{end}。\n如有疑问，请向游戏官方反馈。");
        ShowAppeal();
    }

    void ShowAppeal()
    {
        var isOpen = Account.mCanFeedback;
        input.Value = "";
        input.ReadOnly = !isOpen;
        placeholder.Value = isOpen ? "请输入反馈内容，仅可提交一次" : Sent;
        placeholder.Node.Active = true;
        send.SetDisable(!isOpen);
    }

    void Appeal()
    {
        if (string.IsNullOrWhiteSpace(input.Value))
        {
            UiManager.Instance.ShowTips("反馈内容不能为空");
            return;
        }

        // Disabled before the request leaves, so that a second click cannot send the appeal again
        // while the answer is pending.
        send.Disable();
        var appeal = new LoginData.BannedFeedbackData(Account.mPlayerId, input.Value);
        HotfixCommandHandler.Instance.AddCommand_Http_A(new(Constant.NetKey.BannedFeedback, appeal, OnAnswered));
    }

    void OnAnswered(CallBackStatus status, string? reply)
    {
        // The reply is examined only if the call succeeded. On either kind of failure the typed
        // text stays and the button returns for another try.
        if (status != CallBackStatus.CALL_SUCCESS || HotfixCommandHandler.Instance.CheckErrorCode(reply, showTips: false) != 0)
        {
            send.Enable();
            UiManager.Instance.ShowTips("发送反馈失败");
            return;
        }

        // Changed in the stored login too, so reopening the form still shows the appeal as sent
        // until a new login replaces that data.
        Account.mCanFeedback = false;
        ShowAppeal();
        UiManager.Instance.ShowTips(Sent);
    }
}
