namespace Tavoro.Hotfix;

/// <summary>Turns presses on the battlefield into attacks, counts them into combos, and shows beginners where to press.</summary>
sealed class HomeTapField : HomeDisplay
{
    /// <summary>The seconds within which the next tap goes on with a combo.</summary>
    const float MaxPerpetualTime = 1;

    /// <summary>The seconds until the finger shows, for players who have not passed <see cref="LastHintedLevel"/>.</summary>
    const float ClickTipTime = 5;

    const int LastHintedLevel = 10;
    const int TapEffectDepth = 15000;

    /// <summary>The game seconds between two marks of taps, which slow motion would pile up to a white ball.</summary>
    const float TapEffectGap = 0.1f;

    readonly Node finger;
    readonly RequestGate clickFrequency = new(ParamDao.Instance.ClickFrequency[0]);
    readonly Throttle tapEffects = new(TapEffectGap);
    int perpetualAtkCount;

    /// <summary>The game time at which the combo ends.</summary>
    double perpetualTime;

    public HomeTapField(Node home)
    {
        finger = home.Find("ContentNode/BattleNode/EnemyImage/EnemyGuideFinger");
        home.Find("BattleBg").GetOrAdd<PointerArea>().Pressed += press => OnClickUp(press.Position);
    }

    public override void OnOpen(Subscriptions events)
    {
        perpetualAtkCount = 0;
        SetClickTipFinger();
    }

    /// <summary>One tap at a point of the canvas.</summary>
    public void OnClickUp(Vector2 point)
    {
        if (!clickFrequency.TryPass()) return;

        GMNotification.Fire(this, HeroEventArgs.Create(HeroEventType.Attack));
        CountCombo();
        AchievementDao.Instance.CachePushEvent(TaskEvent.Taps, new(1));
        if (tapEffects.TryPass()) ShowTapEffect(point);
        if (finger.Active) SetClickTipFinger();
    }

    void CountCombo()
    {
        perpetualAtkCount = Time.Now > perpetualTime ? 1 : perpetualAtkCount + 1;
        perpetualTime = Time.Now + MaxPerpetualTime;
        HotfixGameEntry.BattleNum.ShowDoubleHitItem(perpetualAtkCount);
    }

    void SetClickTipFinger()
    {
        finger.Active = false;
        if (BattleDao.Instance.mBattleData.mMaxMapLevel <= LastHintedLevel) Timers.After(finger.Parent!.Scope, ClickTipTime, ShowFinger);
    }

    // The motion begins unseen, so a player who is tapping anyway sends the finger away before it has appeared.
    void ShowFinger()
    {
        finger.Active = true;
        finger.GetOrAdd<Animator>().Play("hint_appear", fadeInSeconds: 0);
    }

    static void ShowTapEffect(Vector2 point)
    {
        var effect = BattleDao.Instance.GetHeroSkillState((int)HeroSkillType.HeroSkill4) ? BattleEffects.BurningTap : BattleEffects.Tap;
        BattleEffects.Show(effect, point / Canvas.WorldUnit, TapEffectDepth);
    }
}
