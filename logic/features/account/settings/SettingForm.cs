/*
 * Treats its two kinds of setting differently. A switch goes to the server on the tap, and its row
 * is drawn again from SocialDao's record when the answer comes. The notation is only a choice held
 * in ScientificNotation until the form is left; it is stored on confirmation and brings a new
 * login. OnOpen subscribes to the answers and shows the stored notation, so a choice dropped
 * earlier doesn't come back.
 */
namespace Tavoro.Hotfix;

/// <summary>The player's switches, the notation of large numbers, a box for feedback, and the way to another area.</summary>
public sealed class SettingForm : UIBaseForm
{
    const int NotationHelp = 2;
    const long FeedbackGapMilliseconds = 10_000;

    readonly Node content;
    readonly InputField mInputFeedback;
    readonly SettingSwitchNode[] switches;
    bool ScientificNotation;
    long lastFeedbackTime;

    public SettingForm(Node node)
    {
        content = node.Find("Content/NodeInfo");
        mInputFeedback = content.Find<InputField>("InputFeedback");
        // Rows and switches are paired by position, and Zip stops at the shorter side: seven
        // switches take at most the first seven children, and moving a child gives it another
        // switch.
        switches = [.. content.Find("NodeSwitch").Children.Zip(PlayerSettingData.Switches, (row, of) => new SettingSwitchNode(row, of))];
        _ = new Help(content.Find("NodeCalc/Help"), NotationHelp);
    }

    static bool StoredNotation => GameEntryBase.Setting.GetBool(Constant.DataKey.ScientificNotation, true);

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        content.OnClick("NodeCalc/Notation", () => ShowNotation(!ScientificNotation));
        content.OnClick("BtnFeedback", SendFeedback);
        content.OnClick("NodeSwitch/NodeSwitch8/BtnYellow1", OfferOtherArea);
        Node.Find<Button>("CommonBg/Bg/Close").Clicked += Leave;
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // A refusal names no switch, so all rows are drawn from the records, which undoes the
        // early display of the tap.
        Events.On(Constant.Notification.EventId_GameSetting, SocialDao.SettingRefused, ShowSwitches);
        foreach (var row in switches) Events.On(Constant.Notification.EventId_GameSetting, row.Key, row.Update);
        lastFeedbackTime = 0;
        content.SetText("TextVersion", $"版本信息: {GameEntry.GmConfig.VersionName}");
        content.SetText("NodeSwitch/NodeSwitch8/Image/Text", UserDao.Instance.UserData.mServerAreaName);
        ShowSwitches();
        ShowNotation(StoredNotation);
    }

    static void OfferOtherArea() => UiManager.Instance.ShowTipsForm(
        "提示", "确定退到选择服务器页面重新选服？", () => PlayerService.Instance.OnBackToLogin(PlayerService.ReloginChooseArea));

    void ShowSwitches() => Array.ForEach(switches, row => row.Update());

    void ShowNotation(bool isScientific)
    {
        ScientificNotation = isScientific;
        content.SetActive("NodeCalc/Notation/Item1/Select", isScientific);
        content.SetActive("NodeCalc/Notation/Item2/Select", !isScientific);
    }

    void Leave()
    {
        // Two taps bring back the stored notation, and then there is nothing to confirm.
        if (ScientificNotation == StoredNotation) Close();
        else UiManager.Instance.ShowTipsForm(null, "切换数字表示法会重新登录游戏", ChangeNotation, Close);
    }

    void ChangeNotation()
    {
        GameEntryBase.Setting.SetBool(Constant.DataKey.ScientificNotation, ScientificNotation);
        GameEntryBase.Setting.Save();
        GMNotification.Fire(this, LoginEventArgs.Create(LoginEventType.ReLogin));
    }

    void SendFeedback()
    {
        var now = GMTimeUtils.CurrentTimeMillis();
        if (string.IsNullOrWhiteSpace(mInputFeedback.Value)) UiManager.Instance.ShowTips("请输入您的反馈信息!");
        else if (now - lastFeedbackTime < FeedbackGapMilliseconds) UiManager.Instance.ShowTips("反馈过于频繁!");
        else if (UserDao.Instance.SendFeedbackContent(mInputFeedback.Value))
        {
            // Only a feedback that was sent starts the gap and clears the box; otherwise the text
            // stays for another try. After one at 50,000, the next passes from 60,000 on.
            lastFeedbackTime = now;
            mInputFeedback.Value = "";
        }
    }
}
