/*
 * Draws a tier through RechargeItem and then gives its row the festival's ground, or leaves its
 * own while the type is 0.
 */
namespace Tavoro.Hotfix;

/// <summary>A tier of a festival's recharge ladder.</summary>
public sealed class FestivalRechargeItem(Node node)
    : RechargeItem(node, UIFormId.FestivalForm, FestivalRechargeDao.Instance.GetFestivalRechargeAward, go: "RechargeBtn")
{
    public override void Update()
    {
        base.Update();
        FestivalHead.DressRow(Node, FestivalRechargeDao.Instance.GetFestivalType(Data.ActivityId));
    }
}
