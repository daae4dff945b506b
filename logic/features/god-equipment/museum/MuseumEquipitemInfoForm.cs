/*
 * Shows whichever piece MuseumDao.CurEquipId names at the moment of opening, so the caller sets
 * that key first; if it names none, the window closes itself.
 */
namespace Tavoro.Hotfix;

/// <summary>The museum's current piece on show, with its name and level.</summary>
public sealed class MuseumEquipitemInfoForm(Node root) : UIBaseForm
{
    readonly Node card = root.Find("Bg/InfoBg/SetListBg");

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("Bg/InfoBg/UIButton");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (MuseumPiece.Current is not { } piece)
        {
            CloseQuietly();
            return;
        }

        card.SetImage("Icon", piece.Gear.EquipInfo.Icon);
        card.SetText("Name", piece.Gear.EquipInfo.Name);
        // The level in the museum's record, not that of Gear, which follows the highest stage.
        card.SetText("Level", $"{piece.Set.mEquipsDatas?.ElementAtOrDefault(piece.Index)?.mLevel ?? 0}");
    }
}
