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
