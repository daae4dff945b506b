namespace Tavoro.Hotfix;

/// <summary>A request about a divine piece. Of an upgrade the server reads only <paramref name="mLevel"/>, the levels to add.</summary>
public readonly record struct GodEquipSendData(int mId, int mType = 0, string? mLevelString = null, double mLevel = 0, double mCost = 0);

/// <summary>The answer to a dig: the piece that was found, unless <paramref name="mValue"/> is <see cref="Failed"/>.</summary>
public sealed record RebackSmash(int mValue, int mId)
{
    public const int Failed = -1;
}

/// <summary>The answer to an upgrade: the piece, and its new level.</summary>
public sealed record RebackUpgrade(GodEquipItemData? mGodEquipItemData, string? mLevelString);

/// <summary>The relic stone that smashing a piece yields; "0" where it was not smashed.</summary>
/// <param name="mId">The piece; 0 from a server that doesn't say.</param>
public sealed record BackStringValue(string? mValueString, int mId = 0)
{
    public const string Refused = "0";
}
