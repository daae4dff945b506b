/*
 * Draws one achievement row from its task record and the matching table row. Update reads the
 * table by the task's id, then refreshes the texts, stars, reward, progress bar and button. A tap
 * on the button claims through AchievementDao, whose events later redraw the row.
 */
namespace Tavoro.Hotfix;

/// <summary>One achievement: the stars that it has earned, the way to the next, and the button that shows what this brings.</summary>
sealed class AchieveItem : ItemRender<ItemTaskEventInfo>
{
    readonly TaskBar bar;
    readonly ClaimButton button;

    public AchieveItem(Node node) : base(node)
    {
        bar = new(node, "Content/Slider", "Content/Slider/Text");
        button = new(node.OnClick("BtnGet", () => AchievementDao.Instance.AchieveReward(Data.mId)), node.Find("GetedNode"));
    }

    public override void Update()
    {
        var row = AchievementDao.Instance.AchieveInfoById(Data.mId);
        Node.SetText("Content/Text", row.Desc);
        Node.SetImage("IconImage", row.Icon);
        ShowStars(row);
        ShowReward(row);
        bar.Show(Data.Progress);
        button.Show(Data.State);
    }

    void ShowStars(GMAchievementInfo row)
    {
        // The present star counts as earned once its reward is claimed. With TaskSort 3 that is 2
        // lit stars before the claim and 3 after; all, the number of table rows with the same
        // TaskType, decides how many places show.
        var earned = Data.mIsReward ? row.TaskSort : row.TaskSort - 1;
        var all = HotfixGameEntry.DataTable.All<GMAchievementInfo>().Count(star => star.TaskType == row.TaskType);
        foreach (var (index, place) in Node.Find("Content/StarNode").Children.Index())
        {
            place.Active = index < all;
            place.Children[0].Active = index < earned;
        }
    }

    void ShowReward(GMAchievementInfo row)
    {
        if (Tool.GetRewards(row.Reward) is not [var reward, ..]) return;

        var goods = new UIGoodsData(reward);
        Node.SetText("BtnGet/Num", goods.StringNum);
        Node.SetImage("BtnGet/Icon", goods.Icon);
    }
}
