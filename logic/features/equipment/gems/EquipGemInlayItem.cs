/*
 * Draws one gem level with its count and properties, and turns taps into GemDao requests for the
 * slot in Gems.currSlot. Putting in or taking out ends the choice through Finish, while merging
 * leaves the form open so that the player can go on.
 */
namespace Tavoro.Hotfix;

/// <summary>One level of a part's gem: how many are held, and the buttons that make one, put one in or take it out.</summary>
sealed class EquipGemInlayItem : ItemRender<GMGemInfo>
{
    const int MergeFx = 81, MergeSound = 10019;

    readonly ItemGroup<string> properties;
    readonly Button merge, inlay, demount;

    public EquipGemInlayItem(Node node) : base(node)
    {
        properties = TextLine.Group(node.Find("Pro/Text"));
        merge = node.OnClick("Merge", Merge);
        inlay = node.OnClick("Inlay", () => Finish(() => Gems.ReqGemInlay(Part, Gems.currSlot, Data.Id)));
        demount = node.OnClick("Demount", () => Finish(() => Gems.ReqGemDemount(Part, Gems.currSlot)));
    }

    static GemDao Gems => GemDao.Instance;

    EnumPart Part => (EnumPart)Data.Part;

    public override void Update()
    {
        var (article, held) = (HotfixGameEntry.DataTable.Row<GMArticleInfo>(Data.Id), ArticleDao.Instance.GetArticleCount(Data.Id));
        Node.SetQualityBorder("Border", article.Quality);
        Node.SetImage("Border/Icon", article.Icon);
        Node.SetText("Border/Count", $"{held}");
        Node.SetQualityName("Name", article.Name, article.Quality);
        Node.SetText("Level", $"lv.{Data.Level}");
        properties.Show(GemDao.PropertiesOf(Data).Select(property => TempPropertyDao.Instance.GetProTips(property, isUp: false)));

        // Compared by article id, so exactly one of the inlay and demount buttons shows.
        var isInSlot = Gems.GetSlotGem(Part, Gems.currSlot) == Data.Id;
        merge.Node.Active = Data.Level > 1;
        inlay.Node.Active = !isInSlot;
        demount.Node.Active = isInSlot;
        // Checks the count alone and silently; the level condition is tested, with its tip, when
        // the button is tapped.
        merge.SetDisable(!Gems.GemCanMergeByCount(Part, Data.Level, showTips: false));
        inlay.SetDisable(held < 1);
    }

    static void Finish(Action request)
    {
        request();
        // The choice can be open without the gem form behind it, so that form is shown if absent
        // before this one closes.
        if (!UiManager.Instance.HasForm(UIFormId.EquipGemForm)) UiManager.Instance.ShowForm(UIFormId.EquipGemForm);
        UiManager.Instance.CloseForm(UIFormId.EquipGemInlayForm);
    }

    void Merge()
    {
        // The level is checked first, and a failure there skips the count check, so its tip does
        // not appear as well.
        if (!Gems.GemCanMergeLevel(Part, Data.Level, showTips: true) || !Gems.GemCanMergeByCount(Part, Data.Level, showTips: true)) return;

        FxDao.Instance.Play(Node.Find("Border"), MergeFx);
        SoundExtension.PlaySound(MergeSound);
        Gems.ReqGemMerge(Part, Data.Level);
    }
}
