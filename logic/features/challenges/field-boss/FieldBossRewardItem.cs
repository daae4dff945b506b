namespace Tavoro.Hotfix;

/// <summary>One reward as a picture and a count. Without a count of its own, it shows what the guild's boss and altar are worth.</summary>
public sealed class FieldBossRewardItem(Node node) : ItemRender<RewardData>(node)
{
    public override void Update()
    {
        Node.SetImage("RewardImg", ArticleDao.Instance.GetGoodsInfo(Data.gid)?.Icon);
        Node.SetText("Text", Data switch
        {
            { nums: < 1 } => $"{UnionDao.Instance.BossContribution}",
            { gid: FieldBossCoins.Goods } => $"X{BattleDao.Instance.CalEnemyGod(isBoss: false, ignoreBossProperty: false).Show()}",
            _ => $"X{Data.nums}",
        });
    }
}
