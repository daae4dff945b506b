/*
 * Supplies the relics' side of the gear page: its store, its cell and the one line for the set,
 * which the base page has rewritten after each announced upgrade.
 */
namespace Tavoro.Hotfix;

/// <summary>The page of the mercenaries' relics.</summary>
sealed class MercenaryEquipGodEquipChildForm(Node node)
    : MercenaryGearPage(node, EnumSystemId.MercenaryEquipGodEquip, UIFormId.MercenaryEquipGodEquipForgeForm, helpId: 17)
{
    protected override IMercenaryGearDao Store => MercenaryGodEquipDao.Instance;

    protected override ItemRender<MercenaryGearData> MakeCell(Node cell) => new MercenaryEquipGodEquipItem(cell);

    /// <summary>
    /// The factor is a product over all relics, where a locked one counts as 1. Levels 1 and 2 give
    /// 2.5 × 5 = 12.5 and 6.25 × 5 = 31.25, together 390.625.
    /// </summary>
    protected override void ShowSet() => Node.SetText(
        "Multiple/Pro", MercenaryTexts.Property(EnumPropertyType.MercenaryEquipMultiple, MercenaryGodEquipDao.Instance.AllMultiple));

    sealed class MercenaryEquipGodEquipItem(Node node) : ItemRender<MercenaryGearData>(node)
    {
        public override void Update()
        {
            Node.SetImage("Equip/Icon", Data.Icon);
            // The cast holds because Store is the relics' own, whose pieces are all of this type.
            Node.SetText("Name", ((MercenaryGodEquipData)Data).Info.Name);
            Node.SetText("Equip/Level", MercenaryTexts.GearLevel(Data.Level));
            Node.Find("Equip/Mask").Active = Node.Find("Cost").Active = Data.Level < 1;
            Node.SetText("Cost/Num", $"{Data.UnlockCost}");
            Node.SetActive("Select", Data.isSelect);
            // Describe gives the wearer's own factor first, then the one for all mercenaries; Zip
            // stops at the shorter side.
            var lines = Node.Find("ProRoot").Children.Zip(Data.Describe(Data.Level, isUp: false));
            foreach (var (label, line) in lines) label.SetText("", line);
        }
    }
}
