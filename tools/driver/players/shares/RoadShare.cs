namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>The quests of the road that are done have been claimed, all but the latest.</summary>
static class RoadShare
{
    /// <summary>After the features whose deeds it counts.</summary>
    const int Late = 20;

    [On(Order = Late)]
    static void Claim(Player player, Preparing _)
    {
        var done = Road.Record(player).mAlluviumGuideInfoList.Where(each => each.mAllowGetEventReward == AlluviumGuideInfo.Claimable);
        foreach (var milestone in done.SkipLast(1))
            player.Ask(Constant.SocketKey.Command_GuideAlluviumGetEventReward, new NetIntValue(milestone.mId));
    }
}
