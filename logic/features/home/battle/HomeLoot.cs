using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>What kills yield: the amounts of gold that is picked up, and the icon of goods that wait to be claimed.</summary>
sealed class HomeLoot : HomeDisplay
{
    /// <summary>More amounts at once could not be read, and would hide the enemy. Their gold is paid all the same.</summary>
    const int MostAmounts = 6;

    readonly Node home;
    Template? GoldNumTemplete, dropGo;
    DropGoods? dropGoods;

    /// <summary>A drop whose icon has yet to be shown: its template may still be loading.</summary>
    int? dueDropId;

    public HomeLoot(Node home)
    {
        this.home = home;
        Load("GoldNum", template => GoldNumTemplete = template);
        Load("DropGoods", template => dropGo = template);
    }

    public override void OnOpen(Subscriptions events)
    {
        events.On<ShowGoldData>(EventId_Home, ShowGoldNum, ShowAmount);
        events.On<int>(EventId_Home, HomeDropGoods, dropId => dueDropId = dropId);
        events.On(EventId_Home, HomeGetDropReward, () => dueDropId = null);
    }

    public override void OnUpdate(float elapseSeconds)
    {
        if (dueDropId is not { } dropId || dropGo is null) return;
        dueDropId = null;
        if (dropGoods is not { Node.IsDestroyed: false }) ShowDrop(dropGo, dropId);
    }

    public override void OnClose()
    {
        dueDropId = null;
        dropGoods?.Node.Destroy();
    }

    static void Load(string name, Action<Template> loaded) => GameEntry.Resource.LoadAsset(
        AssetUtility.GetUIFormAsset($"Home/{name}"),
        loaded,
        failed => Log.Error($"Can not load {name} '{failed.AssetName}' from '{failed.AssetName}' with error message '{failed.Message}'."));

    void ShowAmount(ShowGoldData gold)
    {
        if (GoldNumTemplete is null || SocialDao.Instance.HurtSwitchValue()) return;

        var isHome = gold.LayId == DropGoldData.HomeLayId;
        var parent = home.Find(isHome ? "ContentNode/BattleNode/GoldNumNode" : "ContentNode/BattleNode/FieldBossGoldNumNode");
        if (parent.Children.Count(shown => shown.Active) >= MostAmounts) return;

        // Gold of another form's fight is read above that form, as its coins are seen there.
        if (!isHome) parent.SortingOrder = gold.LayId;

        var amount = isHome ? ReferencePool.Acquire<GoldNum>() : ReferencePool.Acquire<GoldNumBattle>();
        if (!amount.IsFill) amount.Fill(GoldNumTemplete.Instantiate(parent));
        amount.Init(gold.Num.Show(isCurrency: true), gold.StartPos);
    }

    void ShowDrop(Template template, int dropId)
    {
        dropGoods = new DropGoods(template.Instantiate(home));
        dropGoods.Node.WorldPosition = Field.Place(Constant.DataKey.DropPos);
        dropGoods.OnInit(dropId);
    }
}
