/*
 * Lists the store's packs, from the top on opening and again whenever EventId_VIPAllData is
 * raised, so the cards keep to the order of the last record.
 */
namespace Tavoro.Hotfix;

/// <summary>The members' shop: a card for every pack, in the store's order.</summary>
sealed class VIPMallForm(Node node) : ActivityBase(node)
{
    readonly ItemList<VIPGiftBagData> mScrollList = new(node.Find("Content/Scroll View"), cell => new VIPGiftBagItem(cell));

    /// <summary>
    /// Empty while VipData is null, so the form can open before the server has answered.
    /// </summary>
    static IEnumerable<VIPGiftBagData> Packs =>
        VipDao.Instance.VipData?.mVipGiftBagDataList.Select(pack => new VIPGiftBagData(VIPGiftBagData.Pack, pack.mId)) ?? [];

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        mScrollList.ShowFromTop(Packs);
    }

    protected override void AddEvent() => Events.On(Constant.Notification.EventId_VIPAllData, () => mScrollList.Show(Packs));
}
