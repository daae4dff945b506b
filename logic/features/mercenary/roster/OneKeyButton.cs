/*
 * Spends a tap on one upgrade request for all mercenaries. OnClick starts a five-second rest,
 * greys the button at once and has the request made 0.1 seconds later; OnUpdate redraws the button
 * when the rest is over.
 */
namespace Tavoro.Hotfix;

/// <summary>The button that spends the gold on all mercenaries. It is grey while it is locked, rests, or has nothing to buy.</summary>
sealed class OneKeyButton : ItemRender
{
    const float CooldownSeconds = 5, RequestDelay = 0.1f;

    /// <summary>
    /// Zero means that no rest is pending, so OnUpdate redraws the button once after a rest and not
    /// at each step that follows.
    /// </summary>
    double restsUntil;

    public OneKeyButton(Node node) : base(node) => node.OnClick("", OnClick);

    bool IsResting => Time.Now < restsUntil;

    public override void Update() => UIUtils.SetGray(Node, IsResting || !IsOpen(showTips: false) || !MercenaryDao.Instance.IsCanUpgrade());

    protected override void OnEnable() => Events.On(Constant.Notification.EventId_RefreshMercenaryDPS, Update);

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (restsUntil == 0 || IsResting) return;

        restsUntil = 0;
        Update();
    }

    static bool IsOpen(bool showTips) => SystemDao.Instance.SystemIsOpen(EnumSystemId.MercenaryOneKeyUpgrade, showTips);

    void OnClick()
    {
        if (!IsOpen(showTips: true) || IsResting) return;

        restsUntil = Time.Now + CooldownSeconds;
        Update();
        UserDao.Instance.SaveMoney();
        Timers.After(Scope, RequestDelay, MercenaryDao.Instance.ReqOneKeyUpgrade);
    }
}
