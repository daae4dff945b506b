namespace Tavoro.Hotfix;

/// <summary>The answer to the use of a super skill.</summary>
public sealed class HeroUseSSkillRec : NetValue
{
    public int mId;

    /// <summary>When it started, in milliseconds since 1970; or <see cref="NetValue.Refused"/>.</summary>
    public long mValue;
}
