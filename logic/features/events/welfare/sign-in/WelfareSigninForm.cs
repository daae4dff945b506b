/*
 * Shows a card for each day that SigninDao holds, and redraws them all whenever it pushes the
 * sign-in event.
 */
namespace Tavoro.Hotfix;

/// <summary>The page of the daily sign-in: a card for each day of the round.</summary>
[ActivityPage("Activity/Welfare/SignInNode", WelfareNodeInfo.SignIn)]
public sealed class WelfareSigninForm(Node node) : ActivityBase(node)
{
    readonly ItemGroup<SigninDao.SigninInfoData> days =
        new(node.Find("Scroll View/Viewport/Content/WelfareSigninItem"), card => new WelfareSigninItem(card));

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        // This asks only if the statuses did not come today. The cards are drawn from the held
        // ones either way, and an answer redraws them by the event.
        SigninDao.Instance.ReqInfo();
        RefreshUI();
    }

    protected override void Init() => Node.SetText("TimerBg/Content", WelfareNodeInfo.RulesOf(WelfareNodeInfo.SignIn));

    protected override void AddEvent() => Events.On(Constant.Notification.EventId_Signin, RefreshUI);

    void RefreshUI() => days.Show(SigninDao.Instance.DicSignin.Values);
}
