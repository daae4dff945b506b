/*
 * Draws one row of the queue list from its status: a name with a countdown or a status word, and
 * over a locked queue the lock, with a price if it is for sale.
 */
using static Tavoro.Hotfix.EnumMiningQueueStatus;

namespace Tavoro.Hotfix;

/// <summary>A digging queue: how it stands, or what it costs.</summary>
sealed class MiningQueueItem(Node node) : ItemRender<MiningData.QueueData>(node)
{
    readonly Countdown tips = new(node.Find<Text>("Unlock/Tips"), CountdownFormat.Clock);

    public override void Update()
    {
        var (store, status) = (MiningDao.Instance, Data.Status);
        Node.SetText("Unlock/Name", $"挖掘队{Data.mId}");
        Node.SetActive("Unlock/Select", status != EnumMiningQueueStatus.Lock && Data.mId == store.CurrQueueId);
        Node.SetActive("Lock", status == EnumMiningQueueStatus.Lock);
        Node.SetActive("Lock/Icon", store.IsForSale(Data));
        Node.SetText("Lock/Price", store.IsForSale(Data) ? $"{Data.UnlockCost}" : "");

        // The countdown and the status words share one label. Outside a dig the countdown is
        // therefore given null before the word is written.
        tips.Until(status == Mining ? Data.mTimestamp : null);
        if (status != Mining) Node.SetText("Unlock/Tips", status switch { Unclaimed => "可领取", Free => "待机中", _ => "未解锁" });
    }
}
