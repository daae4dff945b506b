/*
 * Reads the smashed pieces afresh from GodEquipDao on opening and again whenever
 * EventId_SetGodRandomData arrives, so the list itself keeps no record of what changed.
 */
namespace Tavoro.Hotfix;

/// <summary>The furnace, where a smashed piece is cast again for the price of a dig.</summary>
public sealed class GodEquipRecoveryForm(Node root) : UIBaseForm
{
    readonly ItemList<GodStatusList> BackList = new(root.Find("Node/Scroll View"), row => new BackFurnaceItem(row));

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(Constant.Notification.EventId_SetGodRandomData, InitBackItem);
        InitBackItem();
    }

    void InitBackItem()
    {
        BackList.Show(GodEquipDao.Instance.PiecesThatAre(GodEquipState.Smashed));
        // Read after Show, so the count is that of the new list; Bg appears only when nothing is
        // smashed.
        Node.SetActive("Bg", BackList.Entries.Count == 0);
    }
}
