namespace Tavoro.Hotfix;

/// <summary>A line of a wheel's record, and whether it is the first.</summary>
readonly record struct TurntableRecordItemData(bool First, TurntableLotteryRecord Data);

/// <summary>Says who has won what at a wheel.</summary>
sealed class TurntableRecordItem(Node node) : ItemRender<TurntableRecordItemData>(node)
{
    public override void Update()
    {
        var (name, prize) = (RichText.Escape(Data.Data.mName), Data.Data.mMallRspData);
        var goods = ArticleDao.Instance.GetGoodsInfo(prize.mGoodsId);
        var color = goods?.Quality switch { 4 => "ff781e", 3 => "db54f3", _ => "e83a31" };
        Node.SetText("Text_Content", $"恭喜<color=#e83a31>{name}</color>在幸运转盘中获得<color=#{color}>{goods?.Name}x{prize.mCount}</color>");
        Node.SetActive("Text_Content/Image_DividingLine", !Data.First);
    }
}
