/*
 * Lists five consecutive maps and lets the player claim what the server says they have yet to pay.
 * Each opening subscribes to the two map events, then shows the waiting ring and sends the query
 * through MapDao. The answer returns as an event, and ShowRewards replaces the ring with the goods
 * or the empty notice. A tap on the goods sends the claim, whose answer runs EndClaim.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The world map: five maps around the current one, the later ones above, and the rewards of those reached.</summary>
public sealed class MapForm(Node node) : UIBaseForm
{
    const int Rows = 5;
    const int MostMapsBehind = 2;
    const float ClaimSeconds = 5;

    readonly ItemList<int> MapList = new(node.Find("Content/Scroll View"), cell => new MapItem(cell));
    readonly Text PassNum = node.Find<Text>("Content/ButtonNode/PassNum");
    readonly Node RewardNode = node.Find("Content/ButtonNode/RewardNode"), noReward = node.Find("Content/ButtonNode/NoReward");
    readonly Node waiting = WaitingRing.PlaceIn(node.Find("Content/ButtonNode"));
    readonly Node claimBurst = node.Find("Content/ButtonNode/ClaimBurst");
    readonly ItemGroup<RewardData> RewardList =
        new(node.Find("Content/ButtonNode/RewardNode/Goods/Reward"), cell => new MapRewardItem(cell));

    /// <summary>Runs while a claim waits for its answer.</summary>
    Job? claim;

    static MapDao Maps => MapDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        RewardNode.OnClick("", Claim);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // A reply that could not be parsed arrives as null and is shown as no rewards.
        Events.On<NetArray<RewardData>?>(EventId_Map, CheckMapReward, rewards => ShowRewards(rewards?.Items ?? []));
        Events.On(EventId_Map, GetMapReward, EndClaim);
        RefreshCurMapId();
    }

    /// <summary>How many passed maps the list shows: none from before the one that begins at level 1.</summary>
    static int MapsBehind()
    {
        if (Maps.MapId < 1 || Maps.CurRange.x <= 1) return 0;
        // With map 5 current, two are shown if map 4 begins at level 31, but one if it begins at
        // level 1.
        return Maps.MapId > 1 && Maps.GetMapRange(Maps.MapId - 1).x > 1 ? MostMapsBehind : 1;
    }

    void RefreshCurMapId()
    {
        RewardNode.Active = noReward.Active = claimBurst.Active = false;
        waiting.Active = true;
        // Ids begin at 0, so the id of the furthest map is also the number of maps before it.
        PassNum.Value = $"已走过 {Maps.LevelToMap(BattleDao.Instance.mBattleData.mMaxMapLevel)} 个地图";
        Maps.CheckMapReward();

        var behind = MapsBehind();
        // Reversed to put later maps on top: map 7 with two behind gives 9, 8, 7, 6, 5.
        MapList.Show(Enumerable.Range(Maps.MapId - behind, Rows).Reverse());
        if (behind < MostMapsBehind) MapList.ScrollList.BackBottom();
    }

    void ShowRewards(IReadOnlyList<RewardData> rewards)
    {
        waiting.Active = false;
        RewardList.Show(rewards.Where(reward => reward.nums > 0));
        RewardNode.Active = RewardList.Count > 0;
        noReward.Active = !RewardNode.Active;
    }

    void Claim()
    {
        // The timer does nothing when it ends; it only blocks repeated taps until the answer
        // cancels it or 5 seconds pass, after which a lost claim can be sent again.
        if (claim is { IsRunning: true }) return;

        claim = Timers.After(Scope, ClaimSeconds, null);
        Maps.GetMapReward();
    }

    void EndClaim()
    {
        claim?.Cancel();
        ShowRewards([]);
        claimBurst.Active = true;
        SoundExtension.PlaySound(UiSound.Coins);
    }
}
