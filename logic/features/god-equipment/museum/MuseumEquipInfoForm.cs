/*
 * Turns the text it is opened with into a piece, shows that piece as gear and decides whether it
 * may be forged. OnOpen also writes the piece to MuseumDao.CurEquipId, and Forge reads it back
 * from there at the tap, so that key has to be set before the button is used.
 */
namespace Tavoro.Hotfix;

/// <summary>A piece of the museum as gear, with the button that buys a copy. Its data names the piece, such as 3|0.</summary>
public sealed class MuseumEquipInfoForm(Node root) : UIBaseForm
{
    readonly Node info = root.Find("Bg/InfoBg");

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
        info.OnClick("BuildBtn", Forge);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // Null comes from a missing text, a part that is no number, a place outside 0 to 4 or an
        // unknown set.
        if (MuseumPiece.Named(Link.DataOf<string>(userData)) is not { Set: var set, Gear: var gear } piece)
        {
            CloseQuietly();
            return;
        }

        MuseumDao.Instance.CurEquipId = $"{set.mId}|{piece.Index}";
        var line = TempPropertyDao.Instance.GetProTips(gear.BasicsProId, Math.Floor(gear.BasicsProValue), isUp: false);
        info.Find("SetListBg").ShowGear(gear, "IconBg", "IconBg/Icon");
        info.SetText("AttributesBottomBg/Text", line);
        info.SetText("BuildBtn/Num", $"{set.Info.Cost}");

        var isGift = set.Info.OrderId == MuseumRules.GiftGroup;
        // Button and lock are exact opposites; a complete gift set still shows the lock.
        info.SetActive("BuildBtn", set.IsComplete && !isGift);
        info.SetActive("Locked", !set.IsComplete || isGift);
        info.SetText("Locked/Text", isGift ? "赠礼藏品不能打造" : "集齐整套藏品以后，才能打造");
    }

    static void Forge()
    {
        if (MuseumPiece.Current is { } piece) MuseumDao.Instance.Forge(piece.Set.mId, piece.Index);
        else UiManager.Instance.ShowTips("没有指定装备");
    }
}
