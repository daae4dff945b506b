/*
 * Supplies the arms' side of the gear page: the store to read, the cell for one piece and the
 * summary of the whole set. The base page calls ShowSet on opening and after each announced
 * upgrade, so both the factors and the progress are read afresh from the store.
 */
using static Tavoro.Hotfix.EnumPropertyType;

namespace Tavoro.Hotfix;

/// <summary>The page of the mercenaries' arms, with the way to the set's next level.</summary>
sealed class MercenaryEquipEquipChildForm(Node node)
    : MercenaryGearPage(node, EnumSystemId.MercenaryEquipEquip, UIFormId.MercenaryEquipForge, helpId: 16)
{
    protected override IMercenaryGearDao Store => Arms;

    static MercenaryEquipDao Arms => MercenaryEquipDao.Instance;

    protected override ItemRender<MercenaryGearData> MakeCell(Node cell) => new MercenaryEquipItem(cell);

    protected override void ShowSet()
    {
        var (set, ready, all) = (Node.Find("Multiple"), Arms.NextEquipCount, Arms.Pieces.Count);
        set.SetText("NowTitle", $"全套：{Arms.EquipMin}");
        set.SetText("NowPro", MercenaryTexts.Property(MercenaryEquipMultiple, Arms.AllMultiple));
        set.SetText("NextPro", MercenaryTexts.Property(MercenaryEquipMultiple, Arms.NextAllMultiple));
        // The cast comes before the division, so 3 of 12 gives 0.25 and not 0. The base page
        // chooses a piece before this runs, so the set has at least one.
        set.Find<Slider>("Sum").Value = (float)ready / all;
        set.SetText("Sum/Text", $"{ready}/{all}");
    }

    /// <summary>Of the locked pieces, only the next in turn shows its price.</summary>
    sealed class MercenaryEquipItem(Node node) : ItemRender<MercenaryGearData>(node)
    {
        public override void Update()
        {
            Node.SetImage("Icon", Data.Icon);
            Node.SetText("Level", MercenaryTexts.GearLevel(Data.Level));
            Node.SetActive("Mask", Data.Level < 1);
            // Compares references. Once nothing is locked NextToUnlock is null and matches no
            // piece.
            Node.SetActive("Mask/Bg", Data == Arms.NextToUnlock);
            Node.SetText("Mask/Bg/Cost", $"{Data.UnlockCost}");
            Node.SetActive("Select", Data.isSelect);
        }
    }
}
