/*
 * Types the hero's events by pairing a channel class with the enum that tells them apart.
 */
namespace Tavoro.Hotfix;

/// <summary>What the hero's units are told.</summary>
public enum HeroEventType
{
    /// <summary>
    /// Numbering is implicit from 0, so inserting or reordering members shifts later values: Attack
    /// is 3, HideHero 17.
    /// </summary>
    Idle,
    Dead,
    Start,
    Attack,
    Fuhuo,
    MercenaryUpgrade,
    FireShadowAttack,
    FireSSkillAttack,
    FireFlyPigAutoAttack,
    FireAutoAttack,
    SkillGuide,
    SkillAttack,
    BurningPower,
    PlayAnimation,
    UnitePower,
    ChangePart,
    HidePart,
    HideHero,
}

/// <summary>The hero's channel.</summary>
public sealed class HeroEventArgs : ChannelEventArgs<HeroEventArgs, HeroEventType>;
