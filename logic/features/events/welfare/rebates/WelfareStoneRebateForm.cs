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
        Node.OnClick("Node4/Button", () => MallDao.Instance.BuyChargeGoods(Record.mStoneBuyId));
    }

    protected override void AddEvent()
    {
        Events.On(EventId_WelfareRebateStone, RefreshUI);
        Events.On(EventId_WelfareBuyRebate, RefreshUI);
    }

    void RefreshUI()
    {
        Node.SetActive("Node4/Button", !Record.mStoneRebate);
        WelfareStoneItems.Show(Record.mStoneRebateItemDatas);
    }
}

/// <summary>A tier of the stone rebate. It shows as claimed at the tap; a refusal has the page drawn anew.</summary>
public sealed class WelfareStoneRebateItem : ItemRender<WelfareStoneItemData>
{
    readonly ClaimButton button;

    public WelfareStoneRebateItem(Node node) : base(node) =>
        button = new(node.OnClick("GetButton", OnGetReward), node.Find("RewardedText"));

    public override void Update()
    {
        var goods = Tool.GetRewards(Data.mReward) is [var first, ..] ? new UIGoodsData(first) : null;
        Node.SetText("Title", $"冲关达到{Data.mTarget}层");
        Node.SetText("Reward", goods is null ? "" : $"奖励{goods.StringNum}{goods.Name}");
        button.Show(WelfareDao.Instance.WelfareData.mStoneRebate ? Data.State : ClaimState.Waiting);
    }

    void OnGetReward()
    {
        WelfareDao.Instance.StoneRebateReward(Data.mId);
        button.Show(ClaimState.Claimed);
    }
}
