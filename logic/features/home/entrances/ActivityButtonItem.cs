namespace Tavoro.Hotfix;

/// <summary>One entrance of the home screen, drawn from its row. It leads to its feature, or folds out further entrances.</summary>
sealed class ActivityButtonItem(Node node) : ItemRender<GMActivityEnterInfo>(node)
{
    const float PopStrength = 0.25f, PopSeconds = 0.4f, LockedAlpha = 0.6f;
    static readonly Vector2 RedDotOffset = new(-12, -12);

    readonly Image ring = node.Find<Image>("Ring");
    readonly Image mImage_Icon = node.Find<Image>("Image_Icon");
    readonly Text mText_Name = node.Find<Text>("Text_Name");
    readonly Node mEffect = node.Find("Effect");
    readonly RedDotUtil mRedDotUtil = new(node.Find("Ring"));
    FlexibleActivityItem? mFlexibleActivity;
    Node? mLock;
    FxItem? effect;
    bool mShow;

    /// <summary>Whether it stands in its bar and goes when that is folded.</summary>
    public bool Folds => mShow && Data.IsHide == 1;

    bool HasFoldingBar => Data is { IsExtEnter: 1, ExtEnter: >= 1 };

    /// <summary>Whether it stands in its bar, be that folded or not.</summary>
    public bool IsShow() => mShow;

    public override void SetData(GMActivityEnterInfo data)
    {
        mShow = true;
        Node.Active = true;
        base.SetData(data);
    }

    public override void Update()
    {
        // The tutorial finds the button by this name.
        Node.Name = $"{(EnumHomeFormButton)Data.Id}";
        UIUtils.ReplaceImageInAtlas(mImage_Icon, Data.Icon, setNativeSize: true);
        ring.Load(Data.Ring);
        mText_Name.Value = Data.Name;
        mRedDotUtil.Init(Data.RedPoint, RedDotOffset);

        effect?.Unspawn();
        mEffect.Active = Data.EffectId > 0;
        effect = mEffect.Active ? FxDao.Instance.Play(mEffect, Data.EffectId, order: 0, autoRecycle: false) : null;
        Refresh();
    }

    /// <summary>Brings its lock and the entrances of its folding bar up to date.</summary>
    public void Refresh()
    {
        ShowLock(Entrances.IsLocked(Data.Id));
        if (HasFoldingBar) (mFlexibleActivity ??= new(Layouts.Instantiate("Home/FlexibleActivityItem", Node))).UpdateData();
        else mFlexibleActivity?.Hide();
    }

    /// <summary>Takes it out of its bar, until it gets other data.</summary>
    public void Hide()
    {
        mShow = false;
        Node.Active = false;
        mFlexibleActivity?.Hide();
    }

    /// <summary>Follows the folding of its column, if its row says so.</summary>
    public void ChangeStatus(bool status)
    {
        if (Folds) Node.Active = status;
    }

    /// <summary>Moves it into another bar.</summary>
    public void SetParent(Node bar) => Node.SetParent(bar);

    protected override void OnClickButton()
    {
        if (HasFoldingBar) mFlexibleActivity?.Show();
        else Entrances.Enter(Data.Id);
    }

    protected override void OnEnable()
    {
        mRedDotUtil.AddEvent();
        Node.Pulse(PopStrength, PopSeconds);
    }

    protected override void OnDisable() => mRedDotUtil.RemoveEvent();

    void ShowLock(bool isLocked)
    {
        if (isLocked) mLock ??= Layouts.Instantiate("Home/EntranceLock", Node);
        mLock?.Active = isLocked;
        mImage_Icon.Node.Alpha = mText_Name.Node.Alpha = isLocked ? LockedAlpha : 1;
    }
}
