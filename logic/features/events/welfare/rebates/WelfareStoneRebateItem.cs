namespace Tavoro.Hotfix;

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
