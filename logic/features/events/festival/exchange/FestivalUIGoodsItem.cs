namespace Tavoro.Hotfix;

/// <summary>A goods cell whose two glows are drawn in its layout.</summary>
public sealed class FestivalUIGoodsItem(Node node) : ItemRender<UIGoodsData>(node)
{
    const int Violet = 3, Gold = 4;

    readonly UIGoodsItem cell = new(node.Find("UIGoodsItem"));

    public override void Update()
    {
        cell.SetData(Data);
        Node.SetActive("Effect1", Data.Quality == Violet);
        Node.SetActive("Effect2", Data.Quality == Gold);
    }
}
