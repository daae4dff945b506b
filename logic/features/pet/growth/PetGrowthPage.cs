namespace Tavoro.Hotfix;

/// <summary>A page on which one pet after another is shown with a price in goods. Its tab is locked while it has no pet to show.</summary>
abstract class PetGrowthPage(Node node, PetForm hub, EnumSystemId systemId) : PetPage(node, hub, systemId)
{
    readonly List<int> races = [];

    /// <summary>Whether it has no pet to show.</summary>
    public bool IsEmpty => races.Count == 0;

    /// <summary>Lists the races of the page anew.</summary>
    public void RefreshRaces()
    {
        ListRaces(races);
        SystemDao.Instance.SetLock(SystemId, IsEmpty);
    }

    /// <summary>Turns to the neighbour of the pet on show, round the ends.</summary>
    public void ChangeUpPetShow(bool isLeft)
    {
        if (IsEmpty) return;

        MainForm.SetPetData(races[(races.IndexOf(MainForm.RaceId) + (isLeft ? races.Count - 1 : 1)) % races.Count]);
        RefreshUI();
    }

    public sealed override void RefreshUI()
    {
        if (MainForm.petInfo is { } row) Draw(row, MainForm.petData);
    }

    /// <summary>A price as cells that also show what the player holds.</summary>
    protected static UIGoodsData CostOf(int article, int count) => new(article, article, count) { ShowCarry = true };

    /// <summary>The cells of a table's price.</summary>
    protected static IEnumerable<UIGoodsData> CostsOf(string price) => Tool.GetRewards(price).Select(cost => CostOf(cost.gid, cost.nums));

    /// <summary>Whether the player holds a table's price so many times; if not, the first thing lacking says where it is found.</summary>
    protected static bool CanPay(string price, int times = 1) =>
        Tool.GetRewards(price).TrueForAll(cost => ArticleDao.Instance.ItemIsEnough(cost.gid, cost.nums * times));

    /// <summary>Refills the list with the races that the page has something for.</summary>
    protected abstract void ListRaces(List<int> list);

    /// <summary>Draws the page for the row on show; <paramref name="pet"/> is null if the player lacks that race.</summary>
    protected abstract void Draw(GMPetInfo row, PetItemData? pet);

    protected override int RaceOnOpening() => races.Contains(MainForm.RaceId) ? MainForm.RaceId : races.FirstOrDefault();

    protected override void AddEvent() => Events.On(Constant.Notification.EventId_Article, Constant.Notification.ArticleEditor, RefreshUI);
}
