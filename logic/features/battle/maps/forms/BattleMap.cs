namespace Tavoro.Hotfix;

/// <summary>The strip on the home screen: the level being fought, between those before and after it. A tap opens the world map.</summary>
public sealed class BattleMap
{
    const int LevelsBehind = 2;
    const float SlideSeconds = 0.4f, PulseSeconds = 0.5f, PulseStrength = 0.3f, AnimationSeconds = 1;
    const float EmptySlotAlpha = 0.3f;

    readonly Node strip;
    readonly Slot[] slots;
    readonly RedDotUtil mRedDot;
    Job? timer;

    /// <summary>Binds a strip whose children are one slot for each level, and last the place of the red dot.</summary>
    public BattleMap(Node strip)
    {
        this.strip = strip;
        slots = [.. strip.Children.SkipLast(1).Select(child => new Slot(child))];
        mRedDot = new(strip.Find("RedDotNode"));
        strip.OnClick("", OnClick);
    }

    public void OnOpen()
    {
        mRedDot.Init((int)EnumSystemId.MapForm);
        mRedDot.AddEvent();
        UpdateLevel();
    }

    public void OnClose() => mRedDot.RemoveEvent();

    /// <summary>Shows the levels around the current one.</summary>
    public void UpdateLevel()
    {
        var first = BattleDao.Instance.mBattleData.mMapLevel - LevelsBehind;
        foreach (var (place, slot) in slots.Index()) slot.Show(first + place);
    }

    /// <summary>Slides the levels one place on; however fast they fall, at most once a second.</summary>
    public void PlayAnim()
    {
        if (!strip.ActiveInTree || timer is { IsRunning: true }) return;

        timer = Timers.After(strip.Scope, AnimationSeconds, null);
        Slide(0);
        Tween.Start(strip.Scope, SlideSeconds, Slide).Eased(Ease.OutCubic)
            .Then(() => slots[LevelsBehind].Node.Pulse(PulseStrength, PulseSeconds));
    }

    static void OnClick() => UiManager.Instance.ShowForm(UIFormId.MapForm);

    // Each slot comes from the place of the next; the last has none to come from, and grows.
    void Slide(float part)
    {
        foreach (var (slot, next) in slots.Zip(slots.Skip(1)))
            slot.Node.Nudge = (next.Node.LocalPosition - slot.Node.LocalPosition) * (1 - part);
        slots[^1].Node.Swell = part;
    }

    sealed class Slot(Node node)
    {
        readonly Image picture = node.Find<Image>("WorldMapImage");
        readonly Text number = node.Find<Text>("WorldMapImage/StageLevel");

        public Node Node => node;

        /// <summary>Shows a level on the picture of its map. Before level 1 there is only an empty ring.</summary>
        public void Show(int level)
        {
            picture.Node.Active = level > 0;
            node.Alpha = level > 0 ? 1 : EmptySlotAlpha;
            if (level <= 0) return;

            var maps = MapDao.Instance;
            var mapId = maps.MapId + (level < maps.CurRange.x ? -1 : level > maps.CurRange.y ? 1 : 0);
            picture.Load($"HomePedestal/home_map{maps.ResourceOf(mapId)}");
            number.Value = $"{level}";
        }
    }
}
