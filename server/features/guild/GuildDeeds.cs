namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>What a person has done today, in whichever guild: changing guilds renews nothing.</summary>
[Saved("guild-deeds")]
sealed class GuildDeeds
{
    /// <summary>The guilds that it has left or was expelled from.</summary>
    public List<long> Left = [];

    public bool HasShownUp;
    public int Activity;
    public Dictionary<DonationKind, int> Donations = [];

    /// <summary>By the kind of boss.</summary>
    public Dictionary<int, int> Challenges = [];

    /// <summary>By the id of the task.</summary>
    public Dictionary<int, long> TaskProgress = [];

    public HashSet<int> ClaimedTasks = [];

    /// <summary>When the last report of being online was counted.</summary>
    public long LastPulse;

    public static GuildDeeds Of(Player player) => player.State<GuildDeeds>();
}
