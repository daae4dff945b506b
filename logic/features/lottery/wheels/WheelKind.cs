using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The requests of a wheel, as the first parameter of <see cref="ITurntableStore.SendData"/>.</summary>
public static class WheelRequest
{
    public const int Page = 1, Draw = 2, Refresh = 3, Shop = 4, Exchange = 5, Record = 6;
}

/// <summary>An event of a wheel on the bus.</summary>
public readonly record struct WheelEvent(int Id, string Key = "");

/// <summary>All in which the two wheels differ, apart from what their forms show round them.</summary>
public sealed record WheelKind
{
    /// <summary>The popup shows the goods without any motion.</summary>
    const RewardShow Still = 0;

    public static WheelKind Festival { get; } = new()
    {
        Commands =
        [
            Command_TurntableData, Command_TurntableLottery, Command_TurntableRefresh,
            Command_TurntableShopData, Command_TurntableShopExchange, Command_TurntableRecordData,
        ],
        Changed = new(EventId_FestivaTurntableData),
        Drawn = new(EventId_FestivaTurntableLottery),
        Offers = new(EventId_FestivaTurntableShopData),
        Records = new(EventId_FestivaTurntableRecord),
        Status = new(EventId_FestivaTurntableStatus),
        IsPrecious = prize => prize.mMallRspData.mRare,
        Currency = ArticleType.Diamond,
        Prices = rules => (rules.TurntableOneCost, rules.TurntableTenCost, rules.TurntableRefreshCost),
        AnimationSetting = "TurntableAnim",
        Shop = UIFormId.FestivalTurntableExchangeForm,
        ResetsArrow = true,
        IsAudible = true,
        Prizes = (goods, _) => new(goods.Select(WithWorth)),
    };

    public static WheelKind WorldBoss { get; } = new()
    {
        Commands =
        [
            Command_WorldBossTurntableData, Command_WorldBossTurntableLottery, Command_WorldBossTurntableRefresh,
            Command_WorldBossTurntableShopData, Command_WorldBossTurntableShopExchange, Command_WorldBossTurntableRecordData,
        ],
        Changed = new(EventId_WorldBossTurntable, WorldBossTurntableData),
        Drawn = new(EventId_WorldBossTurntable, WorldBossTurntableLottery),
        Offers = new(EventId_WorldBossTurntable, WorldBossTurntableShopData),
        Records = new(EventId_WorldBossTurntable, WorldBossTurntableRecord),
        Status = new(EventId_WorldBossTurntable, WorldBossTurntableStatus),
        IsPrecious = prize => WorldBossTurntableDao.PreciousCells.Contains(prize.mPos),
        Currency = ArticleType.WorldBossScore,
        Prices = rules => (rules.WorldBossTurntableOneCost, rules.WorldBossTurntableTenCost, rules.WorldBossTurntableRefreshCost),
        AnimationSetting = "WorldBossTurntableAnim",
        Shop = UIFormId.WorldBossTurntableExchange,
        Prizes = (goods, wasSpun) => new(goods, goods.Count >= 2 && !wasSpun ? RewardShow.Popup : Still),
    };

    /// <summary>In the order of <see cref="WheelRequest"/>.</summary>
    public required string[] Commands { get; init; }

    /// <summary>The wheel has come, or a new ring.</summary>
    public required WheelEvent Changed { get; init; }

    public required WheelEvent Drawn { get; init; }

    /// <summary>The offers of the exchange have come.</summary>
    public required WheelEvent Offers { get; init; }

    public required WheelEvent Records { get; init; }

    /// <summary>With true the arrow has begun to turn, with false the draw is over.</summary>
    public required WheelEvent Status { get; init; }

    /// <summary>Whether a prize that was won takes the place of its cell.</summary>
    public required Func<TurntableRewardData, bool> IsPrecious { get; init; }

    /// <summary>What pays where tickets don't.</summary>
    public required ArticleType Currency { get; init; }

    public required Func<ParamDao, (int One, int Ten, int Refresh)> Prices { get; init; }

    public required string AnimationSetting { get; init; }

    public required UIFormId Shop { get; init; }

    /// <summary>Whether the arrow points up again at each opening.</summary>
    public bool ResetsArrow { get; init; }

    /// <summary>Whether the arrow ticks, and sounds when it lands.</summary>
    public bool IsAudible { get; init; }

    /// <summary>The popup of a draw's goods, by whether the arrow has turned for them.</summary>
    public required Func<List<MallRspData>, bool, DrawPrizes> Prizes { get; init; }

    static MallRspData WithWorth(MallRspData goods)
    {
        var worth = MallDao.Instance.GetUnitGoodsNum(goods.mGoodsId, goods.mCount).mNum;
        goods.mMoneyCount = (worth != BigNum.zero ? worth : goods.StatedGold()).SaveString();
        return goods;
    }
}
