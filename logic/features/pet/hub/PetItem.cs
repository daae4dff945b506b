/*
 * Draws one owned pet and turns its two tap areas into different requests to the store. Whether it
 * is in battle is read from the store's record at each use, so the badge and the tap follow the
 * latest choice.
 */
namespace Tavoro.Hotfix;

/// <summary>The row of an owned pet: a tap sends it to battle, a tap on its picture tells about it.</summary>
sealed class PetItem : ItemRender<PetItemData>
{
    readonly Node card;

    public PetItem(Node node) : base(node)
    {
        card = node.Find("PetBg");
        card.OnClick("IconImageBg", OnClickIcon);
    }

    static PetDao Store => PetDao.Instance;

    bool IsInBattle => Data.mID == Store.Record.mBattlePetId;

    public override void Update()
    {
        // Both lookups are taken to succeed, so every owned race needs a pet row and a race row.
        var (row, quality) = (Store.GetGMPetInfoByRaceID(Data.mID)!, Store.GetPetRaceInfoByRaceID(Data.mID)!.Quality);
        card.SetActive("BattleImage", IsInBattle);
        card.SetActive("NewImage", Data.mIsNew);
        card.SetQualityName("NameText", row.Name, quality);
        card.SetQualityPlate("QualityImg", quality);
        card.SetQualityBorder("IconImageBg/IconFrame", quality);
        card.SetQualityRing("IconImageBg/Ring", quality);
        card.SetImage("IconImageBg/Icon", row.Icon);
        card.SetText("IconImageBg/LevelText", $"lv.{Data.mLevel}");
        card.SetText("PropertyNode/Text", PetTexts.InBattle(row, Data.mLevel, isUp: false));
    }

    protected override void OnClickButton()
    {
        // A pet that already fights is not sent again.
        if (!IsInBattle) Store.SendChangePet(Data.mID, PetSendData.SendToBattle);
    }

    void OnClickIcon()
    {
        Store.SendChangePet(Data.mID, PetSendData.Look);
        // The row is redrawn straight after the request, before the details open over it.
        Update();
        UiManager.Instance.ShowForm(UIFormId.PetInfoForm, Data.mID);
    }
}
