/*
 * Shows the sorted achievements and the star chests from AchievementDao, and redraws them on its
 * events. AchieveUpdateUI refreshes both list and bar, AchieveStarUpdateUI the bar alone, and
 * AchRefreshData carries the id of one task. Opening draws what the store already holds;
 * RequestData asks the server for the whole record.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page of the achievements, below the bar of their stars.</summary>
sealed class AchievementForm(Node node) : ActivityBase(node)
{
    readonly ItemList<ItemTaskEventInfo> list = new(node.Find("ContentNode/Scroll View"), cell => new AchieveItem(cell));

    readonly ChestBar bar = new(
        node.Find<Slider>("ContentNode/StarNode/Slider"), node.Find<Text>("ContentNode/StarNode/Points/Text"),
        node.Find("ContentNode/StarNode/Temple/AchieveStarGiftItemForm"), Store.StarReward);

    static AchievementDao Store => AchievementDao.Instance;

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        Store.RefreshShowAchDatas();
        list.ShowFromTop(Store.ShowAchData);
        CheckStar();
    }

    public override void RequestData(int activityId) => Store.GetAllData();

    protected override void AddEvent()
    {
        Events.On(EventId_AchieveEvent, AchieveUpdateUI, UpdateList);
        Events.On(EventId_AchieveEvent, AchieveUpdateUI, CheckStar);
        Events.On(EventId_AchieveEvent, AchieveStarUpdateUI, CheckStar);
        Events.On<int>(EventId_AchieveEvent, AchRefreshData, RefreshData);
    }

    void UpdateList()
    {
        Store.RefreshShowAchDatas();
        list.Show(Store.ShowAchData);
    }

    void RefreshData(int id)
    {
        // While the rows still match the store's order, redrawing the one row is enough. Otherwise
        // the whole list is shown again.
        if (list.Entries.SequenceEqual(Store.ShowAchData)) list.Items.FirstOrDefault(row => row.Data.mId == id)?.Update();
        else list.Show(Store.ShowAchData);
    }

    /// <summary>
    /// A box without a table row still gets its chest, with an empty reward text.
    /// </summary>
    void CheckStar() => bar.Show(
        Store.Record.mStarNum, Store.MaxTargetStar,
        Store.StarDatas.ConvertAll(box => new Chest(box.mId, box.mTargetStar, box.State, Store.GetAchStarInfoById(box.mId)?.Reward ?? "")));
}
