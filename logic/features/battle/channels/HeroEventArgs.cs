namespace Tavoro.Hotfix;

/// <summary>What the hero's units are told. A member without a summary only keeps its number: nobody sends it.</summary>
public enum HeroEventType
{
    Idle = 0,
    Dead = 1,
    Start = 2,

    /// <summary>The player has tapped the field.</summary>
    Attack = 3,
    Fuhuo = 4,
    MercenaryUpgrade = 5,
    FireShadowAttack = 6,

    /// <summary>Carries whether a super skill's automatic attack is on.</summary>
    FireSSkillAttack = 7,

    /// <summary>Carries whether the flying pig's automatic attack is on.</summary>
    FireFlyPigAutoAttack = 8,

    /// <summary>Carries whether automatic clicking is on.</summary>
    FireAutoAttack = 9,

    /// <summary>The tutorial has come to the skills.</summary>
    SkillGuide = 10,

    /// <summary>The hero strikes with the first active skill.</summary>
    SkillAttack = 11,

    /// <summary>Carries whether burning power is on.</summary>
    BurningPower = 12,

    /// <summary>Carries the <see cref="AnimationData"/> that a body has begun, for its parts to follow.</summary>
    PlayAnimation = 13,

    /// <summary>Carries the seconds for which unite power lasts, as a float.</summary>
    UnitePower = 14,

    /// <summary>Carries the <see cref="RoleAniPartData"/> that the hero wears now.</summary>
    ChangePart = 15,

    /// <summary>Carries the <see cref="HidePartData"/> of a part that has been replaced.</summary>
    HidePart = 16,

    /// <summary>Hides hero and shadow; with true only the shadow, with false only the hero.</summary>
    HideHero = 17,
}

/// <summary>The hero's channel.</summary>
public sealed class HeroEventArgs : ChannelEventArgs<HeroEventArgs, HeroEventType>;
