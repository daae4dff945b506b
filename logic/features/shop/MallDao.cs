namespace Tavoro.Hotfix;

/// <summary>The shops.</summary>
public sealed class MallDao : BaseDao<MallDao>
{
    /// <summary>The goods type whose content names a gold formula.</summary>
    const int ScaledGoldType = 0;

    public override void InitData() => On<NetArray<MallRspData>>(Constant.SocketKey.Command_RspRewardMall, SendRewardMallRec);

    /// <summary>Asks for goods that cost nothing; <paramref name="type"/> says where they were offered.</summary>
    public void RewardMallGoods(int id, int type, int num) =>
        Send(Constant.SocketKey.Command_RewardMall, new { mId = id, mCount = num, mType = type });

    /// <summary>
    /// What goods are worth that grow with the player's progress; zero for all others, and for those of the flying pig and of the relive,
    /// which the battle does not reckon yet.
    /// </summary>
    public CalMoneyData GetUnitGoodsNum(int gId, int gNum)
    {
        if (ArticleDao.Instance.GetGoodsInfo(gId) is not { GoodsType: ScaledGoldType } goods) return default;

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

    /// <summary>Credits the gold of a delivery, which only the client can work out. Articles have reached the inventory by then.</summary>
    void SendRewardMallRec(NetArray<MallRspData> delivery)
    {
        foreach (var item in delivery.Items.Where(item => item.mType == ScaledGoldType))
        {
            var (amount, source) = GetUnitGoodsNum(item.mGoodsId, item.mCount);
            if (amount != BigNum.zero) UserDao.Instance.AddMoney(amount, source);
        }
    }
}

/// <summary>An amount, and where it counts as coming from.</summary>
public readonly record struct CalMoneyData(BigNum mNum, EnumMoneySource mMoneyType);
