namespace Tavoro.Hotfix;

/// <summary>The mall's pages, the ways to pay for goods, and the delivery of any.</summary>
public sealed partial class MallDao : BaseDao<MallDao>
{
    public override void InitData()
    {
        On<MallRspOrderData>(Constant.SocketKey.Command_RspRewardMall, RecDelivery);
        ListenForPurchases();
        ListenForOrders();
        ListenForPages();
    }

    public override void RstData()
    {
        ForgetOrders();
        ClearGiftPrizesDatas(0);
    }

    /// <summary>
    /// What goods are worth that grow with the player's progress; zero for all others, and for those of the flying pig and of the relive,
    /// which the battle does not reckon yet.
    /// </summary>
    public CalMoneyData GetUnitGoodsNum(int gId, int gNum)
    {
        if (ArticleDao.Instance.GetGoodsInfo(gId) is not { GoodsType: MallRspData.Gold } goods) return default;

        var battle = BattleDao.Instance;
        CalMoneyData unit = goods.Content switch
        {
            "2" => new(battle.CalSSkillGod(), EnumMoneySource.SkyDropMoney),
            "3" => new(battle.CalEnemyGod(isBoss: false, ignoreBossProperty: false), EnumMoneySource.MonsterMoney),
            "4" => new(battle.CalEnemyGod(isBoss: true, ignoreBossProperty: false), EnumMoneySource.MonsterMoney),
            _ => default,
        };
        return gNum < 2 ? unit : unit with { mNum = unit.mNum * gNum };
    }
}

/// <summary>An amount, and where it counts as coming from.</summary>
public readonly record struct CalMoneyData(BigNum mNum, EnumMoneySource mMoneyType);
