using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The time that is left to beat a boss, with the buttons that leave it and challenge it again.</summary>
sealed class HomeBossCountdown : HomeDisplay
{
    const float BaseSeconds = 30;

    /// <summary>From so many seconds on the field beats in red; from the second figure on it is also heard.</summary>
    const int UrgentSeconds = 10, TickingSeconds = 5;

    readonly Node panel;
    readonly Node alarm;
    readonly Node clock;
    readonly Image bar;
    readonly Text secondsText;
    readonly Node BOSSButton, exitButton;

    float battleTime, maxTime = BaseSeconds;
    int shownSeconds;

    /// <summary>The button that stands there now, and the real time until which taps pass through it.</summary>
    (Node? Button, double OpensAt) way;

    /// <summary>Whether the tutorial holds the countdown.</summary>
    bool bossGuiding;

    public HomeBossCountdown(Node top)
    {
        panel = top.Find("BossNode");
        (alarm, clock) = (panel.Find("Alarm"), panel.Find("Image"));
        (bar, secondsText) = (panel.Find<Image>("BattleTimeSlider"), clock.Find<Text>("Text"));
        BOSSButton = top.OnClick("Button", OnBossBattle).Node;
        exitButton = panel.OnClick("Button", OnExitBossBattle).Node;
    }

    public override void OnOpen(Subscriptions events)
    {
        // The battle never starts in fail mode, however the last one ended.
        bossGuiding = false;
        battleTime = 0;
        BOSSButton.Active = false;
        panel.Active = false;
        events.On<HomeBattleData>(EventId_Home, UpdateBattle, enemy => UpdateStage(enemy.Boss));
        events.On<HomeBattleData>(EventId_Home, UpdateEnemy, enemy => UpdateStage(enemy.Boss));
        events.On<bool>(GuideEventType.BossTime, isHeld => bossGuiding = isHeld);
    }

    public override void OnUpdate(float elapseSeconds)
    {
        // Surplus damage carries the player onto the boss's place and off it without announcing an enemy.
        if (panel.Active != BattleDao.Instance.BossStage) UpdateStage(!panel.Active);
        LetBlowsPass();
        if (!panel.Active || battleTime <= 0 || bossGuiding) return;

        battleTime -= elapseSeconds;
        bar.Fill = battleTime / maxTime;
        if (battleTime <= 0) LeaveBoss(BattleEventType.FailStage);
        else if (MathF.Ceiling(battleTime) < shownSeconds) ShowSeconds();
    }

    // Each button comes up where the other was, and where blows may fall: a finger that taps on there means the enemy.
    void LetBlowsPass()
    {
        var button = panel.Active ? exitButton : BOSSButton;
        var isStruck = button.IgnoresPointer && Input.Pressed && button.ScreenRect.Contains(Canvas.ToScreen(Input.Position));
        if (button != way.Button || isStruck) way = (button, Time.Real + TapGuard.Usual);
        button.IgnoresPointer = Time.Real < way.OpensAt;
    }

    void UpdateStage(bool isBoss)
    {
        battleTime = maxTime = BaseSeconds + (isBoss ? (float)BattleTotals.Fresh(EnumPropertyType.BossTime) : 0);
        bar.Fill = 1;
        panel.Active = isBoss;
        BOSSButton.Active = BattleDao.Instance.FailMode;
        if (!isBoss) bossGuiding = false;
        ShowSeconds();
    }

    void ShowSeconds()
    {
        shownSeconds = (int)MathF.Ceiling(battleTime);
        secondsText.Value = $"{shownSeconds}";
        alarm.Active = shownSeconds <= UrgentSeconds;
        bar.Load(alarm.Active ? "Piece/fill_boss" : "Piece/fill_progress");
        if (alarm.Active && panel.Active) Beat();
    }

    void Beat()
    {
        clock.Pulse(0.15f, 0.45f);
        secondsText.Node.Pulse(0.6f, 0.45f);
        alarm.Alpha = 1;
        alarm.FadeTo(0.4f, 0.9f);
        if (shownSeconds <= TickingSeconds) SoundExtension.PlayBattleSound(BattleSound.ClockTick);
    }

    void OnBossBattle()
    {
        BOSSButton.Active = false;
        panel.Active = true;
        Tell(BattleEventType.BossBattle);
    }

    void OnExitBossBattle() => LeaveBoss(BattleEventType.ExitBossBattle);

    void LeaveBoss(BattleEventType how)
    {
        // The boss may have fallen in this very step, with the news still in the queue.
        if (!BattleDao.Instance.BossStage) return;

        BOSSButton.Active = true;
        panel.Active = false;
        BOSSButton.Pulse(0.2f, 0.4f);
        Tell(how);
    }

    // At once: a kill between now and the next step would turn the verdict against the next level.
    void Tell(BattleEventType type) => GMNotification.FireNow(this, BattleEventArgs.Create(type));
}
