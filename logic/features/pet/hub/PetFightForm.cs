/*
 * Draws the owned pets and the egg corner from the store's record, and sends taps on to the
 * hatching form or the advert. RefreshUI redraws everything, while a timer renews only the hint
 * about the next egg. A change of battle pet also turns the panel above to the new one.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The owned pets, of which one is chosen for the battle, and the eggs.</summary>
sealed class PetFightForm(Node node, PetForm hub) : PetPage(node, hub, EnumSystemId.PetFight)
{
    const int AdPlace = 1004;
    const float HintSeconds = 1;

    readonly ItemList<PetItemData> pets = new(node.Find("Scroll View"), row => new PetItem(row));
    readonly Button advert = node.Find<Button>("HatchNode/ButtonAd");
    /// <summary>
    /// The text starts out as a format string. It is kept here before ShowEggHint first writes over
    /// the node, for afterwards the placeholder is gone.
    /// </summary>
    readonly string nextEggTimeTip = node.Find<Text>("HatchNode/LeftTimeHint").Value;

    public override void RefreshUI()
    {
        var record = Store.Record;
        pets.Show(record.mPetItemDataList);
        Node.SetActive("Empty", pets.Entries.Count == 0);
        Node.SetText("HatchNode/EggNumText", $"{record.mEggNum}");
        Node.Find<Button>("HatchNode/Button").SetDisable(record.mEggNum == 0);
        advert.SetDisable(record.mPetAd == 0);
        ShowEggHint();
    }

    protected override int RaceOnOpening() => Store.Record.mBattlePetId;

    protected override void Init()
    {
        Node.OnClick("HatchNode/Button", OnHatch);
        Node.OnClick("HatchNode/ButtonAd", AdGetPet);
    }

    protected override void AddEvent()
    {
        Events.On(EventId_ChangePet, ChangeBattlePet, FollowBattlePet);
        Events.On<int>(EventId_Article, ArticleEditor, OnArticleChanged);
        Timers.Every(Scope, HintSeconds, ShowEggHint);
        RestlessEggs.Stir(MainForm.Node);
    }

    static void OnHatch()
    {
        if (Store.Record.mEggNum > 0) UiManager.Instance.ShowForm(UIFormId.PetHatchForm);
    }

    static void OnArticleChanged(int id)
    {
        // Only a change in the number of eggs asks for the pet data again; other articles do not
        // matter here.
        if (id == (int)ArticleType.PegEgg) Store.GetAllPetData();
    }

    void AdGetPet() => AdDao.Instance.ShowAd(AdPlace, () =>
    {
        Store.AddPet(PetSendData.ForAdvert);

        // Until the new record says how many are left: nobody is to watch one that brings nothing.
        advert.Disable();
    });

    void FollowBattlePet()
    {
        // The panel belongs to the form, so it has to be turned separately from the redrawing of
        // this page.
        MainForm.SetPetData(Store.Record.mBattlePetId);
        RefreshUI();
    }

    void ShowEggHint() =>
        Node.SetText("HatchNode/LeftTimeHint", string.Format(nextEggTimeTip, $"{Store.NextEggTime()}".WrapColor(PetTexts.Highlight)));
}
