namespace Tavoro.Hotfix;

/// <summary>A place on the pillage page: another player's head, and above it a bubble with the stones of one mine.</summary>
sealed class MiningPillageItem : ItemRender<MiningPillageItemData?>
{
    /// <summary>The sound of a bubble that bursts.</summary>
    public const int PopSound = 10025;

    const int LandingSound = 10024, LandingEffect = 91;
    const float StepSeconds = 0.3f, FadeSeconds = 0.5f, GainRise = 60, GainLingerSeconds = 0.4f;

    readonly Node root, head, owner, emoji, bubble, gain;

    /// <summary>Whatever moves just now; it ends with the page too.</summary>
    Job? motion, gainMotion;

    public MiningPillageItem(Node node) : base(node)
    {
        root = node.Find("Root");
        (head, owner, emoji, gain) = (root.Find("Head"), root.Find("Name"), root.Find("Emoji"), root.Find("RewardFx"));
        bubble = root.OnClick("Reward", OnClickReward).Node;
        bubble.Add(new Animator { Repertoire = root.Find<Animator>("").Repertoire });
    }

    static MiningDao Store => MiningDao.Instance;

    bool HasStones => Data?.mineData is { mIsPillaged: false, mReward: > 0 };

    /// <summary>Draws the target at rest; without one the place is empty.</summary>
    public override void Update()
    {
        motion?.Cancel();
        gainMotion?.Cancel();
        root.Active = Data != null;
        gain.Active = false;
        if (Data is not { } target) return;

        head.SetImage("Head", target.head);
        owner.SetText("", RichText.Escape(target.name));
        bubble.SetText("Text", $"{target.mineData.mReward}");
        head.Alpha = 1;
        owner.Active = true;
        emoji.Active = target.mineData.mIsPillaged;
        bubble.Active = !target.mineData.mIsPillaged;
        bubble.IgnoresPointer = false;
        Move(root, "rest");
        Move(bubble, "float");
    }

    /// <summary>Drops the target on the table in its turn; the bubbles of all rise together after the last has landed.</summary>
    public void PlayShow(int place, int count)
    {
        if (Data != null) motion = Routines.Start(Scope, Arrive(place, count));
    }

    /// <summary>Bursts the bubble and lets the target fade.</summary>
    public void PlayHide()
    {
        motion?.Cancel();
        if (root.Active) motion = Routines.Start(Scope, Leave());
    }

    /// <summary>Bursts the bubble of a mine that holds nothing any more.</summary>
    public void ShowEmpty()
    {
        if (Data is null || HasStones || !bubble.Active) return;

        emoji.Active = true;
        Burst();
    }

    static void Move(Node node, string name) => node.Find<Animator>("").Play(name, fadeInSeconds: 0);

    IEnumerator<Wait> Arrive(int place, int count)
    {
        root.Active = false;
        owner.Active = false;
        bubble.Active = false;
        yield return Wait.Seconds(place * StepSeconds);

        root.Active = true;
        Move(root, "drop");
        yield return Wait.Seconds(StepSeconds);

        SoundExtension.PlaySound(LandingSound);
        FxDao.Instance.Play(head, LandingEffect);
        owner.Active = true;
        yield return Wait.Seconds((count - place) * StepSeconds);

        bubble.Active = HasStones;
        Move(bubble, "rise");
        yield return Wait.Seconds(StepSeconds);

        if (!bubble.IgnoresPointer) Move(bubble, "float");
    }

    IEnumerator<Wait> Leave()
    {
        Burst();
        yield return Wait.Seconds(StepSeconds);

        emoji.Active = false;
        owner.Active = false;
        motion = head.FadeTo(0, FadeSeconds);
    }

    IEnumerator<Wait> ShowGain(int stones)
    {
        gain.SetText("", $"+{stones}");
        gain.Active = true;
        yield return Wait.For(Tween.Start(Scope, StepSeconds, part => gain.Nudge = new(0, part * GainRise)).Eased(Ease.OutQuad));
        yield return Wait.Seconds(GainLingerSeconds);

        gain.Active = false;
    }

    void Burst()
    {
        if (!bubble.IgnoresPointer) Move(bubble, "burst");
        bubble.IgnoresPointer = true;
    }

    void OnClickReward()
    {
        if (!HasStones || Data is not { } target) return;

        var price = Store.DiamondPillagCost;
        if (Store.LeftPillageCount > 0) GetReward(target);
        else if (ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, price))
            UiManager.Instance.ShowTipsForm(null, $"是否花费{price}钻石进行掠夺", () => GetReward(target));
    }

    // Shown ahead of the answer; a refusal has the page drawn anew.
    void GetReward(MiningPillageItemData target)
    {
        if (!Store.ReqPillage(target.roleId, target.mineData.mId)) return;

        emoji.Active = true;
        Burst();
        gainMotion = Routines.Start(Scope, ShowGain(target.mineData.mReward));
        SoundExtension.PlaySound(PopSound);
    }
}
