/*
 * Gives one spelling to the text keys of saved data, switches and screen positions, so that the
 * code that writes a value and the code that reads it agree. All but two take their text from
 * nameof, which ties the key to the identifier: renaming the constant changes the key, and a value
 * stored under the old text is not found under the new one.
 */
namespace Tavoro.Hotfix;

public static partial class Constant
{
    /// <summary>Keys of stored data and of positions on the screen.</summary>
    public static class DataKey
    {
        public const string DataVersion = nameof(DataVersion);
        /// <summary>
        /// The text is UsetData, exactly as spelled here; respelling the identifier makes a
        /// different key.
        /// </summary>
        public const string UsetData = nameof(UsetData);
        public const string PetData = nameof(PetData);
        public const string ArticleData = nameof(ArticleData);
        public const string MercenaryData = nameof(MercenaryData);
        public const string MuseumData = nameof(MuseumData);
        public const string GodEquipData = nameof(GodEquipData);
        public const string BattleData = nameof(BattleData);
        public const string LoginData = nameof(LoginData);
        public const string EquipData = nameof(EquipData);
        /// <summary>
        /// A literal, so this constant and OfflineTime can be renamed without touching their keys.
        /// Mind the capital L here, which play.offlineTime does not have.
        /// </summary>
        public const string NeedOffLine = "play.needOffLine";
        public const string OfflineTime = "play.offlineTime";
        public const string SoundSwitch = nameof(SoundSwitch);
        public const string MusicSwitch = nameof(MusicSwitch);
        public const string VibrateSwitch = nameof(VibrateSwitch);
        public const string ScientificNotation = nameof(ScientificNotation);
        public const string BattleFailGiftTimes = nameof(BattleFailGiftTimes);
        public const string RolePos = nameof(RolePos);
        public const string EnemyPos = nameof(EnemyPos);
        public const string PetPos = nameof(PetPos);
        public const string BloodNumPos = nameof(BloodNumPos);
        public const string MoneyEndPos = nameof(MoneyEndPos);
        public const string MercenaryPos = nameof(MercenaryPos);
        public const string HeroShadowPos = nameof(HeroShadowPos);
        public const string ClickGodPos = nameof(ClickGodPos);
        public const string DoubleHitPos = nameof(DoubleHitPos);
        public const string GodPos = nameof(GodPos);
        public const string DropPos = nameof(DropPos);
        public const string AltarPos = nameof(AltarPos);
        public const string UnionOnLineTime = nameof(UnionOnLineTime);
        public const string UnionTaskTimer = nameof(UnionTaskTimer);
        public const string VipCardPos = nameof(VipCardPos);
        public const string CompleteTask = nameof(CompleteTask);
    }
}
