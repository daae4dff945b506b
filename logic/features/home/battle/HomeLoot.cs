using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>What kills yield: the amounts of gold that is picked up, and the icon of goods that wait to be claimed.</summary>
sealed class HomeLoot : HomeDisplay
{
    readonly Node home;
    Template? goldNumTemplate, dropTemplate;
    DropGoods? dropGoods;

    public HomeLoot(Node home)
    {
        this.home = home;
        Load("GoldNum", template => goldNumTemplate = template);
        Load("DropGoods", template => dropTemplate = template);
    }

    public override void OnOpen(Subscriptions events)
    {
        events.On<ShowGoldData>(EventId_Home, ShowGoldNum, ShowAmount);
        events.On<int>(EventId_Home, HomeDropGoods, ShowDrop);
    }

    public override void OnClose() => dropGoods?.Node.Destroy();

    static void Load(string name, Action<Template> loaded) => GameEntry.Resource.LoadAsset(
        AssetUtility.GetUIFormAsset($"Home/{name}"),
        loaded,
        failed => Log.Error($"Can not load {name} '{failed.AssetName}' from '{failed.AssetName}' with error message '{failed.Message}'."));

    void ShowAmount(ShowGoldData gold)
    {
        if (goldNumTemplate is null || SocialDao.Instance.HurtSwitchValue()) return;

        var isHome = gold.LayId == DropGoldData.HomeLayId;
        var amount = isHome ? ReferencePool.Acquire<GoldNum>() : ReferencePool.Acquire<GoldNumBattle>();
        var parent = home.Find(isHome ? "ContentNode/BattleNode/GoldNumNode" : "ContentNode/BattleNode/FieldBossGoldNumNode");
        if (!amount.IsFill) amount.Fill(goldNumTemplate.Instantiate(parent));
        amount.Init(gold.Num.Show(isCurrency: true), gold.StartPos);
    }

    void ShowDrop(int dropId)
    {
        if (dropTemplate is null || dropGoods is { Node.IsDestroyed: false }) return;

        dropGoods = new DropGoods(dropTemplate.Instantiate(home));
        dropGoods.Node.WorldPosition = Field.Place(Constant.DataKey.DropPos);
        dropGoods.OnInit(dropId);
    }
}
