/*
 * Turns battle events into units on the field: ListenToUnits binds the events, and the Create
 * methods take a pooled record, give it a place, fill it and hand it to the entity component.
 * BuildScene calls several of them directly when the scene is first built. An enemy, pet or altar
 * is told to leave before its successor is asked for. Two fields carry state between calls:
 * loadMercenary stops a second unit for the same mercenary, and fieldIsFreeAt holds a new enemy
 * back until a boss has had its exit.
 */
using static Tavoro.Hotfix.Constant.DataKey;

namespace Tavoro.Hotfix;

// Who stands on the field, and where.
public sealed partial class ArcadeGame
{
    const string MercenaryGroup = "Mercenary", CoinGroup = "UI";
    const int HeroRootType = 1001, ReviveType = 1201, ClickGodType = 8105;

    /// <summary>Mercenaries come one by one, so that no single step loads them all.</summary>
    const float MercenaryGapSeconds = 0.1f;

    /// <summary>The mercenaries whose unit has been asked for.</summary>
    readonly HashSet<int> loadMercenary = [];

    /// <summary>The game time until which a boss that falls or triumphs has the field to itself.</summary>
    double fieldIsFreeAt;

    void ListenToUnits()
    {
        events.On(BattleEventType.CreateHeroSuccess, () => GMNotification.Fire(this, LoginEventArgs.Create(LoginEventType.InitGameEnd)));
        events.On<int>(BattleEventType.UpgradeMercenary, CreateMercenary);
        events.On(BattleEventType.ChangeBattlePet, CreatePet);
        events.On<bool>(BattleEventType.CreateAltar, CreateAltar);
        events.On(BattleEventType.FireShadowAttack, CreateHeroShadow);
        events.On(BattleEventType.StopShadowAttack, () => GMNotification.Fire(this, HeroEventArgs.Create(HeroEventType.HideHero, true)));
        events.On(BattleEventType.ClickGod, CreateClickGod);
        events.On(BattleEventType.StopClickGod, () => Entities.HideEntity(ClickGodEntiyData.FixedId));
    }

    static void CreateRole() => Entities.ShowHero(Record<HeroEntiyData>(RolePos).Fill(HeroRootType));

    static void CreateHeroShadow()
    {
        var data = Record<HeroEntiyData>(HeroShadowPos).Fill(HeroRootType);
        // The short Fill leaves this flag alone, and the root reads it when shown, so it is set in
        // between.
        data.IsShadow = true;
        Entities.ShowHero(data);
    }

    static void CreateRevive() => Entities.ShowHeroRevive(Record<HeroEntiyData>(RolePos).Fill(ReviveType));

    static void CreateClickGod() => Entities.ShowClickGod(Record<ClickGodEntiyData>(ClickGodPos).Fill(ClickGodType));

    /// <summary>Replaces the enemy on the field by the one that the rules name now.</summary>
    void CreateEnemy(EnemyEnd end)
    {
        foreach (var entity in Entities.GetEntityGroup(EnemyBaseEntiy.Group).GetAllEntities())
        {
            if (entity is not Tavoro.HotfixEntityLogic { HotfixEntity: EnemyBaseEntiy enemy }) continue;
            // The later time wins: with 12 stored and 10 returned, 12 stays. This has to run
            // before the group is hidden below, while the old enemy is still there to be asked.
            fieldIsFreeAt = Math.Max(fieldIsFreeAt, enemy.LeaveRemains(end));
        }
        Entities.HideEntityGroup(EnemyBaseEntiy.Group);

        var row = Battle.CurrentEnemyInfo;
        var data = ReferencePool.Acquire<EnemyEntiyData>();
        data.SeenFrom = fieldIsFreeAt;
        Entities.ShowEnemy(data.Fill(row.AssetsId, Battle.EnemyHp, (EnemyType)row.EnemyType, row.Id, Field.Place(EnemyPos)));
        foreach (var coming in Battle.LevelEnemies) LoadAhead(coming);
    }

    static void LoadAhead(GMEnemyInfo enemy)
    {
        var picture = HotfixGameEntry.DataTable.Row<GMEntityInfo>(enemy.AssetsId).AssetName;
        if (Sprites.Find(picture) is { } sprite) Stage.Device.Preload(sprite.Page);
    }

    /// <summary>
    /// The wait comes before the first one too, so the third is asked for about 0.3 seconds after
    /// the start. Reverse copies the filtered list at the first step; a mercenary hired after that
    /// is left to UpgradeMercenary.
    /// </summary>
    IEnumerator<Wait> CreateMercenaries()
    {
        // The strongest first: they are the ones who are seen.
        foreach (var mercenary in MercenaryDao.Instance.Mercenaries.Where(each => each.mLevel > 0).Reverse())
        {
            yield return Wait.Seconds(MercenaryGapSeconds);
            CreateMercenary(mercenary.mConfigId);
        }
    }

    void CreateMercenary(int id)
    {
        // The level is tested first, so a mercenary at level 0 isn't marked and can still come
        // later. Further upgrades, or an upgrade that overtakes CreateMercenaries, end here
        // because Add returns false.
        if (MercenaryDao.Instance.GetMercenary(id) is not { mLevel: >= 1 } || !loadMercenary.Add(id)) return;

        var assetsId = HotfixGameEntry.DataTable.Row<GMMercenaryInfo>(id).AssetsId;
        Entities.ShowMercenary(Record<MercenaryEntiyData>($"{MercenaryPos}{assetsId}").Fill(assetsId, id));
    }

    static void CreatePet()
    {
        // Sent before the choice is looked at, so with race 0 the old pet leaves and none follows.
        // FireNow lets it be heard before the new pet is asked for, which must not hear it.
        GMNotification.FireNow(null, PetEventArgs.Create(PetEventType.HidePet));
        var race = PetDao.Instance.Record.mBattlePetId;
        if (race == 0 || PetDao.Instance.GetGMPetInfoByRaceID(race) is not { } row) return;

        var data = Record<PetEntiyData>(PetPos).Fill(row.AssetsId, row.Id, row.AtkSound);
        GameEntry.DataNode.SetData(PetBaseEntiy.SerialIdKey, data.Id);
        Entities.ShowPet(data);
    }

    static void CreateAltar(bool isShow)
    {
        GMNotification.FireNow(null, AltarEventArgs.Create(AltarEventType.HideAltar));

        // One that is still loading hears no event.
        Entities.HideEntity(AltarEntiyData.FixedId);
        if (!isShow) return;

        var totem = UnionDao.Instance.mUnionData.mTotemEntiyId;
        // A totem id of 0 or less falls back to the first altar of the parameters.
        Entities.ShowAltar(Record<AltarEntiyData>(AltarPos).Fill(totem > 0 ? totem : ParamDao.Instance.AltarEntiyIds[0]));
    }

    static T Record<T>(string placeKey) where T : HotfixEntityData, new()
    {
        var data = ReferencePool.Acquire<T>();
        data.SetPosition(Field.Place(placeKey));
        return data;
    }
}
