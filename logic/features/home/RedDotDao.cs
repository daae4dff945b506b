namespace Tavoro.Hotfix;

/// <summary>The red dots that point to something worth a tap.</summary>
public sealed class RedDotDao : SectionDao<RedDotDao, RedDotData>
{
    /// <summary>The count on a red dot; nothing sets one yet.</summary>
    public int GetRedPointData(int id) => 0;
}

/// <summary>The section of the login snapshot that <see cref="RedDotDao"/> keeps.</summary>
public sealed class RedDotData;
