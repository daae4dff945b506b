/*
 * Lets the player pick a piece, one tab for each part, and hands it over through
 * EquipUpgradeDao.SelectSId. The worn row and the list share Choose, which has to store the id
 * before it pushes EquipUpgradeSelectUpdate, because the upgrade page reads the id when it
 * redraws. The part of the last choice decides which tab is opened next time.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The choice of the piece to upgrade: for each part the worn one, and below it the others.</summary>
public sealed class EquipUpgradeSelectForm : UIBaseForm
{
    const EnumSystemId FirstTab = EnumSystemId.EquipUpgradeSelect1;

    readonly Nav nav;
    readonly EquipUpgradeSelectItem worn;
    readonly ItemList<GMEquipData.EquipData> others;

    EnumPart lastChoice = EnumPart.Weapon;

    public EquipUpgradeSelectForm(Node node)
    {
        nav = new(node.Find("CommonBg/Bg/TopNav"));
        nav.SetData(ShowTab, EquipDao.Instance.Parts.Select(part => new NavData(TabOf(part))));
        worn = new(node.Find("Main/Worn/EquipUpgradePartItem")) { callback = Choose };
        others = new(node.Find("Main/List/Scroll View"), row => new EquipUpgradeSelectItem(row)) { callback = Choose };
    }

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        nav.OnClick(TabOf(lastChoice));
    }

    /// <summary>
    /// Tabs and parts are matched by their distance from the first, so both enums must keep the
    /// parts in the same order: Weapon is EquipUpgradeSelect1, and the part one above it the tab
    /// one above that. ShowTab reverses this.
    /// </summary>
    static EnumSystemId TabOf(EnumPart part) => FirstTab + (part - EnumPart.Weapon);

    void ShowTab(EnumSystemId tab)
    {
        var part = EnumPart.Weapon + (tab - FirstTab);
        var piece = EquipDao.Instance.GetEquipByPart(part);
        worn.Node.Active = piece != null;
        Node.SetActive("Main/Worn/Empty", piece is null);
        // An empty part only hides the row, which keeps its former piece.
        if (piece != null) worn.SetData(piece);

        others.ShowFromTop(EquipUpgradeDao.Instance.GetEquipByPart(part));
        Node.SetActive("Main/List/Empty", others.Entries.Count == 0);
    }

    void Choose(GMEquipData.EquipData piece)
    {
        EquipUpgradeDao.Instance.SelectSId = piece.mSId;
        lastChoice = piece.Part;
        GMNotification.Push(this, EventId_EquipUpgrade, EquipUpgradeSelectUpdate);
        CloseQuietly();
    }
}
