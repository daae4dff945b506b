/*
 * Draws the stone rebate straight from the login record, so opening sends no request of its own.
 * RefreshUI runs at opening and on both events, and sets the buy button and the tiers together.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The rebate that pays back by map levels, from the record of the login. The hall gives it no tab.</summary>
[ActivityPage("Activity/Welfare/StoneNode", WelfareNodeInfo.Stones)]
public sealed class WelfareStoneRebateForm(Node node) : ActivityBase(node)
{
    readonly ItemGroup<WelfareStoneItemData> WelfareStoneItems =
        new(node.Find("Scroll View/Viewport/Content/WelfareStoneRebateItem"), row => new WelfareStoneRebateItem(row));

    static WelfareData Record => WelfareDao.Instance.WelfareData;

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        RefreshUI();
    }

    protected override void Init()
    {
        Node.SetText("Node4/Content", WelfareNodeInfo.RulesOf(WelfareNodeInfo.Stones));
        // The record is read at the tap, not when the button is wired, so the id is the one held
        // at that moment.
        Node.OnClick("Node4/Button", () => MallDao.Instance.BuyChargeGoods(Record.mStoneBuyId));
    }

    protected override void AddEvent()
    {
        Events.On(EventId_WelfareRebateStone, RefreshUI);
        // A purchase changes the tiers too: their rows show Waiting until mStoneRebate is true,
        // then their own state.
        Events.On(EventId_WelfareBuyRebate, RefreshUI);
    }

    void RefreshUI()
    {
        Node.SetActive("Node4/Button", !Record.mStoneRebate);
        WelfareStoneItems.Show(Record.mStoneRebateItemDatas);
    }
}
