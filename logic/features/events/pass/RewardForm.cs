/*
 * Shows the season held by RewardDao as a list of tiers, a countdown and a button to unlock or top
 * up. Requests go out through SendRewardData, and the replies come back as events that redraw the
 * page. ActivityPages opens the page before asking for its data, so ShowSeason must also manage
 * without a season.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page of the reward pass.</summary>
[ActivityPage("Activity/Wonderful/Reward/RewardForm", RewardDao.Activity)]
public sealed class RewardForm(Node node) : ActivityBase(node)
{
    const int FewestTiers = 2;

    readonly Node title = node.Find("ContentNode/Title");
    readonly ItemList<RewardItemData> mRewardItemsList = new(node.Find("ContentNode/Content/Scroll View"), row => new RewardItem(row));

    readonly Countdown timer = new(node.Find<Text>("ContentNode/Title/TimeBg/Time"), RewardDao.TimeFormat with { Frame = "刷新时间：{0}" })
    {
        // The answer raises EventId_RewardData, and ShowSeason then sets the countdown to the new
        // end.
        Expired = AskForNextSeason,
    };

    static RewardDao Store => RewardDao.Instance;

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        title.SetText("Title/Tip", ActivityDao.Instance.RulesOf(RewardDao.Activity));
        ShowSeason();
        // Needs the rows that ShowSeason has just listed. Later redraws leave this out, so they do
        // not ask for a jump while the player is reading.
        mRewardItemsList.ScrollTo(IsUnclaimed);
    }

    public override void RequestData(int activityId) => Store.SendRewardData(RewardDao.AskPage);

    protected override void Init()
    {
        GMDebug.Log("加载赏金令成功");
        title.OnClick("Title/UnLockBtn", ShowUnLockView);
        title.OnClick("Title/AddedProgressBtn", ShowAddedProgressView);
    }

    protected override void AddEvent()
    {
        Events.On(EventId_RewardData, ShowSeason);
        Events.On(EventId_RewardUnLock, ShowSeason);
        // A claim changes the stored tiers in place, so the rows need no new list.
        Events.On(EventId_RewardGetAward, mRewardItemsList.Refresh);
    }

    /// <summary>
    /// Each row also gets the points of the tier before it, where its stretch of the ladder begins:
    /// tiers at 10, 30 and 60 get 0, 10 and 30. Fewer than two tiers give an empty list.
    /// </summary>
    static IEnumerable<RewardItemData> RowsOf(List<RewardTaskData> tiers) => tiers.Count < FewestTiers
        ? []
        : tiers.Select((tier, place) => new RewardItemData(place == 0, tier, place == 0 ? 0 : tiers[place - 1].mActive));

    /// <summary>
    /// Relies on the order of PassTierState. A tier in AdvancedOwed still counts as unclaimed for
    /// an owner of the advanced pass, but as done for others. Tiers not yet reached count too.
    /// </summary>
    static bool IsUnclaimed(RewardItemData row) =>
        row.Data.mAllowGetReward < (Store.RewardFormData is { IsAdvanced: true } ? PassTierState.Claimed : PassTierState.AdvancedOwed);

    static void AskForNextSeason()
    {
        GMDebug.Log("刷新数据");
        Store.SendRewardData(RewardDao.AskPage);
    }

    static void ShowUnLockView() => UiManager.Instance.ShowTipsForm(
        "解锁高级奖励", $"是否花费{Store.RewardFormData?.mPrice}元解锁该活动的高级奖励", () => Store.SendRewardData(RewardDao.Unlock));

    static void ShowAddedProgressView()
    {
        if (Store.RewardFormData is not { } season) return;

        // One diamond for each missing point: at 850 of 1000 the price is 150. The amount is fixed
        // when the question opens and checked against the player's diamonds on consent.
        var damionds = season.mMaxExp - season.mExp;
        UiManager.Instance.ShowTipsForm("补充任务进度", $"是否消耗{damionds}钻石，立即补满进度", () =>
        {
            if (ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, damionds)) Store.SendRewardData(RewardDao.TopUp);
        });
    }

    void ShowSeason()
    {
        var season = Store.RewardFormData;
        GMDebug.Log(season is null ? "数据为空" : $"数据长度：{season.mRewardItemDataList.Count}");

        mRewardItemsList.Show(RowsOf(season?.mRewardItemDataList ?? []));
        title.SetText("Exp/Exp", $"{season?.mExp}");
        title.SetActive("TimeBg", season != null);
        timer.Until(season?.mEndTime);
        CheckProgressBtnState(season);
    }

    void CheckProgressBtnState(RewardFormData? season)
    {
        // GetDay keeps the fraction, so 2.5 days left is late and 3.2 is not. Without a season it
        // is far below 0, which is why both buttons also test the season.
        var isLate = Store.GetDay() <= RewardFormData.TopUpDays;
        title.SetActive("Title/UnLockBtn", season is { IsAdvanced: false });
        title.SetActive("Title/AddedProgressBtn", season is { IsAdvanced: true } && isLate && season.mExp < season.mMaxExp);
    }
}
