/*
 * Opens the gear, gem, divine piece and museum forms with something to show. Where a form takes
 * its subject from a store instead of an argument, the store is set first. What the player owns is
 * preferred, and the sample ids serve when there is nothing.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

sealed partial class FormSamples
{
    const int SampleGear = 20114, SampleDivinePiece = 30001;
    const string SampleExhibit = "1|2";

    public void EquipGemForm() => ShowWhileWearing(UIFormId.EquipGemForm);

    public void EquipStrengthenForm() => ShowWhileWearing(UIFormId.EquipStrengthenForm);

    public void EquipGemInlayForm()
    {
        // The form is passed no part, so the choice has to be in the store before it opens.
        GemDao.Instance.currPart = EnumPart.Weapon;
        UI.ShowForm(UIFormId.EquipGemInlayForm);
    }

    public void EquipInfoForm()
    {
        var piece = EquipDao.Instance.GetEquipByPart(EnumPart.Weapon) ?? new() { mConfigId = SampleGear, mQuality = 4 };
        UI.ShowForm(UIFormId.EquipInfoForm, new EquipInfoParam(piece, EnumEquipInfoButtonStatus.EquipSell));
    }

    public void GodEquipInfoForm()
    {
        var owned = GodEquipDao.Instance.PiecesThatAre(GodEquipState.Owned).FirstOrDefault();
        UI.ShowForm(UIFormId.GodEquipInfoForm, owned?.Info.Id ?? SampleDivinePiece);
    }

    /// <summary>
    /// The full name is needed because the simple name means this method inside the class.
    /// </summary>
    public void GodEquipGetFrom() => Tavoro.Hotfix.GodEquipGetFrom.Show(new("天翼审判剑", "Icon/god-02", 5), () => { });

    public void MuseumEquipInfoForm() => UI.ShowForm(UIFormId.MuseumEquipInfoForm, SampleExhibit);

    public void MuseumEquipitemInfoForm()
    {
        MuseumDao.Instance.CurEquipId = SampleExhibit;
        UI.ShowForm(UIFormId.MuseumEquipitemInfoForm);
    }

    /// <summary>
    /// Makes sure that some gear is worn before the form opens. A player with none gets a level 1
    /// piece in the weapon slot; one who wears anything is left unchanged.
    /// </summary>
    void ShowWhileWearing(UIFormId form)
    {
        if (!EquipDao.Instance.HasEquipOfPart())
        {
            Game.OnServer(player =>
            {
                var piece = Gear.Add(player, GearRolls.Roll(player.World, player.Tables.Row<GMEquipInfo>(SampleGear), level: 1));
                Gear.Part(player, (int)EnumPart.Weapon).mSId = piece.mSId;
                // The slot was set directly on the server, so the client is told of it by this
                // push.
                player.Push(Constant.SocketKey.Command_Equip, new NetIntValue(piece.mSId));
            });
            Game.Settle();
        }
        UI.ShowForm(form);
    }
}
