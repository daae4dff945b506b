/*
 * Shows a joined player the ranking, the goods of the own bracket and those of the next better
 * one. OnOpen draws what CrossServerLeagueDao already holds and then asks for the latest; the
 * answer comes back as an event that runs ShowRanking again. A season message that leaves the
 * status at anything but Join closes the form.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The season of a player who has joined it: the ranking, what the own place brings, and what the next better one would.</summary>
public sealed class CrossServerLeagueInfoForm : UIBaseForm
{
    /// <summary>
    /// Ranks up to 7 leave the list at Vector2.Zero; from 8 on ShowRanking moves it to Vector2.One.
    /// </summary>
    const int PlacesInView = 7;

    readonly Node content;
    readonly ItemGroup<CrossServerLeagueRankData?> rows;
    readonly ItemGroup<RewardData> nowReward, nextReward;

    public CrossServerLeagueInfoForm(Node node)
    {
        content = node.Find("Main/CrossServerLeagueInfo");
        rows = new(content.Find("Ranks/Viewport/Content/CrossServerLeagueInfoRankItem"), row => new CrossServerLeagueInfoRankItem(row));
        (nowReward, nextReward) = (Rewards("NowReward"), Rewards("NextReward"));

        ItemGroup<RewardData> Rewards(string list) => new(
            content.Find($"InfoBg/Bg/Bg/{list}/Viewport/Content/CrossServerLeagueInfoRewardItem"),
            cell => new RankRewardItem(cell, "Icon", "Num"));
    }

    static CrossServerLeagueDao League => CrossServerLeagueDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        content.OnClick("InfoBg/Bg/Bg2/Reward",
            () => UiManager.Instance.SkipForm(UIFormId.CrossServerLeagueRewardForm, UIFormId.CrossServerLeagueInfoForm));
        CloseOnClick("CommonBg/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // Both handlers are in place before ReqRank is called below, so its answer finds them
        // listening.
        Events.On(EventId_CrossServerLeague, CrossServerLeagueRank, ShowRanking);
        Events.On(EventId_CrossServerLeague, CrossServerLeagueInfo, LeaveWithSeason);
        content.SetText("Titile/Time", League.EndTime is [_, ..] end ? $"比赛结束时间：{end}" : "");
        content.SetText("ProBg/Pro", League.BonusText);
        ShowRanking();
        League.ReqRank();
    }

    /// <summary>
    /// Rank 0 means no place and must be caught here, because GetReward would take the first
    /// bracket whose end is at least 0, which is the best one. With brackets ending at 1, 3 and 10,
    /// rank 5 gets the goods of 10 now and those of 3 as the next; rank 1 has no next bracket.
    /// </summary>
    static List<RewardData> RewardOfRank(bool isNext) => League.Rank < 1 ? [] : League.GetReward(League.GetMaxLevel, League.Rank, isNext);

    void LeaveWithSeason()
    {
        if (League.Status != EnumCrossServerLeagueStatus.Join) CloseQuietly();
    }

    void ShowRanking()
    {
        rows.Show(League.GetRank());
        nowReward.Show(RewardOfRank(isNext: false));
        nextReward.Show(RewardOfRank(isNext: true));
        // An empty strip means "no reward" only once the ranking is known; before that both notes
        // stay hidden.
        content.SetActive("InfoBg/Bg/Bg/NoNowReward", League.IsRankingKnown && nowReward.Count == 0);
        content.SetActive("InfoBg/Bg/Bg/NoNextReward", League.IsRankingKnown && nextReward.Count == 0);
        // The next strip is empty for two reasons, which the text tells apart: the player has no
        // rank yet, or is already in the best bracket.
        content.SetText("InfoBg/Bg/Bg/NoNextReward", League.Rank < 1 ? "上榜后可见" : "已经是最高一档");

        // The player's own row is among the last, where the list is longer than its view.
        content.Find<ScrollView>("Ranks").Progress = League.Rank > PlacesInView ? Vector2.One : Vector2.Zero;
    }
}
