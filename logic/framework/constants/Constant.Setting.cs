/*
 * Supplies the texts under which local settings are stored and found again; changing one leaves
 * values saved under the old text unread.
 */
namespace Tavoro.Hotfix;

public static partial class Constant
{
    /// <summary>Keys of the local settings; {0} stands for the name of a sound group.</summary>
    public static class Setting
    {
        public const string Language = "Setting.Language";
        public const string QualityLevel = "Setting.QualityLevel";
        /// <summary>
        /// A template, not a finished key: string.Format with "Music" gives "Setting.MusicMuted",
        /// the same text as MusicMuted below.
        /// </summary>
        public const string SoundGroupMuted = "Setting.{0}Muted";
        public const string SoundGroupVolume = "Setting.{0}Volume";
        public const string MusicMuted = "Setting.MusicMuted";
        public const string MusicVolume = "Setting.MusicVolume";
        public const string SoundMuted = "Setting.SoundMuted";
        public const string SoundVolume = "Setting.SoundVolume";
        public const string UISoundMuted = "Setting.UISoundMuted";
        public const string UISoundVolume = "Setting.UISoundVolume";
        public const string Vibrate = "Setting.Vibrate";
        public const string SwitchAnimation = "Setting.SwitchAnimation";
        public const string BossComing = "Setting.BossComing";
        public const string HurtValue = "Setting.HurtValue";
        public const string GoldValue = "Setting.GoldValue";
        /// <summary>
        /// Has no "Setting." prefix: nameof yields just "IsIphoneX", so a search by prefix misses
        /// it.
        /// </summary>
        public const string IsIphoneX = nameof(IsIphoneX);
    }
}
