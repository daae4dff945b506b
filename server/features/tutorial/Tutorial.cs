namespace Tavoro.Server;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.EnumGuideSystemRewardStatus;

/// <summary>Which guides a role has done and which showcases it has reached. Each pays once, and not before its stage.</summary>
static class Tutorial
{
    public static Progress Record(Player player) => player.State<Progress>();

    /// <summary>The stage that starts a guide, by its trigger or its showcase; 0 for one that a deed starts.</summary>
    public static int StageOf(Player player, GMGuideInfo firstStep) =>
        player.Tables.All<GMGuideWindowInfo>().FirstOrDefault(row => row.GuideId == firstStep.Id)?.Unlock
        ?? GuideStage.Parse(firstStep.TriggerMapLevel.Split('|')[^1])?.Level
        ?? 0;

    [Snapshot(nameof(AllData.mGuideData))]
    static GuideData Section(Player player) =>
        new() { mGuideItemData = [.. Record(player).Done.Select(type => new GuideItemData { mID = type, mComplete = true })] };

    [Command(Command_PushGuideData)]
    static void Complete(Player player, GuideId guide)
    {
        Refusal.Unless(player.Tables.All<GMGuideInfo>().Any(row => row.GuideType == guide.mID), ErrorCode.BadArgument);
        Record(player).Done.Add(guide.mID);
    }

    [Command(Command_GuideGiveGoods)]
    static void StartOrSkip(Player player, GuideSendData request)
    {
        var step = player.Tables.Find<GMGuideInfo>(request.mGuideId);
        Refusal.Unless(step != null && (request.mSkipGuide || step.GuideIndex == 1), ErrorCode.BadArgument);
        if (request.mSkipGuide)
        {
            Record(player).Done.Add(step.GuideType);
        }
        else if (step.RewardGoods.Length > 0 && Record(player).PaidSteps.Add(step.Id))
        {
            Refusal.Unless(HasReached(player, StageOf(player, step)), ErrorCode.FeatureLocked);
            Pay(player, step);
        }
    }

    [Command(Command_GuideSystemInfo, ReadOnly = true)]
    static NetArray<GuideShowData.SystemData> Showcases(Player player) => new([.. player.Tables.All<GMGuideWindowInfo>()
        .Select(row => new GuideShowData.SystemData { mConfigId = row.Id, mStatus = (int)StatusOf(player, row) })]);

    // The client claims unasked, so a second claim is answered like the first and shows no error.
    [Command(Command_GuideSystemGetReward)]
    static IntKeyIntValue ClaimShowcase(Player player, NetIntValue id)
    {
        var row = player.Tables.Find<GMGuideWindowInfo>(id.Value);
        Refusal.Unless(row != null, ErrorCode.BadArgument);
        Refusal.Unless(HasReached(player, row.Unlock), ErrorCode.FeatureLocked);
        if (Record(player).PaidShowcases.Add(row.Id)) Rewards.Give(player, row.Reward);
        return new(row.Id, (int)Received);
    }

    // The gold is spent before the guide ends, so a popup of it would come too late. It goes ahead of the answer: the guide waits for that.
    static void Pay(Player player, GMGuideInfo step)
    {
        var isGold = Tool.GetRewards(step.RewardGoods)
            .ToLookup(reward => player.Tables.Row<GMGoodsInfo>(Rewards.IdOf(reward)).GoodsType == MallRspData.Gold);
        if (Rewards.GiveUnseen(player, isGold[true]) is [_, ..] gold)
        {
            var receipt = OwedGold.Note(player, gold);
            player.Push(Command_RspRewardMall, new MallRspOrderData(gold) { mType = (int)RewardShow.None, mReceipt = receipt });
        }

        Rewards.Give(player, isGold[false]);
    }

    static EnumGuideSystemRewardStatus StatusOf(Player player, GMGuideWindowInfo row) =>
        Record(player).PaidShowcases.Contains(row.Id) ? Received : HasReached(player, row.Unlock) ? Receive : Unknown;

    static bool HasReached(Player player, int stage) => Battle.Record(player).mMaxMapLevel >= stage;

    /// <summary>Guides by their type, steps and showcases by their row.</summary>
    [Saved("tutorial")]
    public sealed class Progress
    {
        public HashSet<int> Done = [], PaidSteps = [], PaidShowcases = [];
    }

    sealed record GuideId(int mID);
}
