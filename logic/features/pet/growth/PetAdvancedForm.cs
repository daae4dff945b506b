/*
 * Compares the pet on show at its present rank with the row of the next one, and asks the store
 * for the advance on a tap. Draw and AdvPet both read AdvanceInfo anew, so the button acts on
 * whatever pet MainForm shows at that moment. No rank is changed here; the page only passes on the
 * request.
 */
namespace Tavoro.Hotfix;

/// <summary>Takes a pet of a high enough level to its next rank.</summary>
sealed class PetAdvancedForm(Node node, PetForm hub) : PetGrowthPage(node, hub, EnumSystemId.PetAdvanced)
{
    readonly ItemList<UIGoodsData> UnlockCost = new(node.Find("AdvanceNode/CostNode"), cell => new UIGoodsItem(cell));

    /// <summary>The row of the next rank; null at the last.</summary>
    GMPetInfo? AdvanceInfo => MainForm.petData is { } pet
        ? Store.GetPetInfoByID(Store.GetPetRaceInfoByRaceID(pet.mID)!.RankId.ElementAtOrDefault(pet.mRank + 1))
        : null;

    protected override void Init() => Node.OnClick("AdvanceNode/AdvanceButton", AdvPet);

    protected override void ListRaces(List<int> list) => Store.GetCanAdvancedPet(list);

    protected override void Draw(GMPetInfo row, PetItemData? pet)
    {
        var (next, level) = (AdvanceInfo, Store.LevelOf(MainForm.RaceId));
        Node.SetText("PetAdvanceInfo/PetCurInfo", PetTexts.Lines(row, level, isUp: false));
        // A race that the player lacks also gives no next row, so it gets the same display as a
        // pet at its last rank.
        Node.Find("PetAdvanceInfo/PetNextInfo").Active = Node.Find("AdvanceNode").Active = next != null;
        Node.Find("PetAdvanceInfo/MaxDes").Active = Node.Find("MaxIcon").Active = next is null;
        if (next is null) return;

        Node.SetText("PetAdvanceInfo/PetNextInfo", PetTexts.Lines(next, level, isUp: true));
        Node.SetText("AdvanceNode/NeedLevelHint", $"当前进阶所需等级：{next.UnlockLevel}");
        UnlockCost.Show(CostsOf(next.UnlockCost));
    }

    void AdvPet()
    {
        if (AdvanceInfo is not { } next) return;

        // The level comes first, so a pet that is too low gets this hint and its goods are not
        // checked.
        if (Store.LevelOf(MainForm.RaceId) < next.UnlockLevel) UiManager.Instance.ShowTips("当前进阶所需等级未达成");
        else if (CanPay(next.UnlockCost)) Store.PetAdvanced(MainForm.RaceId);
    }
}
