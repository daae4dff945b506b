/*
 * Keeps the numbers and keys that forms read in one place, so that retuning needs no change in the
 * form's logic.
 */
namespace Tavoro.Hotfix;

public static partial class Constant
{
    /// <summary>Tuning numbers and keys of single forms; times are in seconds.</summary>
    public static class UI
    {
        public const int NormalDiamondNum1 = 1;
        public const int NormalDiamondNum2 = 2;
        public const int VideoDiamondMultiple = 5;
        public const int VideoDiamondNum = 20;
        public const float VideoCountDown = 10f;
        /// <summary>
        /// The key equals the identifier, so a rename here also changes the stored name.
        /// </summary>
        public const string UFOSkillEndTime = nameof(UFOSkillEndTime);
        public const string UFOSkill = nameof(UFOSkill);
        public const string IsGuide = nameof(IsGuide);
        public const float SlotsStartTime = 2f;
        public const float SlotsStartIntervalTime = 0.8f;
        public const float SlotsFinishTime = 0.8f;
        public const int SnatchTreasureSpeed = 4;
        /// <summary>
        /// Larger than SnatchTreasureMinSpeed, 0.1 against 0.02; Math.Clamp throws if that order is
        /// reversed.
        /// </summary>
        public const float SnatchTreasureMaxSpeed = 0.1f;
        public const float SnatchTreasureMinSpeed = 0.02f;
        public const int SnatchTreasureRegularlyLaps = 1;
    }
}
