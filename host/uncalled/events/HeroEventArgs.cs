namespace Tavoro;

/// <summary>The kinds of <see cref="HeroEventArgs"/>; the game logic numbers its own differently.</summary>
public enum HeroEventType
{
    Idle = 0, Dead = 1, Start = 2, Attack = 3, Fuhuo = 4, MercenaryUpgrade = 5, FireShadowAttack = 6, FireSSkillAttack = 7,
    FireFlyPigAutoAttack = 8, FireAutoAttack = 9, SkillGuide = 10, SkillAttack = 11, BurningPower = 12, PlayAnimation = 13,
    RefreshHeroAtk = 14, UnitePower = 15, ChangePart = 16, HidePart = 17, ShadowAttack = 18,
}

/// <summary>The host's channel for the hero.</summary>
public sealed class HeroEventArgs(HeroEventType eventType, object? userData = null)
    : HostChannelEventArgs<HeroEventType>(eventType, userData);
