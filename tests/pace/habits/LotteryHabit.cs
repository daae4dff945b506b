namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>
/// Draws only what costs no diamonds: the treasure snatch for adverts and tickets, and the world boss's wheel for its points.
/// </summary>
sealed class LotteryHabit() : Habit(EnumSystemId.WonderfulActivity, Daily)
{
    protected override void Act()
    {
        var snatch = SnatchTreasureDao.Instance;
        Do(() => snatch.SnatchTreasureSend(SnatchTreasureDao.AskPage, 0));
        var (adverts, tickets) = (snatch.SnatchTreasureData?.mAdvertTimes ?? 0, snatch.SnatchTreasureData?.mPropNumber ?? 0);
        DoEach(
            Enumerable.Repeat(SnatchTreasureDao.AdvertDraw, adverts).Concat(Enumerable.Repeat(1, tickets)),
            draws => snatch.SnatchTreasureSend(SnatchTreasureDao.Draw, draws));
        if (IsOpen(EnumSystemId.WorldBossSmall)) Spin(WorldBossTurntableDao.Instance);
    }

    void Spin(WorldBossTurntableDao wheel)
    {
        Do(() => wheel.SendData(WheelRequest.Page, 0));
        DoWhile(
            () => Held(ArticleType.WorldBossScore) >= ParamDao.Instance.WorldBossTurntableOneCost,
            () => wheel.SendData(WheelRequest.Draw, 1));
        Do(() => wheel.SendData(WheelRequest.Shop, 0));
        var offer = wheel.TurntableShopData?.mExchangeItemDataList.Find(one => !one.IsUsedUp && Holds(Tool.GetRewards(one.mCostReward)));
        if (offer is not null) Do(() => wheel.SendData(WheelRequest.Exchange, offer.mId));
    }
}
