namespace Tavoro.Hotfix;

/// <summary>Goods that a festival asks for.</summary>
public sealed record FestivalGoodsData(int AllIntegral, UIGoodsData Data);

/// <summary>A goods cell that sets the count asked for against the count held, in green when that is enough.</summary>
public sealed class FestivalGoodsItem(Node node) : ItemRender<FestivalGoodsData>(node)
{
    readonly UIGoodsItem cell = new(node, UIGoodsItem.GlowByQuality);

    public override void Update()
    {
        var goods = Data.Data;
        var held = ArticleDao.Instance.GetArticleCount(goods.KnownId);
        cell.SetData(goods);
        Node.SetText("Number", $"<Color={(held >= goods.Num ? "#63CB16" : "#FF2D17")}>{goods.Num}/{held}</Color>");
    }
}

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
