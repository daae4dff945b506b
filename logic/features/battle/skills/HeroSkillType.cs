namespace Tavoro.Hotfix;

/// <summary>The hero's active skills: each value is the id of a row of the table HeroSkillInfo.</summary>
public enum HeroSkillType
{
    /// <summary>One heavy blow.</summary>
    HeroSkill1 = 20001,

    /// <summary>More and stronger critical hits; at higher levels also the critical mode.</summary>
    HeroSkill2 = 20002,

    /// <summary>Every hit drops gold.</summary>
    HeroSkill3 = 20003,

    /// <summary>Stronger clicks.</summary>
    HeroSkill4 = 20004,

    /// <summary>Stronger mercenaries.</summary>
    HeroSkill5 = 20005,

    /// <summary>The hero's shadow fights too.</summary>
    HeroSkill6 = 20006,
}
