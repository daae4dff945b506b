namespace Tavoro.Hotfix;

/// <summary>What each range of places brings at the season's end.</summary>
public sealed class CrossServerLeagueRewardForm(Node node) : UIBaseForm
{
    readonly ItemGroup<GMCrossServerLeagueInfo> rows = new(
        node.Find("Main/CrossServerLeagueReward/Rewards/Viewport/Content/CrossServerLeagueRewardRankItem"),
        row => new CrossServerLeagueRewardRankItem(row));

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CrossServerLeagueBg/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        rows.Show(CrossServerLeagueDao.Instance.GetBrackets(CrossServerLeagueDao.Instance.GetMaxLevel));
    }
}

/// <summary>A range of places with its goods.</summary>
sealed class CrossServerLeagueRewardRankItem(Node node) : ItemRender<GMCrossServerLeagueInfo>(node)
{
    readonly GoodsStrip goods = new(node.Find("Reward"), room: 4);

    public override void Update()
    {
        var first = CrossServerLeagueDao.Instance.GetNextRank(Data.Level, Data.Rank);
        var places = first == Data.Rank ? $"第{Data.Rank}名" : $"第{first}-{Data.Rank}名";
        Node.SetText("Rank", places.WrapColor(Data.Rank switch { 1 => "F5F75D", 2 => "5DF785", _ => "FFFFFF" }));
        goods.Show(Tool.GetRewards(Data.Reward).Select(reward => new UIGoodsData(reward)));
    }
}
