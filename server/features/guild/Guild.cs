namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>A guild of one area. It always has exactly one president.</summary>
[Saved("guild")]
sealed class Guild
{
    public long Id;
    public int AreaId;
    public string Name = "", Declaration = "", Announcement = "";

    /// <summary>A row of the table UnionTotemIconInfo.</summary>
    public int Totem;

    /// <summary>Whether newcomers have to apply.</summary>
    public bool IsRestricted;

    /// <summary>Whether a person has founded it; such a guild ends when the last person leaves.</summary>
    public bool IsFounded;

    public int Level = 1;

    /// <summary>Gathered towards the next level.</summary>
    public int Experience;

    /// <summary>Persons and residents, in the order in which they came.</summary>
    public List<GuildMember> Members = [];

    /// <summary>Role ids, oldest first.</summary>
    public List<long> Applicants = [];

    public GuildDay Today = new();

    /// <summary>When a resident next says something.</summary>
    public long NextSmallTalk;

    public GuildMember President => Members.First(member => member.Position == UnionPosition.President);

    public int JoinMode => IsRestricted ? UnionData.Restricted : UnionData.Free;

    public GuildMember? Member(long roleId) => Members.Find(member => member.RoleId == roleId);

    public bool HasRoom(TableSet tables) => Members.Count < tables.MostMembers(Level);
}

/// <summary>A role's place in a guild.</summary>
sealed class GuildMember
{
    public long RoleId;
    public UnionPosition Position;

    /// <summary>The contribution earned in this guild, and what of it has been spent in the shop.</summary>
    public int Earned, Spent;
}

/// <summary>What a guild begins anew each day.</summary>
sealed class GuildDay
{
    public int Experience;
    public int Activity;
    public long BossDamage;

    /// <summary>0 for none.</summary>
    public int SpecialBossId;

    /// <summary>How many residents have asked to join.</summary>
    public int Newcomers;
}
