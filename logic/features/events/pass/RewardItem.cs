/*
 * Draws one tier of the pass and sends the claim for it. An update writes the progress, then the
 * rewards, then the button, taking the tier from the row's data but the points and the advanced
 * unlock from the shared RewardDao. A change in that store therefore shows only at the row's next
 * update.
 */
namespace Tavoro.Hotfix;

/// <summary>A tier of the pass as its row is given it.</summary>
/// <param name="Finish">It is the first, to which no bar leads.</param>
/// <param name="LastDataActive">The points of the tier before it.</param>
public sealed record RewardItemData(bool Finish, RewardTaskData Data, int LastDataActive);

/// <summary>The row of a tier of the pass: its place on the bar of points, its three rewards, and its button.</summary>
public sealed class RewardItem : ItemRender<RewardItemData>
{
    const string Knot = "Activity_WonderfulActivityInfo/dian_";

    readonly UIGoodsItem primary;
    readonly (UIGoodsItem Cell, Node Lock)[] advanced;
    readonly ClaimButton button;

    public RewardItem(Node node) : base(node)
    {
        primary = new(node.Find("Content/PrimaryAward"));
        advanced = [AdvancedCell("Content/AdvancedAward1"), AdvancedCell("Content/AdvancedAward2")];
        button = new(node.OnClick("Content/GetBtn", GetAward), node.Find("Content/GetFinish"));

        (UIGoodsItem, Node) AdvancedCell(string path) => (new(node.Find(path)), node.Find($"{path}Lock"));
    }

    static bool IsAdvanced => RewardDao.Instance.RewardFormData is { IsAdvanced: true };

    RewardTaskData Tier => Data.Data;

    public override void Update()
    {
        ShowProgress();
        ShowRewards();
        Node.SetText("Content/GetBtn/Text", Tier.mAllowGetReward == PassTierState.AdvancedOwed ? "继续领取" : "领取");
        // A tier whose advanced part is owed stays claimable even without the unlock, so that a
        // press can reach the tip in GetAward. A state not named here counts as claimed.
        button.Show(Tier.mAllowGetReward switch
        {
            PassTierState.Ahead => ClaimState.Waiting,
            PassTierState.Reached or PassTierState.AdvancedOwed => ClaimState.Claimable,
            _ => ClaimState.Claimed,
        });
    }

    static void Fill(UIGoodsItem cell, RewardData? reward, bool glows)
    {
        cell.Node.Active = reward != null;
        if (reward is null) return;

        cell.SetData(new(reward));
        cell.SetExternalRect(glows ? UIGoodsItem.GlowByQuality : 0);
    }

    void ShowProgress()
    {
        var (slider, points) = (Node.Find<Slider>("Liveness/Slider"), RewardDao.Instance.RewardFormData?.mExp ?? 0);
        slider.Node.Active = !Data.Finish;
        // With tiers at 100 and 300, 150 points give 50 / 200 = 0.25. The floor of 1 prevents a
        // division by zero when both tiers stand at the same points; the quotient itself is not
        // clamped here.
        slider.Value = (points - Data.LastDataActive) / (float)Math.Max(1, Tier.mActive - Data.LastDataActive);
        Node.SetText("Liveness/Num/Text", $"{Tier.mActive}");
        Node.SetImage("Liveness/Bg", $"{Knot}{(Tier.mAllowGetReward == PassTierState.Ahead ? 2 : 1)}");
    }

    void ShowRewards()
    {
        Fill(primary, Tier.mRewardItemInfo, glows: true);
        // Must follow Fill, which sets the active flag read here.
        Node.SetActive("Content/PrimaryTaken", Tier.mAllowGetReward == PassTierState.AdvancedOwed && primary.Node.Active);
        foreach (var (place, (cell, padlock)) in advanced.Index())
        {
            // A tier with fewer rewards than cells yields null here, which hides the cell and,
            // through its active flag, the padlock too.
            Fill(cell, Tier.mRewardItemInfoList.ElementAtOrDefault(place), glows: IsAdvanced);
            padlock.Active = cell.Node.Active && !IsAdvanced;
        }
    }

    void GetAward()
    {
        if (Tier.mAllowGetReward == PassTierState.AdvancedOwed && !IsAdvanced) UiManager.Instance.ShowTips("请先解锁高级奖励");
        else RewardDao.Instance.SendRewardData(RewardDao.ClaimTier, Tier.mId);
    }
}
