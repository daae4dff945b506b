namespace Tavoro.Hotfix;

/// <summary>One reward as a picture and a count. Without a count of its own, it shows what the guild's boss and altar are worth.</summary>
public sealed class FieldBossRewardItem(Node node) : ItemRender<RewardData>(node)
{
    const int DamagePerPoint = 2000, MostForDamage = 40, PointsPerLevel = 10;

    public override void Update()
    {
        Node.Find<Image>("RewardImg").Load(ArticleDao.Instance.GetGoodsInfo(Data.gid)?.Icon);
        Node.SetText("Text", Data switch
        {
            { nums: < 1 } => $"{GuildPoints(UnionDao.Instance.mUnionData)}",
            { gid: FieldBossCoins.Goods } => $"X{BattleDao.Instance.CalEnemyGod(isBoss: false, ignoreBossProperty: false).Show()}",
            _ => $"X{Data.nums}",
        });
    }

    static long GuildPoints(UnionData guild) => Math.Min(UnionDao.Instance.UnionBossMainHurt / DamagePerPoint, MostForDamage)
        + guild.mUnionAltarLevel * PointsPerLevel + Math.Max(0, guild.mActivity - guild.mActivityMain);
}
