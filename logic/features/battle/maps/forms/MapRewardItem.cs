/*
 * Shows one reward's icon, quality frame and count, taking the looks from its goods row.
 */
namespace Tavoro.Hotfix;

/// <summary>One kind of goods that the world map has to pay.</summary>
sealed class MapRewardItem(Node node) : ItemRender<RewardData>(node)
{
    const int LargestPlainCount = 9999;

    public override void Update()
    {
        var goods = HotfixGameEntry.DataTable.Row<GMGoodsInfo>(Data.gid);
        // 9999 is still written in plain digits; 10000 is the first count in currency format.
        var count = Data.nums <= LargestPlainCount ? $"{Data.nums}" : new BigNum(Data.nums).Show(isCurrency: true);

        Node.SetImage("Frame", QualityLook.FrameOf(goods.Quality));
        Node.SetImage("RewardIcon", goods.Icon);
        Node.SetText("RewardNum", $"x{count}");
    }
}
