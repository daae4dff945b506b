namespace Tavoro.Hotfix;

/// <summary>What a <see cref="SevenGiftItem"/> shows: goods, or without them some of the carnival's score.</summary>
public sealed record SevenGiftItemInfo(RewardData? Data, int Score = 0);

/// <summary>The icon of one reward of the carnival, with its amount. A click tells what the goods are.</summary>
public sealed class SevenGiftItem(Node node) : ItemRender<SevenGiftItemInfo>(node)
{
    const string ScoreIcon = "Activity/SevenDayTarget/activity_font_exp";

    readonly Image mIcon = node.Find<Image>("Icon");
    readonly Text mNumber = node.Find<Text>("Number");

    public override void Update()
    {
        var icon = Data.Data is { } reward ? ArticleDao.Instance.GetGoodsInfo(reward.gid)?.Icon : ScoreIcon;
        if (icon != null) UIUtils.ReplaceImageInAtlas(mIcon, icon);
        mNumber.Value = Data.Data?.GetStringNum() ?? $"{Data.Score}";
    }

    protected override void OnClickButton()
    {
        if (Data.Data is { } reward) UiManager.Instance.ShowGoodsInfoForm(reward.gid);
        else GMDebug.Log("分数无法从GoodsInfo表读取数据，不显示");
    }
}
