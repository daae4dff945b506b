namespace Tavoro.Hotfix;

/// <summary>The outcome of a command; each command has its own values.</summary>
public sealed record BackIntValue(int mValue = 0, long mUnionId = 0, int mStatus = 0)
{
    /// <summary>Of founding.</summary>
    public const int TooFewDiamonds = 0, Founded = 1, NameTaken = 2;

    /// <summary>Of joining and leaving.</summary>
    public const int Agreed = 0, Outdated = 1;

    /// <summary>Of a donation.</summary>
    public const int Donated = 1, NoDonationLeft = 2, ExperienceCapped = 3;

    /// <summary>Of a challenge.</summary>
    public const int FightBegins = 1;
}
