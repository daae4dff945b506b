using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>One forced step of a guide, told as a <see cref="GuideUIInfo"/>: its lines, and with the last the control to press.</summary>
public sealed class GuideForm : UIBaseForm
{
    readonly GuideTalks talks;
    readonly GuidePointer pointer;
    readonly Node ContinueButton, FingerMask;

    GuideUIInfo guideUIInfo = null!;

    /// <summary>How many of the step's lines have been shown.</summary>
    int currentTalk;

    /// <summary>Whether a tap anywhere goes on.</summary>
    bool guideStart;

    public GuideForm(Node root)
    {
        (talks, pointer) = (new(root.Find("Talk")), new(root.Find("FingerNode"), () => Guides.NextGuide()));
        (ContinueButton, FingerMask) = (root.Find("Talk/ContinueButton"), root.Find("FingerMask"));
    }

    protected override FormEntrance Entrance => FormEntrance.None;

    protected override float TapsCountAfter => TapGuard.None;

    static GuideDao Guides => GuideDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        ContinueButton.Find<Button>("").Clicked += OnContinue;
        Node.OnClick("BtnClose", Skip);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (userData is not GuideUIInfo info)
        {
            GMDebug.Error("引导数据异常!");
            CloseQuietly();
            return;
        }

        guideUIInfo = info;
        currentTalk = 0;
        Events.On(EventId_Guide, GuideCloseForm, CloseQuietly);
        talks.Hide();

        // A guide comes unasked: whoever is still clicking the intro away, or an entrance there, would skip it unseen.
        if (info.Step.GuideIndex == 1) Node.Find("BtnClose").SwallowTaps(TapGuard.Unasked);
        PrepareScreen();
        StartRoutine(ShowTalk());
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (pointer.HasLostTarget)
        {
            if (pointer.WasJustReleased) Guides.NextGuide();
            else Guides.GuideEnd();
            return;
        }

        pointer.Follow();
        talks.GiveWayTo(pointer.Target);
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        if (pointer.WasJustReleased) guideUIInfo.IsPressed = true;
        pointer.Hide();
    }

    /// <summary>Goes on to the next line, or after the last to the next step.</summary>
    public void OnContinue()
    {
        if (!guideStart) return;

        guideStart = false;
        SoundExtension.PlaySound(UiSound.Click);
        if (currentTalk < guideUIInfo.talks.Count) StartRoutine(ShowTalk());
        else Guides.NextGuide();
    }

    // The pause keeps a player who is busy tapping the enemy from wiping a line away unread.
    IEnumerator<Wait> ShowTalk()
    {
        var lines = guideUIInfo.talks;
        if (currentTalk < lines.Count) talks.Show(GuideDao.GetGuideTalkInfo(lines[currentTalk++]));
        var target = currentTalk < lines.Count ? null : Target();
        if (target != null) pointer.PointAt(target);
        talks.GiveWayTo(target);

        guideStart = false;
        ContinueButton.Active = target is null;
        FingerMask.Active = target != null;
        talks.OfferNext(false);
        var latest = Time.Now + GuideDao.Patience;
        while (target != null && Guides.AwaitsGoods && Time.Now < latest)
        {
            pointer.HasFinger = false;
            yield return Wait.NextFrame;
        }

        if (target != null) pointer.HasFinger = true;
        yield return Wait.RealSeconds(guideUIInfo.Step.NextInterval);

        guideStart = target is null;
        FingerMask.Active = false;
        talks.OfferNext(guideStart);
    }

    // A control that covers nothing can't be tapped: its step goes on as talk does.
    Node? Target()
    {
        if (guideUIInfo.guideObj is not { LocalRect.IsEmpty: true }) return guideUIInfo.guideObj;

        GMDebug.Error("引导按钮缺少图片！");
        return null;
    }

    void PrepareScreen()
    {
        switch (guideUIInfo.Step)
        {
            case { GuideType: GuideTypes.FirstBlows, GuideIndex: 3 or 5 }: Tell(GuideEventType.ClickEnemy); break;
            case { GuideType: GuideTypes.Drop, GuideIndex: 1 }: Tell(GuideEventType.DropEquip); break;
            case { GuideType: GuideTypes.Critical, GuideIndex: 1 }: StartRoutine(WatchCritical()); break;
            case { GuideType: GuideTypes.Guild }: Tell(GuideEventType.MainCityUnion); break;
            case { GuideType: GuideTypes.SkyTree }: Tell(GuideEventType.MainCityFlyTree); break;
        }
    }

    IEnumerator<Wait> WatchCritical()
    {
        while (!UiManager.Instance.HasForm(UIFormId.BattleCriticalform)) yield return Wait.NextFrame;
        Tell(GuideEventType.Critical);
    }

    void Tell(GuideEventType type) => GMNotification.Fire(this, GuideEventArgs.Create(type));

    void Skip()
    {
        Guides.SkipCurrentGuide(guideUIInfo.Step.Id);
        CloseQuietly();
    }
}
