/*
 * Runs the daily draws: the treasure snatch, the slots, and two wheels that share Spin through
 * ITurntableStore. The wheels differ in currency and price alone, which the caller passes in. The
 * loops stop when the held tickets or points no longer cover a draw.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Draws only what costs no diamonds, for adverts, tickets and the world boss's points, and trades at the wheels.</summary>
sealed class LotteryHabit() : Habit(EnumSystemId.WonderfulActivity, Daily)
{
    const int SlotTicket = 12901, WheelTicket = 12903;

    protected override void Act()
    {
        Snatch(SnatchTreasureDao.Instance);
        if (ActivityDao.Instance.IsOpen(SlotsDao.Activity))
        {
            DoWhile(() => Held(SlotTicket) > 0, () => SlotsDao.Instance.SlotsSend(SlotsDao.Draw, SlotsDao.OneDraw));
        }
        if (IsOpen(EnumSystemId.WorldBossSmall))
        {
            Spin(WorldBossTurntableDao.Instance, (int)ArticleType.WorldBossScore, ParamDao.Instance.WorldBossTurntableOneCost);
        }
        if (IsOpen(EnumSystemId.FestivalForm) && ActivityDao.Instance.IsOpen(TurntableDao.Activity))
        {
            Spin(TurntableDao.Instance, WheelTicket, price: 1);
        }
    }

    void Snatch(SnatchTreasureDao snatch)
    {
        Do(() => snatch.SnatchTreasureSend(SnatchTreasureDao.AskPage, 0));
        // The counts are taken once, before any draw, and missing data counts as zero.
        var (adverts, tickets) = (snatch.SnatchTreasureData?.mAdvertTimes ?? 0, snatch.SnatchTreasureData?.mPropNumber ?? 0);
        DoEach(
            Enumerable.Repeat(SnatchTreasureDao.AdvertDraw, adverts).Concat(Enumerable.Repeat(1, tickets)),
            draws => snatch.SnatchTreasureSend(SnatchTreasureDao.Draw, draws));
    }

    void Spin(ITurntableStore wheel, int currency, int price)
    {
        Do(() => wheel.SendData(WheelRequest.Page, 0));
        DoWhile(() => Held(currency) >= price, () => wheel.SendData(WheelRequest.Draw, 1));
        // The shop is asked for after the draws, so the trades start from data requested once the
        // winnings are in.
        Do(() => wheel.SendData(WheelRequest.Shop, 0));
        DoWhile(() => Offer() is not null, () => wheel.SendData(WheelRequest.Exchange, Offer()!.mId));

        // Looked up anew for both the test and the request, so an offer that is no longer a
        // bargain after a trade is not asked for again.
        ExchangeItemData? Offer() => wheel.TurntableShopData?.mExchangeItemDataList.Find(IsBargain);
    }
}
