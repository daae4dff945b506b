namespace Tavoro.Hotfix;

/// <summary>A tab of the home screen as it is seen: icon and word, lock, red dot, and the glow of something to do.</summary>
sealed class HomeFormNavItem(Node node) : HomeFormNavItem2(node)
{
    const float LockedAlpha = 0.6f, QuietMark = 0.3f;
    static readonly Color WordColor = Color.Rgb(0xf2ecff), SelectedWordColor = Color.Rgb(0xffe79a);
    static readonly Vector2 RedDotOffset = new(-16, -10);

    readonly RedDotUtil rduBubble = new(node.Find("Icon"));
    readonly Node goSelect = node.Find("Select");
    readonly Node goLock = node.Find("Lock");
    readonly Node glow = node.Find("Glow");
    readonly Image Icon = node.Find<Image>("Icon");
    readonly Text word = node.Find<Text>("Text/Word");

    /// <summary>It stands for the battle itself, with nothing open.</summary>
    bool isAtRest;

    /// <summary>Whether the page's feature is still closed.</summary>
    public bool IsLocked => goLock.Active;

    /// <summary>How strongly the tab is marked while it is selected: the bare battle needs no more than a hint.</summary>
    public float Mark => IsLocked ? 0 : isAtRest ? QuietMark : 1;

    public override void Update()
    {
        rduBubble.Init((int)Data, RedDotOffset);
        UiManager.Instance.dicNavtf[Data] = Icon.Node;
        UpdateSystemOpen();
    }

    /// <summary>Shows the lock while the page's feature is closed.</summary>
    public void UpdateSystemOpen()
    {
        goLock.Active = !SystemDao.Instance.SystemIsOpen(Data);
        Icon.Node.Alpha = word.Node.Alpha = IsLocked ? LockedAlpha : 1;
        ShowSelection();
        rduBubble.RefreshData();
    }

    public override void UpdateSelect(bool set)
    {
        base.UpdateSelect(set);
        goSelect.Active = set;
        ShowSelection();
    }

    /// <summary>Gives the middle tab the look of the city when <paramref name="selected"/>, else that of the battle.</summary>
    public void ChangeBtnImg(bool selected)
    {
        UIUtils.ReplaceImageInAtlas(Icon, selected ? "Battle/hero_icon_homecity1" : "Battle/hero_icon_homecity2");
        word.Value = selected ? "主城" : "战斗";
        isAtRest = selected;
        ShowSelection();
    }

    /// <summary>Lights the tab and lets its icon hop, or ends that.</summary>
    public void Beckon(bool isOn)
    {
        if (glow.Active == isOn) return;

        glow.Active = isOn;
        if (isOn) Icon.Node.GetOrAdd<Animator>().Play("beckon");
        else Icon.Node.Get<Animator>()?.Stop();
    }

    /// <summary>Answers a tap that leads nowhere.</summary>
    public void RattleLock() => goLock.Shake(8, 0.3f);

    protected override void OnEnable() => rduBubble.AddEvent();

    protected override void OnDisable() => rduBubble.RemoveEvent();

    // The bare battle selects the middle tab even while the city is closed; a locked tab must not look inviting.
    void ShowSelection()
    {
        goSelect.Alpha = Mark;
        word.Color = goSelect.Active && Mark == 1 ? SelectedWordColor : WordColor;
    }
}
