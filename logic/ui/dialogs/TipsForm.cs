/*
 * Shows one question or notice at a time, with either the caller's own buttons or the usual cancel
 * and enter pair. Clicks are wired once in OnInit, while each OnOpen stores a new param and
 * rebuilds texts, height and buttons from it. Every button ends in Answer, which closes the dialog
 * before it runs the chosen action.
 */
namespace Tavoro.Hotfix;

/// <summary>Asks a question or gives a notice, and grows with its text. Its data is a <see cref="TipsParam"/>.</summary>
public sealed class TipsForm(Node root) : UIBaseForm
{
    const string titleStr = "提示", cancelStr = "取消", enterStr = "确定";
    const float LeastTextHeight = 170, MostTextHeight = 1200, WidestButton = 340;

    readonly Node frame = root.Find("CommonBg2/Bg"), main = root.Find("Main");
    readonly Text txtTitle = root.Find<Text>("CommonBg2/Bg/Text"), txtContent = root.Find<Text>("Main/Content/Text");
    readonly Node goDefaultRoot = root.Find("Main/DefaultButton"), goCancel = root.Find("Main/DefaultButton/Cancel");
    readonly Button btnEnter = root.Find<Button>("Main/DefaultButton/Enter");
    readonly LineGroup customRow = root.Find<LineGroup>("Main/CustomButton");
    readonly ItemGroup<CustomBtnData> customBtns = new(root.Find("Main/CustomButton/Button"), button => new CustomButton(button));

    TipsParam param = null!;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        // The lambdas read param at the click, so this one registration serves whichever question
        // is open.
        goDefaultRoot.OnClick("Cancel", () => Answer(param.cancel));
        goDefaultRoot.OnClick("Enter", () => Answer(param.enter));
        customBtns.callback = button => Answer(button.action);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // Without a TipsParam there is nothing to ask, so the form closes before param or the
        // layout is touched.
        if (Link.DataOf<TipsParam>(userData) is not { } asked)
        {
            CloseQuietly();
            return;
        }

        param = asked;
        txtTitle.Value = Or(param.title, titleStr);
        txtContent.Value = param.content;
        // Both heights change by the difference between the clamped text height and the text
        // node's present one: with 300 wanted and 170 present, main grows by 130 and the frame
        // takes main's new height.
        frame.Height = main.Height += Math.Clamp(txtContent.PreferredHeight, LeastTextHeight, MostTextHeight) - txtContent.Node.Height;

        var custom = param.customBtns ?? [];
        goDefaultRoot.Active = custom.Length == 0;
        // FindExit reads this flag to tell which set of buttons is in use.
        customRow.Node.Active = custom.Length > 0;
        if (custom.Length > 0) ShowCustomButtons(custom);
        else ShowDefaultButtons();
    }

    public override void OnDepthChanged(int uiGroupDepth, int depthInUIGroup) => Node.SortingOrder = Layers.Question;

    // Without a way back a question must be answered. What is only told goes with the button that does nothing else.
    protected override Button? FindExit()
    {
        if (customRow.Node.Active) return customBtns.Items.FirstOrDefault(button => button.Data.action is null)?.Node.Get<Button>();
        if (param.isShowCancel) return goCancel.Find<Button>("");
        return param.enter is null ? btnEnter : null;
    }

    static string Or(string? text, string usual) => string.IsNullOrEmpty(text) ? usual : text;

    void ShowCustomButtons(CustomBtnData[] buttons)
    {
        customBtns.Show(buttons);
        // n buttons have n - 1 gaps, hence one spacing is added before dividing: width 700,
        // spacing 20 and three buttons give 720 / 3 - 20 = 220. The caller rules out an empty
        // array.
        var share = (customRow.Node.Width + customRow.Spacing) / buttons.Length - customRow.Spacing;
        foreach (var button in customBtns.Items) button.Node.Width = Math.Min(share, WidestButton);
    }

    void ShowDefaultButtons()
    {
        goCancel.Active = param.isShowCancel;
        goCancel.SetText("Text", Or(param.cancelStr, cancelStr));
        // Runs for a zero delay too, which enables the button and sets its caption afresh.
        ShowWait(param.delay);
        if (param.delay > 0) Timers.After(Scope, param.delay, () => ShowWait(0), onStep: seconds => ShowWait(param.delay - seconds));
    }

    void ShowWait(float secondsLeft)
    {
        btnEnter.SetDisable(secondsLeft > 0);
        // Rounded up, so 0.2 seconds left still reads 1 and never 0 while the button is disabled.
        btnEnter.Node.SetText("Text", secondsLeft > 0 ? $"{MathF.Ceiling(secondsLeft)}s后可操作" : Or(param.enterStr, enterStr));
    }

    // Closed first, since there is only one such dialog and the action may ask the next question.
    void Answer(Action? action)
    {
        CloseQuietly();
        // A null action only closes the dialog.
        if (action != null) Input.AsClickOn(param.Asker, action);
    }

    sealed class CustomButton(Node node) : ItemRender<CustomBtnData>(node)
    {
        public override void Update() => Node.SetText("Text", Data.name);
    }
}
