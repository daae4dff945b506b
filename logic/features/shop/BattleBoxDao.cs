namespace Tavoro.Hotfix;

/// <summary>The boxes that bosses leave behind.</summary>
public sealed class BattleBoxDao : SectionDao<BattleBoxDao, BattleBoxData>
{
    /// <summary>The slots that hold a box; none are dropped yet.</summary>
    public int BoxNum() => 0;
}

/// <summary>The section of the login snapshot that <see cref="BattleBoxDao"/> keeps.</summary>
public sealed class BattleBoxData;
