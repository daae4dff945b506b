using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The button of an active skill on the home screen: it pays the MP, keeps the times, and presses itself if it may.</summary>
sealed class HeroSkillItemForm : ItemRender
{
    /// <summary>The pause between automatic uses, in cool-downs; in seconds for a skill that has none.</summary>
    const float AutoPauseFactor = 2, AutoPauseWithoutCooldown = 20;

    /// <summary>The part of its cool-down that the critical skill waits before its first automatic use.</summary>
    const float FirstCriticalWait = 1 / 6f;

    /// <summary>The others wait until the hero stands on the field: a blow before that would be paid for and never struck.</summary>
    const float HeroLoadSeconds = 0.2f;

    const int CriticalGuide = 24001, CriticalGuideLevel = 10;
    const float PulseStrength = 0.25f, PulseSeconds = 0.4f, UnreadyAlpha = 0.5f, PointSeconds = 3;

    readonly Button SkillButton;
    readonly Text CostMP, HoldTime;
    readonly Image SliderImg;
    readonly Node aura;

    HeroSkillLaunchData launch;
    Job? sequence;
    Node? finger;
    bool autoUseSkill;

    /// <summary>The game time from which an automatic use may start.</summary>
    double autoUserSkillNextTime;

    public HeroSkillItemForm(Node node, int skillId) : base(node)
    {
        SkillId = skillId;
        (SkillButton, SliderImg, aura) = (node.Find<Button>("Button"), node.Find<Image>("Image"), node.Find("Aura"));
        (CostMP, HoldTime) = (node.Find<Text>("Button/CostText"), node.Find<Text>("Button/HoldTimeText"));
        SkillButton.Clicked += () => FireSkill(auto: false);
    }

    public int SkillId { get; }

    static BattleDao Battle => BattleDao.Instance;

    int Level => Battle.GetHeroSkillData(SkillId)?.mLevel ?? 0;

    bool IsCriticalSkill => SkillId == (int)HeroSkillType.HeroSkill2;

    /// <summary>Whether the skill is working or cooling down.</summary>
    public bool IsBusy => sequence is { IsRunning: true };

    /// <summary>Whether a press would start the skill.</summary>
    public bool IsReady => !IsBusy && UserDao.Instance.IsMoreMP(launch.MPCost);

    /// <summary>Makes the button ready; a skill that is not learned has none.</summary>
    public void Init()
    {
        Interrupt();
        SliderImg.Fill = 1;
        ShowWorking(false);
        InitUI();
        UpdateAutoUseSkill();
        autoUserSkillNextTime = Time.Now + (IsCriticalSkill ? launch.CDTime * FirstCriticalWait : HeroLoadSeconds);
    }

    /// <summary>Lets a finger tap on the button for a moment.</summary>
    public void PointAt()
    {
        finger?.Destroy();
        finger = GuideFinger.Create(GuideFinger.Hint, Node);
        Timers.After(finger.Scope, PointSeconds, finger.Destroy);
    }

    protected override void OnEnable()
    {
        Events.On(EventId_RefreshMP, CheckMP);
        Events.On(EventId_User, HeroSkillUpgrade, InitUI);
        Events.On(EventId_Home, Constant.Notification.UpdateAutoUseSkill, UpdateAutoUseSkill);
        Events.On(EventId_GameData, GameDataUpdate, UpdateAutoUseSkill);
    }

    // A step later: by then a relive or a log-out has ended the skill by itself, and the server need not be told.
    protected override void OnDisable()
    {
        if (IsBusy) Timers.After(Engine.Scope.Battle, 0, Interrupt);
    }

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (autoUseSkill && Time.Now > autoUserSkillNextTime) FireSkill(auto: true);
    }

    void InitUI()
    {
        launch = Battle.GetSkillLaunchData(SkillId);
        CostMP.Value = $"{launch.MPCost}";
        Node.Active = Level > 0;
        CheckMP();
    }

    void UpdateAutoUseSkill() => autoUseSkill = Battle.IsAutoUseSkill(SkillId);

    void CheckMP()
    {
        if (!IsBusy) ShowReady(IsReady);
    }

    void ShowReady(bool isReady)
    {
        SkillButton.SetDisable(!isReady);
        SkillButton.Node.Alpha = isReady ? 1 : UnreadyAlpha;
    }

    void FireSkill(bool auto)
    {
        if (IsBusy || Battle.reliving || !UserDao.Instance.IsMoreMP(launch.MPCost)) return;

        finger?.Destroy();
        UserDao.Instance.CostMP(launch.MPCost);
        Battle.FireHeroSkill(SkillId);
        sequence = Routines.Start(Engine.Scope.Battle, StartSkill(launch));
        SoundExtension.PlaySound(Battle.GetSkillInfoByID(SkillId).Sound is >= 1 and var sound ? sound : UiSound.Click);
        Battle.SetAutoUseSkill(SkillId, isAuto: true);
        if (IsCriticalSkill && !auto && Level >= CriticalGuideLevel) GuideDao.Instance.CheckSpecialGuide(CriticalGuide);
    }

    IEnumerator<Wait> StartSkill(HeroSkillLaunchData times)
    {
        // It takes no presses from now on, but keeps its colours for as long as it works.
        SkillButton.Interactable = false;
        ShowWorking(true);
        for (var left = times.HoldTime; left > 0; left -= Time.Delta)
        {
            ShowHoldTime(left);
            SliderImg.Fill = left / times.HoldTime;
            yield return Wait.NextFrame;
        }

        Battle.StopHeroSkill(SkillId);
        ShowWorking(false);
        ShowReady(false);
        for (var left = times.CDTime; left > 0; left -= Time.Delta)
        {
            SliderImg.Fill = left / times.CDTime;
            yield return Wait.NextFrame;
        }

        autoUserSkillNextTime = Time.Now + (launch.CDTime > 0 ? launch.CDTime * AutoPauseFactor : AutoPauseWithoutCooldown);
        sequence = null;
        SliderImg.Fill = 1;
        CheckMP();
        Node.Pulse(PulseStrength, PulseSeconds);
    }

    void Interrupt()
    {
        sequence?.Cancel();
        Battle.StopHeroSkill(SkillId);
    }

    void ShowWorking(bool isWorking) => HoldTime.Node.Active = aura.Active = isWorking;

    // Without making a text at every step.
    void ShowHoldTime(float seconds)
    {
        var whole = (int)MathF.Round(seconds, MidpointRounding.AwayFromZero);
        if (!int.TryParse(HoldTime.Value, out var shown) || shown != whole) HoldTime.Value = $"{whole}";
    }
}
