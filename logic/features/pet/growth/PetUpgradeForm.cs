/*
 * Summons a race that the player lacks, or raises the level of one already owned, through the same
 * button and the same store call. Whether MainForm has a petData decides the price, the button's
 * word and which half of the page is seen.
 */
namespace Tavoro.Hotfix;

/// <summary>Ancient spirits summon one of the great races, and raise it level by level.</summary>
sealed class PetUpgradeForm(Node node, PetForm hub) : PetGrowthPage(node, hub, EnumSystemId.PetUpgrade)
{
    /// <summary>The height of the price below the two columns; below the hint it stands at 0.</summary>
    const float CostBelowColumns = -105;

    readonly UIGoodsItem CostItem = new(node.Find("CostNode/UIGoodsItem"));

    /// <summary>
    /// Read anew at each use, so the price drawn and the one checked on a tap both follow the pet's
    /// present level.
    /// </summary>
    int Price => MainForm.petData is { } pet ? PetRules.UpgradePrice(pet.mLevel) : ParamDao.Instance.GetIntValue(PetRules.SummonPriceParam);

    protected override void Init() => Node.OnClick("UpgradeButton", OnUpgrade);

    protected override void ListRaces(List<int> list)
    {
        var races = HotfixGameEntry.DataTable.All<GMPetRaceInfo>();
        // The caller hands in the same list each time; without clearing it the races would pile
        // up.
        list.Clear();
        list.AddRange(races.Where(race => race.Flag == PetRules.RaisedBySpirits).Select(race => race.Id));
    }

    protected override void Draw(GMPetInfo row, PetItemData? pet)
    {
        var cost = Node.Find("CostNode");
        cost.AnchoredPosition = cost.AnchoredPosition with { Y = pet is null ? 0 : CostBelowColumns };
        CostItem.SetData(CostOf((int)ArticleType.AncientPetSpirit, Price));
        Node.SetText("UpgradeButton/Text", pet is null ? "召唤" : "升级");
        Node.SetActive("Hint", pet is null);
        Node.SetActive("PetUpgradeInfo", pet != null);
        if (pet is null) return;

        Node.SetText("PetUpgradeInfo/PetCurInfo", PetTexts.Lines(row, pet.mLevel, isUp: false));
        // Both columns use the same row, because this page raises the level and not the rank.
        Node.SetText("PetUpgradeInfo/PetNextInfo", PetTexts.Lines(row, pet.mLevel + 1, isUp: true));
    }

    void OnUpgrade()
    {
        if (ArticleDao.Instance.ItemIsEnough(ArticleType.AncientPetSpirit, Price)) Store.PetUpgrade(MainForm.RaceId);
    }
}
