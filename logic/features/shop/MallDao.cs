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
        LastReceipt = 0;
        receipts.Clear();
        ForgetOrders();
        heldRewards.Clear();
        ClearGiftPrizesDatas(0);
    }

    /// <summary>What goods are worth that grow with the player's progress; zero for all others.</summary>
    public CalMoneyData GetUnitGoodsNum(int gId, int gNum)
    {
        var battle = BattleDao.Instance;
        if (gId == ReliveRules.StoneGoods) return new(battle.HeroReliveStone(isShop: true) * gNum, EnumMoneySource.ReliveMoney);
        if (ArticleDao.Instance.GetGoodsInfo(gId) is not { GoodsType: MallRspData.Gold } goods) return default;

        CalMoneyData unit = goods.Content switch
        {
            "1" => new(battle.CalFlyPigGod(), EnumMoneySource.FlyPigMoney),
            "2" => new(battle.CalSSkillGod(), EnumMoneySource.SkyDropMoney),
            "3" => new(battle.CalEnemyGod(isBoss: false, ignoreBossProperty: false), EnumMoneySource.MonsterMoney),
            "4" => new(battle.CalEnemyGod(isBoss: true, ignoreBossProperty: false), EnumMoneySource.MonsterMoney),
            "5" => new(battle.ReliveGod(), EnumMoneySource.ReliveMoney),
            _ => default,
        };
        return gNum < 2 ? unit : unit with { mNum = unit.mNum * gNum };
    }
}

/// <summary>An amount, and where it counts as coming from.</summary>
public readonly record struct CalMoneyData(BigNum mNum, EnumMoneySource mMoneyType);
