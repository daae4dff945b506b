using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

// A guide's way from step to step. Whatever a step waits for is watched, so that Guiding never outlasts it.
public sealed partial class GuideDao
{
    /// <summary>A step waits for so many seconds at most: a little longer than a form may take to load its data.</summary>
    public const float Patience = 6;

    /// <summary>For the mercenaries' rows to come to rest.</summary>
    const float RosterDelay = 0.2f;

    /// <summary>What prepares a guide's form for its step.</summary>
    static readonly Dictionary<int, GuideEventType> Preparations = new()
    {
        [GuideTypes.HeroLevel] = GuideEventType.GuideHeroLevel,
        [GuideTypes.HeroSkill] = GuideEventType.GuideSkill,
        [GuideTypes.Entrances] = GuideEventType.OpenRightBtnStatus,
        [GuideTypes.ShadowSkill] = GuideEventType.GuideHeroShadowSkill,
    };

    /// <summary>The waits of the present step.</summary>
    readonly Scope waits = new(Scope.Session);

    GuideInfo? guideInfo;

    /// <summary>The hint that waits to be pressed, and its guide; others may run meanwhile.</summary>
    (GuideInfo Guide, UnforceGuide Hint)? unforceGuide;

    /// <summary>The loaded step waits for its form to open.</summary>
    bool changeForm;

    /// <summary>The step that is shown or awaited, if a guide is running.</summary>
    public GMGuideInfo? CurrentStep => guideInfo?.Step;

    /// <summary>
    /// Whether the goods that the guide brings along, or what a step has bought, are still on their way. The first step needs neither.
    /// </summary>
    public bool AwaitsGoods => CurrentStep is { GuideIndex: > FirstStep }
        && (UserDao.Instance.IsBuying || Unanswered<GuideSendData>(Command_GuideGiveGoods).Any());

    /// <summary>Starts a guide, provided that its form is open.</summary>
    public void StartGuide(GuideItemData itemData, UIBaseForm? form)
    {
        if (form is null) return;

        guideInfo = new(StepsOf(itemData.mID));
        if (unforceGuide != null && guideInfo.Step.ForceGuide) BindUnforceGuide.ShowFinger(false);
        GMNotification.Fire(this, GuideEventArgs.Create(GuideEventType.GuideFinger, false));
        if (itemData.mID is GuideTypes.Entrances or GuideTypes.FieldBoss)
            GMNotification.FireNow(this, GuideEventArgs.Create(GuideEventType.OpenRightBtnStatus));
        GiveGuideGoods(guideInfo.Step.Id);
        NextGuide();
    }

    /// <summary>Goes on to the next step, or ends the guide after its last.</summary>
    public void NextGuide()
    {
        LeaveStep();
        if (guideInfo is not { } guide || guide.guideIndex > guide.maxGuideIndex)
        {
            GuideEnd();
            return;
        }

        // Whoever has done what a guide asks isn't stopped by it again, even if he leaves in the middle of it.
        if (guide.HasActed && Find(guide.guideType) is { mComplete: false }) CompleteGuide(guide.guideType);
        changeForm = guide.Load();
        Guiding = guide.Step.ForceGuide;
        if (!changeForm) OpenGuideForm();
        else if (IsPastChoosingGuild(guide.Step)) GuideEnd();
        else if (!CheckFormOpen()) Timers.After(waits, Patience, GuideEnd);
    }

    /// <summary>Goes on after a hint was pressed. A forced guide that is running keeps the screen, and the hint's is done.</summary>
    public void NextUnforceGuide()
    {
        if (unforceGuide is not { Guide: var hinted }) return;

        unforceGuide = null;
        if (Guiding)
        {
            CompleteGuide(hinted.guideType);
            return;
        }

        guideInfo = hinted;
        NextGuide();
    }

    /// <summary>Lets a step show whose form has opened, and says whether there is one.</summary>
    public bool CheckFormOpen()
    {
        if (!changeForm || guideInfo is not { guideType: var type } || !UI.HasUIForm((UIFormId)guideInfo.Step.TriggerFormId)) return false;

        changeForm = false;
        waits.End();
        if (Preparations.TryGetValue(type, out var preparation)) GMNotification.FireNow(this, GuideEventArgs.Create(preparation));
        if (type == GuideTypes.HeroSkill) GMNotification.Fire(this, HeroEventArgs.Create(HeroEventType.SkillGuide));
        Timers.After(waits, type is GuideTypes.Mercenary or GuideTypes.MercenaryGear ? RosterDelay : 0, OpenGuideForm);
        return true;
    }

    /// <summary>The control at a path of an open form; one that is not there is logged.</summary>
    public Node? GetFormObj(string path, int formId)
    {
        if (formId == 0 || path.Length == 0) return null;

        var target = UI.GetUIFormById((UIFormId)formId)?.Node.TryFind(path);
        if (target is null) GMDebug.Error($"引导数据错误，请策划检查引导图片路径!ID:{CurrentStep?.GuideType}.index:{CurrentStep?.GuideIndex}");
        return target;
    }

    /// <summary>Ends the running guide and reports it as done.</summary>
    public void GuideEnd()
    {
        if (guideInfo is { } guide) PushGuideData(guide.guideType);
        Release();
    }

    /// <summary>Ends the running guide at the player's wish, at the step with this id.</summary>
    public void SkipCurrentGuide(int guideId)
    {
        if (guideInfo is not { guideType: var type }) return;

        if (type == GuideTypes.HeroLevel) GMNotification.Fire(this, GuideEventArgs.Create(GuideEventType.BossTime, false));
        Send(Command_GuideGiveGoods, new GuideSendData { mGuideId = guideId, mSkipGuide = true });
        Find(type)?.mComplete = true;
        Release();
    }

    /// <summary>Sets <see cref="Guiding"/> until a form has gone, unless a step follows. A guide that is cut off so is not done.</summary>
    /// <param name="info">The step that the form shows, if it shows one.</param>
    public void HoldWhileOpen(UIFormId form, GuideUIInfo? info = null)
    {
        Guiding = true;
        Routines.Start(waits, Watch());

        IEnumerator<Wait> Watch()
        {
            while (UI.IsOpenOrLoading(form)) yield return Wait.NextFrame;
            if (info is { IsPressed: true }) NextGuide();
            else Release();
        }
    }

    static List<int> InitTalk(int talkId)
    {
        List<int> talks = [];
        for (; talkId != 0 && !talks.Contains(talkId); talkId = GetGuideTalkInfo(talkId)?.NextId ?? 0) talks.Add(talkId);
        return talks;
    }

    void OpenGuideForm()
    {
        var (guide, step) = (guideInfo!, guideInfo!.Step);
        var target = GetFormObj(step.RectPath, step.TriggerFormId);
        guide.guideIndex++;

        // A control that the game hides, such as the button of a skill not yet learned, is as good as missing.
        var needsTarget = step.RectPath.Length > 0 || !step.ForceGuide;
        if (needsTarget && target is not { ActiveInTree: true }) NextGuide();
        else if (step.ForceGuide) ShowForced(new(step, InitTalk(step.TalkId), LeadsToOpenTab(guide) ? null : target));
        else ShowHint(guide, target!);
    }

    // For a member the guild's building opens the own guild, never the list.
    static bool IsPastChoosingGuild(GMGuideInfo step) =>
        step.TriggerFormId == (int)UIFormId.UnionForm && UnionDao.Instance.mUnionData.mUnionId > 0;

    // A press on the city's tab would close the open city.
    static bool LeadsToOpenTab(GuideInfo guide) =>
        guide.Step.TriggerFormId == (int)UIFormId.HomeForm && UI.HomeNavUIForms.Contains((UIFormId)guide.NextFormId)
        && UI.HasForm((UIFormId)guide.NextFormId);

    void ShowForced(GuideUIInfo info)
    {
        UI.OldShowForm(UIFormId.GuideForm, info);
        HoldWhileOpen(UIFormId.GuideForm, info);
    }

    void ShowHint(GuideInfo guide, Node target)
    {
        RemoveHint();
        var hint = target.GetOrAdd<UnforceGuide>();
        hint.Init(guide.Step.Id, 0, 0);
        unforceGuide = (guide, hint);
    }

    void RemoveHint()
    {
        if (unforceGuide is { Hint: var hint }) hint.Node.Remove(hint);
        unforceGuide = null;
    }

    void LeaveStep()
    {
        waits.End();
        changeForm = false;
        PushNow(EventId_Guide, GuideCloseForm);
        UI.CloseFormIfOpen(UIFormId.GuideForm);
    }

    /// <summary>Gives the screen back, to the goods that were delivered meanwhile and then to the pop-ups.</summary>
    void Release()
    {
        LeaveStep();
        guideInfo = null;
        Guiding = false;
        MallDao.Instance.ShowHeldRewards();
        PushNow(EventId_Guide, Constant.Notification.GuideEnd);
        GMNotification.FireNow(this, GuideEventArgs.Create(GuideEventType.GuideFinger, true));
        BindUnforceGuide.ShowFinger(true);
    }

    void StopGuides()
    {
        waits.End();
        RemoveHint();
        guideInfo = null;
        changeForm = false;
        Guiding = false;
    }
}
