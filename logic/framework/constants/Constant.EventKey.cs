/*
 * Names the values inside an action event, so that sender and handler share one spelling;
 * TriggerInfo starts with a capital, the other keys with a small letter.
 */
namespace Tavoro.Hotfix;

public static partial class Constant
{
    /// <summary>Keys of the values that an action event carries.</summary>
    public static class EventKey
    {
        public const string TriggerInfo = nameof(TriggerInfo);
        public const string Position = "position";
        public const string IsHero = "isHero";
        public const string TargetId = "targetId";
        public const string TargetSkill = "targetSkill";
        public const string EffectId = "effectId";
    }
}
