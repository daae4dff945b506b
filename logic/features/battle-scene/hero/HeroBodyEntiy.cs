/*
 * Turns taps, automatic blows and the skill into damage for the battle rules. OnWorn must come
 * first: it takes the state over from the battle data, fills the display's queue of strokes and
 * subscribes to the events. Taps come as events and automatic blows from three timers polled every
 * frame, and both meet in OnAttack, which rolls a blow, offers it to the display and passes it on
 * whether or not it was shown. The skill goes its own way: its animation starts at once, its
 * damage falls on a frame event, and ordinary blows are refused until Rest.
 */
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.OrganismAction;

namespace Tavoro.Hotfix;

/// <summary>The hero's body, through which every tap, automatic blow and skill passes on its way to the rules.</summary>
public sealed class HeroBodyEntiy : HeroPiece
{
    const string SkillAnimation = "skill_1", SkillFrame = "skill";
    const int ZeroDamageError = 10100;
    const int SkillEffectOrder = 500;

    /// <summary>The blows a second that the meteors add to those of automatic clicking.</summary>
    const int MeteorRate = 5;

    const float ZeroDamageReportSeconds = 60;

    readonly AutoStrike FlypigAutoAttack = new(), SSkillAttack = new(), AutoAttack = new();
    readonly Throttle zeroDamageReport = new(ZeroDamageReportSeconds);
    readonly BlowDisplay display = new();

    /// <summary>While the skill's animation runs, nothing else strikes.</summary>
    bool skilling;

    /// <summary>
    /// Only chooses the set of tap sounds; the damage rolled here doesn't read it.
    /// </summary>
    bool isBurningPower;

    static BattleDao Battle => BattleDao.Instance;

    /// <summary>
    /// The cast drops the fraction, so a value of 2.9 gives 2 blows a second, and one below 1 gives
    /// none.
    /// </summary>
    static int AutoClickRate => (int)TempPropertyDao.Instance.GetTempPropertyValueByID(EnumPropertyType.AutoClick);

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        // Each source keeps its own clock, so one frame can bring up to three blows. A source
        // whose blow is refused during the skill has still begun its next wait.
        if (FlypigAutoAttack.TryStrike()) OnAttack(isClick: false);
        if (SSkillAttack.TryStrike()) OnAttack(isClick: false);
        if (AutoAttack.TryStrike()) OnAttack(isClick: false);
        display.Update();
    }

    // The body is pooled: whatever was running at its last show may have ended unheard since.
    protected override void OnWorn()
    {
        skilling = false;
        isBurningPower = Battle.GetHeroSkillState((int)HeroSkillType.HeroSkill4);
        FlypigAutoAttack.Set(Battle.IsPigAttacking);
        AutoAttack.Set(false);
        SetMeteors(Battle.CheckSSkillWork(SSkillItemData.Meteors));
        // Needed before the first blow: the display's queue starts empty, and showing a stroke
        // from it would index out of range.
        display.Reset();
        Listen();
        // Comes after Listen, so that an event raised by this call finds its handler.
        Battle.CalHeroAutoAttack();
    }

    protected override void OnAnimationStart(string name) => Lead(name);

    protected override void OnFrameEvent(string name)
    {
        if (name != SkillFrame) return;

        AddEffect(BattleEffects.SkillBlow, SkillEffectOrder);
        // The skill rolls no critical hit, and its number goes past the display's limit on blows a
        // second.
        var damage = Battle.HeroNowHurt() * TempPropertyDao.Instance.GetTempPropertyValueByID(EnumPropertyType.Shengji);
        BlowDisplay.ShowNumber(new(EnumAttackType.Skill1, damage));
        Battle.AttackEnemy(new(EnumAttackType.Skill1, damage));
    }

    protected override void OnAnimationComplete(string name)
    {
        // While a source is on, the body doesn't rest between strokes. The skill's end must rest
        // regardless, since that clears the flag that refuses blows.
        var strikesOn = FlypigAutoAttack.IsOn || SSkillAttack.IsOn || AutoAttack.IsOn;
        if (name == SkillAnimation || !strikesOn) Rest();
    }

    void Listen()
    {
        Events.On(HeroEventType.Attack, () => OnAttack(isClick: true));
        Events.On(HeroEventType.SkillAttack, OnSkillAttack);
        Events.On<bool>(HeroEventType.FireSSkillAttack, SetMeteors);
        Events.On<bool>(HeroEventType.FireFlyPigAutoAttack, isOn => FlypigAutoAttack.Set(isOn));
        // The rate is read when the event comes, so a later change of the property waits for the
        // next event.
        Events.On<bool>(HeroEventType.FireAutoAttack, isOn => AutoAttack.Set(isOn, AutoClickRate));
        Events.On<bool>(HeroEventType.BurningPower, isOn => isBurningPower = isOn);
        Events.On(BattleEventType.ReliveBattle, Rest);
        Events.On<int>(EventId_User, HeroUseSSkill, OnSuperSkill);
    }

    /// <summary>
    /// With an automatic rate of 3 this source strikes 8 times a second, beside whatever the other
    /// two add.
    /// </summary>
    void SetMeteors(bool isOn) => SSkillAttack.Set(isOn, AutoClickRate + MeteorRate);

    void Rest()
    {
        skilling = false;
        PlayAnimation(Wait1, must: true);
    }

    void OnAttack(bool isClick)
    {
        // A blow refused here is lost, not queued, and a refused tap makes no sound.
        if (skilling) return;

        var blow = Roll(isClick);
        if (display.TryShow(blow) is { } animation) PlayAnimation(animation, must: false);
        Battle.AttackEnemy(blow);
        if (isClick) PlayTapSound(blow.IsCrit);
    }

    BattleDamageData Roll(bool isClick)
    {
        var isCriticalTime = Battle.CheckCrit();
        // A chance of 0.25 succeeds on draws below 0.25; the strict comparison keeps a chance of 0
        // from ever succeeding.
        var isCrit = (double)Battle.HeroCrit(isCriticalTime) > Stage.Dice.NextDouble();
        var hurt = Battle.HeroNowHurt();
        if (isCrit)
        {
            hurt *= Battle.GetHeroCirtDamage(isCriticalTime);
            AchievementDao.Instance.CachePushEvent(TaskEvent.CriticalHits, new(1));
        }

        CheckHurt(hurt);
        // A critical hit outside critical time keeps its click type and is marked only by the
        // flag.
        var type = isCriticalTime && isCrit ? EnumAttackType.Crit : isClick ? EnumAttackType.Click : EnumAttackType.AutoClick;
        return new(type, hurt, isCrit);
    }

    /// <summary>A blow without damage means broken numbers somewhere: the server is told, once a minute at most.</summary>
    void CheckHurt(BigNum hurt)
    {
        // The throttle is asked only about zero damage, so ordinary blows don't use up its pass.
        if (hurt != BigNum.zero || !zeroDamageReport.TryPass()) return;

        var factors = $"Damage0：{Battle.GetHeroCirtDamage(false)}，Damage1：{Battle.GetHeroCirtDamage(true)}";
        SelfStatistics.SendErrorToServer(ZeroDamageError, $"hurt is zero，HeroNowHurt：{Battle.HeroNowHurt()}，{factors}");
    }

    void PlayTapSound(bool isCrit)
    {
        var sounds = isBurningPower ? ParamDao.Instance.HeroSkillClickSounds : ParamDao.Instance.HeroClickSounds;
        SoundExtension.PlayBattleSound(Chance.OneOf(sounds));
        if (isCrit) SoundExtension.PlayBattleSound(BattleSound.CriticalBlow);
    }

    void OnSkillAttack()
    {
        PlayAnimation(SkillAnimation, must: true);
        skilling = true;
        AddEffect(BattleEffects.SkillCharge, SkillEffectOrder);
    }

    void OnSuperSkill(int skillId)
    {
        if (skillId == SSkillItemData.WarGod) AddEffect(BattleEffects.WarGod, SkillEffectOrder);
        else if (skillId == SSkillItemData.Spring) AddEffect(BattleEffects.Spring, SkillEffectOrder);
    }
}
