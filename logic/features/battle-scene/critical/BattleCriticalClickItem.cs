namespace Tavoro.Hotfix;

/// <summary>Where a weak point appears, the taps that break it, and the game time at which it leaves unbroken.</summary>
readonly record struct BattleCriticalClickItemData(Vector2 pos, int clickCount, float timeOut);

/// <summary>A weak point. Each tap counts one click, and the one that breaks it counts several.</summary>
sealed class BattleCriticalClickItem : ItemRender
{
    const int TapEffect = 210, BreakEffect = 211;
    const float FadeSeconds = 0.2f, ShakeSeconds = 0.1f, ShakeStrength = 20;

    /// <summary>Its node stays for so long after it has left, for the effects on it.</summary>
    const float LingerSeconds = 1;

    readonly Node rtfRoot;
    readonly Image imgIcon;
    readonly Action click, recycle;

    BattleCriticalClickItemData data;

    /// <param name="click">Called after each tap that has counted.</param>
    /// <param name="recycle">Called when it has broken or its time is up.</param>
    public BattleCriticalClickItem(Node node, Action click, Action recycle) : base(node)
    {
        (rtfRoot, imgIcon, this.click, this.recycle) = (node.Find("Root"), node.Find<Image>("Root/Icon"), click, recycle);
        node.Find<Button>("").Clicked += OnClick;
        Hide();
    }

    /// <summary>Whether it has appeared and not yet left.</summary>
    public bool IsInPlay { get; private set; }

    /// <summary>While it fades in or out, taps go through it to the battle.</summary>
    bool IsClickable { get => Node.TakesPointer; set => Node.TakesPointer = value; }

    /// <summary>Lets it appear.</summary>
    public void SetData(BattleCriticalClickItemData point)
    {
        data = point;
        IsInPlay = true;
        IsClickable = false;
        Node.Active = true;
        Node.AnchoredPosition = point.pos;
        imgIcon.Node.Alpha = 0;
        UIUtils.ReplaceImageInAtlas(imgIcon, "BattleCritical/BJXT_ruodian_01", setNativeSize: true);
        imgIcon.Node.FadeTo(1, FadeSeconds).Then(() => IsClickable = true);
        imgIcon.Node.Pulse(0.4f, 2 * FadeSeconds);
    }

    public override void Update()
    {
        if (!IsClickable || data.timeOut > Time.Now) return;

        imgIcon.Node.FadeTo(0, FadeSeconds);
        Recycle();
    }

    /// <summary>Takes it away at once, without a successor.</summary>
    public void Hide()
    {
        IsInPlay = false;
        IsClickable = false;
        Node.Active = false;
    }

    void OnClick()
    {
        if (!IsClickable) return;

        var battle = BattleDao.Instance;
        data = data with { clickCount = data.clickCount - 1 };
        battle.HitPos = Node.WorldPosition;
        battle.CriticalClickCount += data.clickCount > 0 ? 1 : ParamDao.Instance.CriticalWeaknessAddHitCount;
        UIUtils.ReplaceImageInAtlas(imgIcon, "BattleCritical/BJXT_ruodian_02", setNativeSize: true);
        rtfRoot.Shake(ShakeStrength, ShakeSeconds);
        FxDao.Instance.Play(rtfRoot, TapEffect);
        SoundExtension.PlayBattleSound(BattleSound.CriticalBlow);
        if (data.clickCount < 1) PlayBroken();
        click();
    }

    void PlayBroken()
    {
        imgIcon.Node.Alpha = 0;
        FxDao.Instance.Play(rtfRoot, BreakEffect);
        Recycle();
    }

    void Recycle()
    {
        IsInPlay = false;
        IsClickable = false;
        Timers.After(Scope, LingerSeconds, Hide);
        recycle();
        Node.BringToFront();
    }
}
