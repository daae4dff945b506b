using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The rows of the roster, strongest first. It hands the store's news to them, and slides the next one to hire in.</summary>
sealed class MercenaryList(Node node) : ItemRender(node)
{
    const float SlideDelay = 1, SlideSeconds = 0.3f;

    readonly ScrollView srMercenary = node.Find<ScrollView>("");
    readonly ItemList<MercenaryItemData> slMercenary = new(node, cell => new MercenaryItem(cell));

    /// <summary>The rows that are yet to be drawn anew. One is, each step, so a burst of changes costs no more than a single one.</summary>
    readonly Queue<MercenaryItem> stale = [];

    Job? arrival;

    static MercenaryDao Store => MercenaryDao.Instance;

    IEnumerable<MercenaryItem> Rows => slMercenary.Items.Cast<MercenaryItem>();

    /// <summary>Lists all who are shown now.</summary>
    public void Show()
    {
        srMercenary.Ends = ScrollEnds.Elastic;
        slMercenary.Show(Store.Mercenaries.Take(Store.ShowCount).Reverse());
    }

    /// <summary>Scrolls to a mercenary's row, wherever that is.</summary>
    public void Reveal(int configId) => slMercenary.ScrollTo(mercenary => mercenary.mConfigId == configId);

    /// <summary>Holds every price in view against the gold.</summary>
    public void CheckMoney()
    {
        foreach (var row in Rows) row.UpdateButton();
    }

    /// <summary>Brings a mercenary's row as far to the top as it goes; null, and nothing moves, when the row is out of view.</summary>
    public MercenaryItem? ScrollTo(int configId)
    {
        if (RowOf(configId) is null) return null;

        slMercenary.ScrollList.SetPosition(slMercenary.Entries.Count - configId);
        Node.LayoutNow();
        return RowOf(configId);
    }

    protected override void OnEnable()
    {
        Events.On(EventId_RefreshMercenaryDPS, MarkStale);
        Events.On(EventId_Mercenary, MarkStale);
        Events.On(EventId_MercenaryThree, MarkStale);
        Events.On<int>(EventId_MercenaryUpgradeLevel, OnLevels);
        Events.On<int>(EventId_MercenaryUpgradeSkill, configId => RowOf(configId)?.ShowSkill());
    }

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (stale.TryDequeue(out var row) && row.Node.Active) row.RefreshData();
    }

    MercenaryItem? RowOf(int configId) => Rows.FirstOrDefault(row => row.Data.mConfigId == configId);

    void MarkStale()
    {
        foreach (var row in Rows.Where(row => !stale.Contains(row))) stale.Enqueue(row);
    }

    void OnLevels(int configId)
    {
        foreach (var row in Rows) row.HideAllButton();
        RowOf(configId)?.ShowLevels();
        if (slMercenary.Entries.Count < Store.ShowCount && arrival is not { IsRunning: true })
            arrival = Timers.After(Scope, SlideDelay, SlideIn);
    }

    void SlideIn()
    {
        var offered = Rows.FirstOrDefault(row => row.OffersAll)?.Data.mConfigId;
        Show();
        slMercenary.ScrollList.BackTop();
        // Every row shows another mercenary now, and the offer must not vanish under the player's finger.
        if (offered is { } configId) RowOf(configId)?.UpdateAllButton();

        var rowStep = slMercenary.ScrollList.ItemSize.Y;
        srMercenary.Ends = ScrollEnds.Unrestricted;
        srMercenary.Offset = new(0, rowStep);
        Tween.Start(Scope, SlideSeconds, part => srMercenary.Offset = new(0, rowStep * (1 - part)))
            .Then(() => srMercenary.Ends = ScrollEnds.Elastic);
    }
}
