/*
 * Sends a typed gift code to WelfareDao and turns the numbered answer, which comes back as an
 * event, into a tip. A throttle stands between the tap and the request. The second button joins
 * the chat group or copies the chat number; JoinsGroup picks both its label and its action, so the
 * two agree.
 */
namespace Tavoro.Hotfix;

/// <summary>The page on which gift codes are redeemed; it also leads to the game's chat group.</summary>
[ActivityPage("Activity/Welfare/ExchangeCodeNode", WelfareNodeInfo.Codes)]
public sealed class WelfareExchangeCodeForm(Node node) : ActivityBase(node)
{
    const float LockSeconds = 5;

    /// <summary>So many taps during the lock go without a word.</summary>
    const int SilentClicks = 2;

    const int VersionThatJoinsGroups = 22;

    readonly InputField mInput = node.Find<InputField>("InputField");
    readonly Throttle submissions = new(LockSeconds);
    int mClickNumber;

    /// <summary>
    /// This is an equality, not a minimum: a code version of 23 gets the copy button again.
    /// </summary>
    static bool JoinsGroup => LoginDao.Instance.CodeVersion == VersionThatJoinsGroups;

    static long ChatNumber => WelfareDao.Instance.WelfareData.mQQAccount;

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        // The copy button lies under this node too, so a number of 0 hides it along with the text.
        Node.SetActive("Image", ChatNumber != 0);
        Node.SetText("Image/QQText", $"QQ号码：{ChatNumber}");
        submissions.Open();
    }

    protected override void Init()
    {
        Node.OnClick("Button", OnSubmit);
        Node.Find<Button>("Image/Button").Clicked += OnCopy;
        Node.SetText("Image/Button/Text", JoinsGroup ? "一键加群" : "一键复制");
    }

    protected override void AddEvent() => Events.On<int>(Constant.Notification.EventId_WelfareGetExchangeCode, RefreshData);

    /// <summary>
    /// The number is cast to an enum that counts from Granted at 0, so 3 gives the tip for
    /// AlreadyHad. Granted, or a number outside the enum, shows nothing here.
    /// </summary>
    static void RefreshData(int result)
    {
        var tip = (ExchangeCodeResult)result switch
        {
            ExchangeCodeResult.UsedUp => "该礼包已被领取",
            ExchangeCodeResult.Expired => "该兑换码已经过期",
            ExchangeCodeResult.AlreadyHad => "您已经领取过该礼包",
            ExchangeCodeResult.Wrong => "礼包码不正确",
            _ => null,
        };
        if (tip != null) UiManager.Instance.ShowTips(tip);
    }

    static void OnCopy()
    {
        if (JoinsGroup)
        {
            GameEntry.Platform.JoinQQGroup(GameEntry.GmConfig.ChatGroupKey);
            return;
        }

        SoundExtension.PlaySound(UiSound.Click);
        GameEntry.Platform.CopyToClipboard($"{ChatNumber}");
        UiManager.Instance.ShowTips("复制成功");
    }

    void OnSubmit()
    {
        if (mInput.Value.Length == 0) return;

        // Refused taps are counted from the last one that passed: two stay silent, the third and
        // later show the tip. An empty field has returned above, so it neither asks the throttle
        // nor counts.
        if (submissions.TryPass())
        {
            mClickNumber = 0;
            WelfareDao.Instance.ExchangeCodeReward(mInput.Value);
        }
        else if (++mClickNumber > SilentClicks) UiManager.Instance.ShowTips("您的输入过于频繁，请稍后重试");
    }
}
