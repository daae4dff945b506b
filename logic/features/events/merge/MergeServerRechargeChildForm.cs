/*
 * Lists the tiers of one recharge activity, whose id is the number of the feature passed in, so
 * that one class serves both ladders.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>A recharge ladder of the merge celebration.</summary>
public sealed class MergeServerRechargeChildForm(Node node, EnumSystemId feature) : ChildForm(node, feature, (int)feature)
{
    readonly ItemList<RechargeItemInfo> tiers = new(
        node.Find("RechargeList"), row => new RechargeItem(row, UIFormId.MergeServerForm, RechargeDao.Instance.Claim));

    public override void OpenForm()
    {
        base.OpenForm();
        RechargeDao.Instance.SendRewardData(RechargeDao.AskPage, (int)systemId);
        // Draws what the store already holds; the answer to the request draws again through
        // EventId_RechargeData.
        UpdateInfo();
    }

    protected override void AddEvent()
    {
        Events.On(EventId_RechargeData, UpdateInfo);
        Events.On(EventId_RechargeGetAward, tiers.Refresh);
    }

    void UpdateInfo() => tiers.Show(RechargeDao.Instance.TiersOf((int)systemId));
}
