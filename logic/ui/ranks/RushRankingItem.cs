/*
 * Fills a row with a player's standing and first reward; the taps are bound once, in the
 * constructor, and read Data only when they happen, so they follow whatever the row then holds.
 */
namespace Tavoro.Hotfix;

/// <summary>A place in a ranking event, with the first of the goods that it brings; a tap on those shows them all.</summary>
public sealed class RushRankingItem : RankRow<RushRankingItemInfo>
{
    readonly RankRewardItem firstReward;

    public RushRankingItem(Node node) : base(node, "Bg/RankingBg", "Bg/Ranking", "Bg/Head", "Bg/NameInfo")
    {
        firstReward = new(node.Find("Bg/RewardButton/Goods"), "Icon", "Bg/Number");
        node.OnClick("Bg/RewardButton", () =>
        {
            GMDebug.Log($"展示奖励内容：{Data.Reward}");
            UiManager.Instance.ShowRewardGoodsForm(Tool.GetRewards(Data.Reward));
        });
    }

    public override void Update()
    {
        var (place, isOwn) = (Data.Data, Data.MyRankingData);
        Node.Active = true;
        // Passing 0 gives the player's own row ground 5 even among the first three: own place 2
        // loads rank_bg_5, another's rank_bg_2.
        Node.SetImage("Bg", RankPlace.RowSprite(isOwn ? 0 : place.mSequence, isOwn));
        Node.SetText("Bg/NumBg/Num", $"{place.mNum}");
        Place.Show(place.mSequence);
        ShowPlayer(HeroInfo.Of(place.mRoleId, place.mName, place.mIconName, place.mFrame, place.mMedal));

        var rewards = Tool.GetRewards(Data.Reward);
        Node.SetActive("Bg/RewardButton", rewards.Count > 0);
        // Without rewards the item keeps its former data, unseen because it lies under the hidden
        // button.
        if (rewards is [var first, ..]) firstReward.SetData(first);
    }

    protected override void OnClickButton() => UiManager.Instance.ShowPlayerInfoForm(Data.Data.mRoleId);
}
