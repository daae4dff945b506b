using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>Keeps the floating ball of the road on the home screen for as long as the road is open.</summary>
sealed class HomeRoadBall : HomeDisplay
{
    public override void OnOpen(Subscriptions events)
    {
        events.On(EventId_GuideAlluvium, EventId_GuideAlluviumData, Follow);
        Follow();
    }

    static void Follow()
    {
        var ui = UiManager.Instance;
        if (!AlluviumDao.Instance.GetCurrStatus()) ui.CloseFormIfOpen(UIFormId.AlluviumFloatingBallForm);
        else if (!ui.HoldsAutoFormsBack && !ui.HasForm(UIFormId.AlluviumFloatingBallForm)) ui.ShowForm(UIFormId.AlluviumFloatingBallForm);
    }
}
