/*
 * Runs one round of the critical mode as a small state machine, from opening to closing itself.
 * Opening starts the click phase, in which weak points and automatic clicks raise the counts kept
 * in BattleDao while OnUpdate runs down the clock. When the clock is out, the count decides
 * between a routine that leaves and one that leads on to critical time, which runs down in the
 * same way and ends in a last routine. SetStatus makes these phase changes, and clickTimeOut and
 * fullTime serve both timed phases.
 */
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.EnumBattleCriticalStatus;

namespace Tavoro.Hotfix;

/// <summary>A round of the critical mode: who taps enough weak points in time earns some seconds of critical time.</summary>
public sealed class BattleCriticalform : UIBaseForm
{
    const int ClickTimeSound = 10101, ClickTimeOverSound = 10102, CriticalTimeSound = 10103, CriticalTimeOverSound = 10104;

    /// <summary>No more clicks a second than these count.</summary>
    const int MostClicksPerSecond = 10;

    /// <summary>The seconds of slow motion that each bar takes while a won round is celebrated.</summary>
    const float FirstBarSeconds = 0.09f, SecondBarSeconds = 0.192f;

    const float LeavingSeconds = 1;

    readonly CriticalBars bars;
    readonly WeakPoints points;
    readonly Node goClick, goSuccess, goCritical;
    readonly Node hitTemplate;
    /// <summary>
    /// Used again once their leap has ended and their node is inactive; the list grows only when a
    /// tap finds none free.
    /// </summary>
    readonly List<BattleCriticalHitItem> hits = [];

    /// <summary>The seconds that the running bar had at its start, and that it has left.</summary>
    float fullTime, clickTimeOut;

    /// <summary>The clicks that win this round.</summary>
    int criticalCount;

    bool isAuto;

    public BattleCriticalform(Node node)
    {
        var root = node.Find("BattleCritical");
        (bars, points) = (new(root.Find("PowerRoot")), new(root.Find("ClickRoot"), OnClick));
        var effects = root.Find("FxRoot");
        (goClick, goSuccess, goCritical) = (effects.Find("eff_zmdj"), effects.Find("eff_crit_jvqi"), effects.Find("eff_outburst"));
        goSuccess.Find("Rays").Add<LightRotate>();
        hitTemplate = root.Find("HitRoot/BattleCriticalHitItem");
    }

    public EnumBattleCriticalStatus currStatus { get; private set; }

    protected override bool IsWindow => true;

    static BattleDao Battle => BattleDao.Instance;

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(GuideEventType.Critical, OnShowGuide);
        // A hit still active from an earlier opening would never be found free again.
        hits.ForEach(hit => hit.Node.Active = false);
        SetStatus(ClickTime);
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        // Checked on each update, because another form can come to the front without a change of
        // status.
        PaceGame();
        // While the tutorial's point waits, neither the clock nor the other points move.
        if (currStatus == ClickTime && !points.IsGuide) UpdateClickTime(elapseSeconds);
        else if (currStatus == CriticalTime) UpdateCriticalTime(elapseSeconds);
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        // Goes before PaceGame, which reads it: closing in the middle of the success animation
        // would otherwise leave the game slow.
        currStatus = Unknown;
        PaceGame();
        points.Clear();
        base.OnClose(isShutdown, userData);
    }

    void SetStatus(EnumBattleCriticalStatus status)
    {
        currStatus = status;
        PaceGame();
        goClick.Active = status == ClickTime;
        goSuccess.Active = status == ClickSuccessAnimation;
        goCritical.Active = status == CriticalTime;
        if (status == ClickTime) StartClickTime();
        else if (status == CriticalTime) StartCriticalTime();
        else if (status == ClickSuccessAnimation) StartRoutine(SuccessAnimation());
        else StartRoutine(status == ClickFailureAnimation ? FailureAnimation() : EndAnimation());
    }

    void StartClickTime()
    {
        Announce(BattleCriticalEnter);
        isAuto = UserDao.Instance.GetGameData(EnumGameData.HeroAutoClickCritical) == 1;
        fullTime = clickTimeOut = ParamDao.Instance.CriticalBarDelTime;
        criticalCount = ParamDao.Instance.CriticalCount;
        Battle.CriticalClickCount = 0;
        Battle.VIPCriticalClickCount = 0;
        // Rounded up, so 2.55 seconds would allow 26 clicks.
        Battle.MaxCriticalClickCount = (int)MathF.Ceiling(fullTime * MostClicksPerSecond);

        // Leaves the build timer of the points alone, so the first update may add another at once.
        points.BuildClick();
        SoundExtension.PlayBattleSound(ClickTimeSound);
        bars.ShowFirst();
        bars.ShowTime(clickTimeOut);
        UpdatePower1();
    }

    void UpdateClickTime(float elapseSeconds)
    {
        points.Update();
        clickTimeOut -= elapseSeconds;
        bars.ShowTime(clickTimeOut);
        if (isAuto)
        {
            // Grows evenly with the time gone: with 20 clicks needed and 6 of 8 seconds left, it
            // is 20 * (1 - 0.75) = 5. The last step may take the clock below zero, and Min then
            // holds the count at 20.
            Battle.VIPCriticalClickCount = Math.Min(criticalCount, (int)MathF.Ceiling(criticalCount * (1 - clickTimeOut / fullTime)));
            UpdatePower1();
        }

        // Reaching the goal early does not end the phase; the count is judged only when the time
        // is up, and an exact match wins.
        if (clickTimeOut > 0) return;

        points.Clear();
        SoundExtension.PlayBattleSound(ClickTimeOverSound);
        SetStatus(Battle.SumCriticalClickCount < criticalCount ? ClickFailureAnimation : ClickSuccessAnimation);
    }

    IEnumerator<Wait> FailureAnimation()
    {
        bars.HideFirst(isSuccess: false);
        yield return Wait.Seconds(LeavingSeconds);
        CloseQuietly();
    }

    IEnumerator<Wait> SuccessAnimation()
    {
        bars.HideFirst(isSuccess: true);
        yield return Wait.Seconds(FirstBarSeconds);

        SoundExtension.PlayBattleSound(CriticalTimeSound);
        bars.ShowSecond();
        bars.ShowTime(ParamDao.Instance.CriticalTime);
        yield return Wait.Seconds(SecondBarSeconds);
        SetStatus(CriticalTime);
    }

    void StartCriticalTime()
    {
        fullTime = clickTimeOut = ParamDao.Instance.CriticalTime;
        // Set before the announcement, so that whoever hears it can already read the end time.
        Battle.CriticalTimeOut = Time.Now + fullTime;
        Announce(BattleCriticalStart);
    }

    void UpdateCriticalTime(float elapseSeconds)
    {
        clickTimeOut -= elapseSeconds;
        bars.ShowLeft(clickTimeOut / fullTime);
        bars.ShowTime(clickTimeOut);
        // The change of status also stops this countdown, so the end animation starts once.
        if (clickTimeOut <= 0) SetStatus(CriticalAnimation);
    }

    IEnumerator<Wait> EndAnimation()
    {
        SoundExtension.PlayBattleSound(CriticalTimeOverSound);
        bars.HideSecond();
        yield return Wait.Seconds(LeavingSeconds);
        Announce(BattleCriticaEnd);
        CloseQuietly();
    }

    // A game or fight that opens meanwhile runs at full speed.
    void PaceGame() => GameSpeed.Instance.IsSlow = currStatus == ClickSuccessAnimation && Foreground.IsBattleInFront;

    void UpdatePower1() => bars.ShowClicks(Battle.SumCriticalClickCount, criticalCount);

    /// <summary>
    /// The tapped point has already updated the count and HitPos when it calls this.
    /// </summary>
    void OnClick()
    {
        UpdatePower1();
        bars.PunchCount();
        var hit = hits.Find(hit => !hit.Node.Active);
        if (hit is null) hits.Add(hit = new(hitTemplate.Clone(hitTemplate.Parent)));
        hit.Show(Battle.HitPos, Battle.SumCriticalClickCount);
    }

    void OnShowGuide()
    {
        if (currStatus == ClickTime) points.ShowGuide();
    }

    void Announce(string key) => GMNotification.Push(this, EventId_BattleCritical, key);
}
