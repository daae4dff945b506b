/*
 * Opens the mercenary and mining battle forms on a player whose mercenaries have been put into a
 * fitting state. Each sample passes ShowMercenaryForm a preparation that runs on the server. The
 * resulting section is then loaded into the client's store, the mercenary is selected, and only
 * then does the form open.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

sealed partial class FormSamples
{
    const int Gathering = 1, Awakened = 2;

    public void MercenaryEquipForge() => ShowMercenaryForm(UIFormId.MercenaryEquipForge, Gathering, player =>
        MercenaryGear.SetArms(player, Gathering, level: 5));

    public void MercenaryEquipGodEquipForgeForm() => ShowMercenaryForm(UIFormId.MercenaryEquipGodEquipForgeForm, Gathering, player =>
        MercenaryGear.Relics(player).TryAdd(player.Tables.All<GMMercenaryGodEquipInfo>()[0].ConfigId, 1));

    public void MercenaryThreeForm() => ShowMercenaryForm(UIFormId.MercenaryThreeForm, Gathering, player =>
    {
        // One tier below the third at top level, which is where StartDueWaits is to find it.
        Mercenaries.Place(player, Gathering, MercenaryRules.ThirdTier - 1, MercenaryRules.TopLevel);
        var ofNextGroup = player.Tables.All<GMMercenaryInfo>().First(row => row.ThreeGroup > 1).Id;
        // The first mercenary of a later group is raised as well, but only if the player has it; a
        // missing one is not created.
        Mercenaries.Find(player, ofNextGroup)?.StandAt(MercenaryRules.ThirdTier - 1, MercenaryRules.TopLevel);
        Awakenings.StartDueWaits(player);
    });

    public void MercenaryThreeSkillResetForm() => ShowMercenaryForm(UIFormId.MercenaryThreeSkillResetForm, Awakened, player =>
    {
        var mercenary = Mercenaries.Place(player, Awakened, MercenaryRules.ThirdTier, level: 1);
        mercenary.mThreeSkillId = 1;
        mercenary.mThreeSkillLevel = 5;
        Inventory.Give(player, ArticleType.MercenaryCommonChip, 40);
    });

    public void MiningBattleSelect() => ShowMercenaryForm(UIFormId.MiningBattleSelect, Gathering, player =>
    {
        // A mercenary that is already there keeps its tier and level.
        if (Mercenaries.Find(player, Awakened) is null) Mercenaries.Place(player, Awakened, tier: 0, level: 40);
    });

    // The server pushes no mercenaries, so the store is handed them as at a login.
    void ShowMercenaryForm(UIFormId form, int mercenary, Action<Player> prepare)
    {
        MercenaryData? section = null;
        game.OnServer(player =>
        {
            prepare(player);
            // Taken after the preparation, so that the store receives the state it has produced.
            section = Mercenaries.Section(player);
        });
        MercenaryDao.Instance.InitData(section);
        MercenaryDao.Instance.CurrMercenary = mercenary;
        UI.ShowForm(form);
    }
}
