/*
 * Draws one tree node from its record and table row, and opens the unlock form for it on a click.
 * A null node hides the item.
 */
namespace Tavoro.Hotfix;

/// <summary>A node on the tree. It glows while its next step is allowed.</summary>
sealed class SkyTreeItem(Node node) : ItemRender<SkyTreeNode?>(node)
{
    const int GlowEffect = 253;
    const string PlainColor = "FFFAFD", LockedColor = "4F8FBD";

    FxItem? mEffectTip;

    public override void Update()
    {
        Node.Active = Data != null;
        if (Data is not var (record, row)) return;

        Node.SetImage("Image_Icon", row.Icon);
        // Only an unlocked branch that is not the chosen one turns grey; its level tip is hidden
        // below as well.
        Node.Grey = record is { mUnlock: true, mSelect: false } && !Data.IsLevelled;
        Node.SetActive("Image_Mask", !record.mUnlock);
        Node.SetActive("Image_Tip", !record.mUnlock || Data.IsLevelled);
        Node.SetText("Image_Tip/Text_Tip", record switch
        {
            { mUnlock: true } => $"Lv.{record.mGrade}".WrapColor(PlainColor),
            { mUpgrade: true } => "可解锁".WrapColor(PlainColor),
            _ => "未解锁".WrapColor(LockedColor),
        });
        Glow(Data.State is SkyTreeNodeState.Unlockable or SkyTreeNodeState.Upgradable);
    }

    protected override void OnClickButton() => UiManager.Instance.ShowForm(UIFormId.SkyTreeUnLockForm, Data!.Row.Id);

    void Glow(bool isOn)
    {
        // Refresh runs often, so an effect that already matches is left alone. It is played
        // without auto-recycling and has to be unspawned here.
        if (isOn == (mEffectTip != null)) return;

        mEffectTip?.Unspawn();
        mEffectTip = isOn ? FxDao.Instance.Play(Node.Find("Glow"), GlowEffect, order: 0, autoRecycle: false) : null;
    }
}
