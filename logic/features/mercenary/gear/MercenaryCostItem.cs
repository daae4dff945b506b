namespace Tavoro.Hotfix;

/// <summary>So many of an article are needed.</summary>
readonly record struct MercenaryCostItemData(int id, int need)
{
    public GMArticleInfo info => HotfixGameEntry.DataTable.Row<GMArticleInfo>(id);
}

/// <summary>One material of a forge: what is held against what is needed, red while that is too little.</summary>
sealed class MercenaryCostItem(Node node) : ItemRender<MercenaryCostItemData>(node)
{
    static readonly Color LackingColor = Color.Rgb(0xff8f7c);

    public override void Update()
    {
        var (held, count) = (ArticleDao.Instance.GetArticleCount(Data.id), Node.Find<Text>("Border/Num"));
        Node.SetQualityBorder("Border", Data.info.Quality);
        Node.SetImage("Border/Icon", Data.info.Icon);
        count.Value = $"{held}/{Data.need}";
        count.Color = held < Data.need ? LackingColor : Color.White;
        Node.SetText("NameBg/Name", Data.info.Name);
    }
}
