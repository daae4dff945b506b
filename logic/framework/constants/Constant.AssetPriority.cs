/*
 * Ranks the kinds of asset on five levels, 100, 50, 30, 20 and 0; kinds with the same number have
 * no order among themselves.
 */
namespace Tavoro.Hotfix;

public static partial class Constant
{
    /// <summary>Load priorities by kind of asset; the higher loads first.</summary>
    public static class AssetPriority
    {
        public const int ConfigAsset = 100;
        public const int DataTableAsset = 100;
        public const int DictionaryAsset = 100;
        public const int FontAsset = 50;
        public const int MaterialAsset = 100;
        public const int MusicAsset = 20;
        public const int SceneAsset = 0;
        public const int SoundAsset = 30;
        public const int UIFormAsset = 50;
        public const int UISoundAsset = 30;
        /// <summary>
        /// Shares the last place with SceneAsset, while enemies at 30 go ahead of heroes.
        /// </summary>
        public const int HeroAsset = 0;
        public const int EnemyAsset = 30;
    }
}
