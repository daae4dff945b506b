/*
 * Turns a call for a kind of entity into a class name, an entity group and a load priority, then
 * passes them down one shared path. The method of the kind goes through Show to ShowEntity, which
 * wraps the game logic's record in a pooled host record and hands that to ShowHotfixEntity. There
 * the asset is found by the record's TypeId, so Fill must have set both ids before any of these
 * calls.
 */
namespace Tavoro.Hotfix;

/// <summary>One way to show each kind of entity. Each gives the entity's id, or 0 when nothing is shown.</summary>
public static class ShowEntityExtension
{
    static readonly Placement Heroes = new("Hero", Priority: 0);
    static readonly Placement Altars = new("Mercenary", Priority: 0);
    static readonly Placement Allies = new("Mercenary", Priority: 30);
    static readonly Placement Enemies = new("Enemy", Priority: 30);
    /// <summary>
    /// Shares the group UI with FormPieces and differs from it only in priority, 30 against 50.
    /// </summary>
    static readonly Placement FormEnemies = new("UI", Priority: 30);
    static readonly Placement Drops = new("Drop", Priority: 30);
    static readonly Placement Effects = new("Effect", Priority: 50);
    static readonly Placement FormPieces = new("UI", Priority: 50);

    extension(EntityComponent entities)
    {
        // The class is named by a string that the compiler does not check, so its spelling has to
        // change together with the class.
        public int ShowHero(HotfixEntityData data) => entities.Show("HeroEntiy", data, Heroes);

        public int ShowHeroBody(HotfixEntityData data) => entities.Show("HeroBodyEntiy", data, Heroes);

        public int ShowShadowHeroBody(HotfixEntityData data) => entities.Show("HeroShadowBodyEntiy", data, Heroes);

        public int ShowHeroPart(HotfixEntityData data) => entities.Show("HeroPartEntiy", data, Heroes);

        public int ShowHeroRevive(HotfixEntityData data) => entities.Show("HeroReviveEntiy", data, Heroes);

        public int ShowAltar(HotfixEntityData data) => entities.Show("AltarBaseEntiy", data, Altars);

        public int ShowEnemy(HotfixEntityData data) => entities.Show("EnemyBaseEntiy", data, Enemies);

        public int ShowUIEnemy(HotfixEntityData data) => entities.Show("EnemyUIEntiy", data, FormEnemies);

        public int ShowMercenary(HotfixEntityData data) => entities.Show("MercenaryBaseEntiy", data, Allies);

        public int ShowPet(HotfixEntityData data) => entities.Show("PetBaseEntiy", data, Allies);

        public int ShowHeroShadow(HotfixEntityData data) => entities.Show("HeroShadowEntiy", data, Allies);

        public int ShowClickGod(HotfixEntityData data) => entities.Show("ClickGodEntiy", data, Allies);

        public int ShowBattleDrop(HotfixEntityData data) => entities.Show("DropArticle", data, Drops);

        // Asks for EffectData where the other kinds take any HotfixEntityData, so a plain record
        // is refused at compile time.
        public int ShowEffect(EffectData data) => entities.Show("AttackEffect", data, Effects);

        public int ShowDropGold(HotfixEntityData data) => entities.Show("DropGold", data, FormPieces);

        public int ShowMergeFruit(HotfixEntityData data) => entities.Show("MergeFruitEntity", data, FormPieces);

        /// <summary>Shows a piece of the pin puzzle; without a class name, the piece's row of the script table names the class.</summary>
        public int ShowPullStickEntity(HotfixEntityData data, string? scriptName = null)
        {
            // A name given by the caller skips the script table. Otherwise TypeId serves twice:
            // here for the script row, and later in ShowHotfixEntity for the entity row.
            if (string.IsNullOrEmpty(scriptName))
                scriptName = HotfixGameEntry.DataTable.Find<GMPullStickScriptInfo>(data.TypeId)?.ScriptName;
            if (scriptName != null) return entities.Show(scriptName, data, FormPieces);

            // Returns before a host record is taken from the pool, so nothing has to be given
            // back.
            GMDebug.LogError($"无法在配置表 PullStickScriptInfo 找到Id:{data.TypeId}");
            return 0;
        }

        /// <summary>Shows an entity that is driven by the <see cref="HotfixEntityLogic"/> class of that short name.</summary>
        public int ShowEntity(string hotFixEntityName, HotfixEntityData data, string entityGroup, int priority)
        {
            // The game logic's record goes along inside the host's, while position and rotation
            // are copied at this moment. Set them before the call, since a later change to data
            // does not reach hostData.
            var hostData = ReferencePool.Acquire<Tavoro.HotfixEntityData>().Fill(data.Id, data.TypeId, hotFixEntityName, data);
            hostData.Position = data.Position;
            hostData.Rotation = data.Rotation;
            return entities.ShowHotfixEntity(entityGroup, priority, hostData);
        }

        int Show(string className, HotfixEntityData data, Placement placement) =>
            entities.ShowEntity(className, data, placement.Group, placement.Priority);
    }

    /// <summary>The entity group of a kind, and the priority at which its asset is loaded.</summary>
    readonly record struct Placement(string Group, int Priority);
}
