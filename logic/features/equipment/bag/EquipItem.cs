/*
 * Draws one piece of the bag on top of what GearRow shows, and sends its wear and lock requests.
 * Ticks live in EquipDao.SelectData, shared with EquipForm, whose isSelling decides whether the
 * tick box is offered.
 */
namespace Tavoro.Hotfix;

/// <summary>A row of the gear panel: the piece can be put on, locked, or ticked for sale.</summary>
sealed class EquipItem : GearRow
{
    const float OpenLockAlpha = 0.45f;

    readonly EquipForm form;
    readonly Button wear;

    public EquipItem(Node node, EquipForm form) : base(node, EnumEquipInfoButtonStatus.EquipSell)
    {
        this.form = form;
        wear = node.OnClick("Equip", () => Gear.ReqEquip(Data.mSId));
        node.OnClick("Lock", OnClickLock);
        node.OnClick("Select", OnClickSelect);
    }

    static EquipDao Gear => EquipDao.Instance;

    /// <summary>
    /// A worn piece shows its value with strengthening included; others show the plain one.
    /// </summary>
    protected override string ProTips =>
        Gear.IsWorn(Data) ? TempPropertyDao.Instance.GetProTips(Data.BasicsProId, Gear.GetWornProValue(Data), isUp: false) : base.ProTips;

    public override void Update()
    {
        base.Update();
        Node.Find("Gear/Tag").ShowTag(Data);
        Node.SetActive("Pro/Gain", Gear.CompareWithWorn(Data) > 0);
        Node.SetActive("Pro/Loss", Gear.CompareWithWorn(Data) < 0);
        Node.SetActive("New", Data.IsNew);
        // Cleared once drawn, so the mark is gone at the next Update of this piece.
        Data.IsNew = false;

        var isWorn = Gear.IsWorn(Data);
        Node.SetActive("Worn", isWorn);
        // In sell mode only a worn piece keeps this button, disabled, as a label.
        wear.Node.Active = isWorn || !form.isSelling;
        wear.SetDisable(isWorn);
        wear.Node.SetText("Text", isWorn ? "已装备" : "装备");
        UpdateEquipLock();
    }

    void UpdateEquipLock()
    {
        Node.SetImage("Lock/Icon", Data.mIsLock ? "Common_Other/common_icon_lock1" : "Common_Other/common_icon_lock2");
        Node.Find("Lock/Icon").Alpha = Data.mIsLock ? 1 : OpenLockAlpha;
        Node.SetActive("Select", form.isSelling && Gear.Record.IsSpare(Data));
        Node.SetActive("Select/Tick", Gear.SelectData.Contains(Data.mSId));
    }

    void OnClickLock()
    {
        Data.mIsLock = !Data.mIsLock;
        Gear.ReqEquipLock(Data.mSId, Data.mIsLock);
        // Either change of the lock drops the tick, so a piece locked here does not stay selected
        // for sale.
        Gear.SelectData.Remove(Data.mSId);
        UpdateEquipLock();
    }

    void OnClickSelect()
    {
        // Remove returns true for a ticked piece, which ends the tap there; otherwise the piece is
        // added only if spare.
        if (!Gear.SelectData.Remove(Data.mSId) && Gear.Record.IsSpare(Data)) Gear.SelectData.Add(Data.mSId);
        UpdateEquipLock();
    }
}
