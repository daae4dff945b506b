/*
 * Shows a store's pieces with one of them chosen, and leaves the store, the cell and the set's
 * summary to the derived pages. The choice lives in the pieces' isSelect flags, so it outlasts a
 * closing of the page until the store makes its pieces anew. Unlock only sends a request; the page
 * changes when the store announces the new level and OnUpgraded redraws it. Forging goes on in a
 * form of its own.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page of one kind of mercenary equipment: its pieces, the chosen one's owner, and the ways to unlock and forge.</summary>
abstract class MercenaryGearPage(Node node, EnumSystemId systemId, UIFormId forgeForm, int helpId) : ChildForm(node, systemId)
{
    /// <summary>
    /// Null until Init has run; Choose needs both this and the list.
    /// </summary>
    MercenaryModel model = null!;
    ItemList<MercenaryGearData> slEquip = null!;

    protected abstract IMercenaryGearDao Store { get; }

    /// <summary>
    /// Falls back to the first piece when none is flagged, and throws if the store is empty.
    /// </summary>
    MercenaryGearData currEquip => Store.Pieces.FirstOrDefault(piece => piece.isSelect) ?? Store.Pieces[0];

    public override void OpenForm()
    {
        base.OpenForm();
        slEquip.Show(Store.Pieces);
        Choose(currEquip);
        ShowSet();
    }

    /// <summary>The item that draws one piece in the list.</summary>
    protected abstract ItemRender<MercenaryGearData> MakeCell(Node cell);

    /// <summary>Writes what all pieces give together.</summary>
    protected abstract void ShowSet();

    protected override void Init()
    {
        model = new(Node.Find("Info/Model"));
        slEquip = new(Node.Find("EquipRoot/EquipList"), MakeCell) { callback = Choose };
        _ = new Help(Node.Find("Multiple/BtnHelp"), helpId);
        Node.OnClick("Multiple/Unlock", Unlock);
        Node.OnClick("Multiple/Forge", Forge);
    }

    protected override void AddEvent()
    {
        // Arms and relics share this event; the key keeps out the other kind's upgrades.
        Events.On<int>(EventId_MercenaryEquip, Store.UpgradeKey, OnUpgraded);
        Events.On(EventId_RefreshDiamond, ShowDiamonds);
    }

    void Choose(MercenaryGearData chosen)
    {
        // Clears every other flag, so just one piece stays chosen. The list is refreshed last
        // because its cells read these flags.
        foreach (var piece in Store.Pieces) piece.isSelect = piece == chosen;
        var owner = HotfixGameEntry.DataTable.Row<GMMercenaryInfo>(chosen.mConfigId);
        model.Show(owner);
        Node.Find<Image>("Info/Profession").ShowProfession(owner);
        ShowPiece(chosen, owner.Name);
        ShowDiamonds();
        slEquip.Refresh();
    }

    void ShowPiece(MercenaryGearData piece, string ownerName)
    {
        var isLocked = piece.Level < 1;
        Node.SetText("Info/Name", isLocked ? MercenaryTexts.Unknown : ownerName);
        Node.SetText("Info/Level", MercenaryTexts.GearLevel(piece.Level));
        // Index 0 is the wearer's own factor for both kinds; a relic's second line is left out
        // here.
        Node.SetText("Info/Pro", isLocked ? "" : piece.Describe(piece.Level, isUp: false)[0]);
        Node.SetActive("Multiple/Unlock", piece == Store.NextToUnlock);
        Node.SetText("Multiple/Unlock/Num", $"{piece.UnlockCost}");
        UIUtils.SetGray(Node.Find("Multiple/Forge"), isLocked);
    }

    void ShowDiamonds() =>
        Node.SetText("Info/Diamond/Text", $"拥有钻石：{new BigNum((float)ArticleDao.Instance.Diamond, 0).Show(isCurrency: true)}");

    void OnUpgraded(int configId)
    {
        // Redraws even when another piece has risen, since NextToUnlock may have moved and with it
        // the unlock button.
        Choose(currEquip);
        ShowSet();
        if (configId == currEquip.mConfigId) FxDao.Instance.PlayUpgrade(model.Node);
    }

    void Unlock()
    {
        // Unlocking is the same request as forging, from level 0 to 1. The store drops it while an
        // earlier one is unanswered.
        if (ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, currEquip.UnlockCost)) Store.ReqUpgrade(currEquip.mConfigId);
    }

    void Forge()
    {
        // The forge lists only unlocked pieces; given the id of a locked one it would open on its
        // first piece instead.
        if (currEquip.Level < 1) return;

        UiManager.Instance.ShowForm(forgeForm, currEquip.mConfigId);
        UiManager.Instance.CloseBehind(UIFormId.MercenaryEquip, forgeForm);
    }
}
