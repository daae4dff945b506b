/*
 * Chains the festival's first requests, each sent from the handler of the answer before it: page,
 * offers, record. Two flags keep later answers from starting the chain again until RstData clears
 * them.
 */
namespace Tavoro.Hotfix;

/// <summary>The wheel of a festival. After a login its first wheel asks for the offers, and those for the record.</summary>
public sealed class TurntableDao() : TurntableStore<TurntableDao>(WheelKind.Festival)
{
    public const int Activity = (int)EnumSystemId.FestivalTurntable;

    bool mInitShopData, mInitRecordData;

    public override void Init()
    {
        if (ActivityDao.Instance.IsOpen(Activity)) SendData(WheelRequest.Page);
    }

    public override void RstData()
    {
        base.RstData();
        mInitShopData = false;
        mInitRecordData = false;
    }

    protected override void RecPage(FestivalTurntableData wheel)
    {
        base.RecPage(wheel);
        // The page also comes again when the countdown expires; only the first one asks for the
        // offers.
        if (!mInitShopData) SendData(WheelRequest.Shop);
        mInitShopData = true;
    }

    protected override void RecShop(TurntableShopData shop)
    {
        base.RecShop(shop);
        if (!mInitRecordData) SendData(WheelRequest.Record);
        mInitRecordData = true;
    }

    protected override void RecLottery(TurntableLottery result)
    {
        // Without a page there is no ring to show the draw on, so the answer is dropped.
        if (TurntableData != null) base.RecLottery(result);
    }
}
