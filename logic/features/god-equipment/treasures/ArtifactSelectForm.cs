/*
 * Fills one cell per treasure and marks the one that the form has selected. A tap changes nothing
 * here: it passes the id to ArtifactForm.ChangeSelect, which calls RefreshSelect in turn while
 * this page is open.
 */
namespace Tavoro.Hotfix;

/// <summary>The page of the treasury that lists every treasure.</summary>
sealed class ArtifactSelectForm(Node node, ArtifactForm form) : ActivityBase(node)
{
    readonly ItemList<ArtifactData> list = new(node.Find("Scroll View"), cell => new ArtifactItem(cell, form));

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        RefreshSelect();
    }

    /// <summary>
    /// Shows the whole list again, because a new selection alters two cells: the one that loses the
    /// mark and the one that gains it.
    /// </summary>
    public void RefreshSelect() => list.Show(ArtifactDao.Instance.ArtifactDataList);

    sealed class ArtifactItem(Node node, ArtifactForm form) : ItemRender<ArtifactData>(node)
    {
        public override void Update()
        {
            Node.ShowTreasure(Data, "IconNode/Icon", "Name", "Quality");
            Node.SetQualityBorder("IconNode/IconFrame", Data.mQuality);
            Node.SetImage("Lock", Data.mLevel == 0 ? "Artifact/bwxt_weijihuo" : "Artifact/bwxt_yijihuo");
            Node.SetText("Level", $"lv.{Data.LevelText(Data.mLevel)}");
            Node.SetText("PropertyNode", Data.PropertyLines(Data.mLevel));
            Node.SetActive("Select", Data == form.Selected);
        }

        protected override void OnClickButton() => form.ChangeSelect(Data.mId);
    }
}
