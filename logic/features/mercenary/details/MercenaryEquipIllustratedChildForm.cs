/*
 * Builds the album from two nested item groups: a row for each profession, and in it a head for
 * each mercenary. The Dao supplies the mercenaries already grouped, with the profession as key,
 * and a row passes its group on as the list of heads. A tap on a head travels back through the
 * callback to ShowDetails, which switches the page.
 */
namespace Tavoro.Hotfix;

using Profession = IGrouping<int, GMMercenaryInfo>;

/// <summary>The album: every mercenary by profession, grey until hired. A head leads to the details.</summary>
sealed class MercenaryEquipIllustratedChildForm(Node node) : ChildForm(node, EnumSystemId.MercenaryEquipIllustrated)
{
    /// <summary>
    /// Made in Init, which must have run before OpenForm.
    /// </summary>
    ItemGroup<Profession> professionitems = null!;

    public override void OpenForm()
    {
        base.OpenForm();
        professionitems.Show(MercenaryDao.Instance.DicMercenary);
    }

    protected override void Init() => professionitems =
        new(Node.Find("Profession/Viewport/Content/Item"), row => new MercenaryEquipIllustratedProfessionItem(row, ShowDetails));

    void ShowDetails(GMMercenaryInfo mercenary)
    {
        // Must come before the page opens, since the details page reads the current mercenary
        // while opening.
        MercenaryDao.Instance.CurrMercenary = mercenary.Id;
        parent.OpenFormBySystemId(EnumSystemId.MercenaryInfo);
    }

    sealed class MercenaryEquipIllustratedProfessionItem(Node node, Action<GMMercenaryInfo> choose) : ItemRender<Profession>(node)
    {
        readonly ItemGroup<GMMercenaryInfo> mercenarys =
            new(node.Find("Mercenary/Item"), head => new MercenaryIllustratedMercenaryItem(head)) { callback = choose };

        public override void Update()
        {
            Node.SetImage("Title/Icon", ParamDao.Instance.GetMercenaryIcon(Data.Key));
            Node.SetText("Title/Name", ParamDao.Instance.GetMercenaryName(Data.Key));
            mercenarys.Show(Data);
        }
    }

    sealed class MercenaryIllustratedMercenaryItem(Node node) : ItemRender<GMMercenaryInfo>(node)
    {
        public override void Update()
        {
            // Null for a mercenary without a record. It then gets ring 0, no red dot and, like one
            // that is recorded but locked, a grey head.
            var mercenary = MercenaryDao.Instance.GetMercenary(Data.Id);
            Node.SetImage("Head", Data.Head);
            Node.SetText("Name", Data.Name);
            Node.SetTierRing("Ring", mercenary?.mReincarnation ?? 0);
            UIUtils.SetGray(Node, mercenary is not { mIsUnlock: true });
            Node.SetActive("RedDot", mercenary is { HasUnreadStory: true });
        }
    }
}
