/*
 * Sorts the pieces by quality once per opening, and draws a count for each quality and a block for
 * each that has pieces, with the icons nested in it. It binds no events, so a piece found while
 * this is open stays grey until the next opening.
 */
namespace Tavoro.Hotfix;

/// <summary>Every divine piece there is, from the highest quality down; those yet to be found are grey.</summary>
public sealed class GodEquipIllustratedForm(Node root) : UIBaseForm
{
    readonly Node counts = root.Find("Content/QualityList");

    readonly ItemGroup<IGrouping<int, GodStatusList>> groups =
        new(root.Find("Content/Scroll View/Viewport/Content/GodEquipIllustrationItem"), group => new GodEquipIllustrationItem(group));

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // A lookup gives an empty group for a quality without pieces, so that its count reads X0
        // instead of failing.
        var byQuality = GodEquipDao.Instance.GodData.Values.ToLookup(piece => piece.Quality);
        groups.Show(byQuality.OrderByDescending(group => group.Key));
        // The counters run from the highest quality down to 1: of five, index 0 shows quality 5
        // and index 4 quality 1.
        foreach (var (index, count) in counts.Children.Index())
            count.SetText("Text", $"X{byQuality[counts.Children.Count - index].Count()}");
    }

    sealed class GodEquipIllustrationItem(Node node) : ItemRender<IGrouping<int, GodStatusList>>(node)
    {
        readonly ItemGroup<GodStatusList> icons = new(node.Find("Content/IllustrationIconItem"), icon => new GodEquipIconItem(icon));

        public override void Update()
        {
            Node.SetQualityPlate("QualityNode/QualityIcon", Data.Key);
            icons.Show(Data);
        }
    }

    sealed class GodEquipIconItem(Node node) : ItemRender<GodStatusList>(node)
    {
        public override void Update()
        {
            Node.ShowDivine(Data, "QualityBg", "Icon", "TxtBg/Text");
            // Smashed pieces keep their colour. Before the first record StateOf calls each piece
            // undiscovered, so all are grey.
            Node.Grey = GodEquipDao.Instance.StateOf(Data.Info.Id) == GodEquipState.Undiscovered;
        }

        protected override void OnClickButton() => UiManager.Instance.ShowForm(UIFormId.GodEquipInfoForm, Data.Info.Id);
    }
}
