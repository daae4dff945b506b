namespace Tavoro.Hotfix;

/// <summary>A set in the hall's list; a complete one lies on gold.</summary>
sealed class MuseumSetItem(Node node) : ItemRender<MuseumItemData>(node)
{
    public override void Update()
    {
        Node.SetImage("", Data.IsComplete ? "Museum/YGCLT_dikuang_03" : "Museum/YGCLT_dikuang_02");
        Node.SetImage("Icon", Data.Info.Path);
        Node.SetText("NameBg/Text", Data.Info.Name);
        Node.SetActive("ChooseBg", Data.mId == MuseumDao.Instance.CurSetId);
    }
}
