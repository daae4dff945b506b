namespace Tavoro.Hotfix;

/// <summary>A gem slot; its data is the article in it, or 0.</summary>
sealed class EquipGemSlotItem(Node node) : ItemRender<int>(node)
{
    const int InlayFx = 82, InlaySound = 10020;

    public override void Update()
    {
        var (gem, article) = (GemDao.GetConfigByArticleId(Data), ArticleDao.Instance.GetArticleInfo(Data));
        Node.SetImage("Border", article is null ? "Piece/cell_grey" : ParamDao.Instance.QualityBorder(article.Quality));
        Node.SetImage("Icon", article?.Icon ?? "");
        Node.SetText("Level", gem is null ? "" : $"lv.{gem.Level}");
        Node.SetActive("Icon", article != null);
        Node.SetActive("Add", article is null);
        Node.Find("Add").PlayFx(order: 1);
    }

    /// <summary>Shows that a gem has gone in.</summary>
    public void Flash() => FxDao.Instance.Celebrate(Node, InlayFx, sound: InlaySound);
}
