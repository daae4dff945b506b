namespace Tavoro.Server;

using Tavoro.Hotfix;

// What a client is told of the calendar: all of it at the login, and then each activity that changes.
static partial class Calendar
{
    const long Shut = -1;

    /// <summary>When a client hears that a window ends: 0 for one without end, and for none.</summary>
    public static long EndToTell(Period? window) => window is { IsEndless: false } period ? period.End : 0;

    [Snapshot(nameof(AllData.mActivityData))]
    static ActivityData Section(Player player)
    {
        var records = Records(player);
        player.World.Add(player.RoleId, new Told { ById = records.ToDictionary(record => record.mId, Gist) });
        return new() { mActivityItemDataList = records };
    }

    // First, so that a client knows the new windows when the features' own news arrive.
    [On(Order = int.MinValue)]
    static void Announce(Player player, NewDay _) => Announce(player);

    // An override runs out, or a stage is reached, at any time of the day.
    [On]
    static void Announce(Player player, Pulse _) => Announce(player);

    [On]
    static void CatchUp(Player player, Reconnected _)
    {
        var changed = player.State<Told>().Changed;
        if (changed.Count == 0) return;

        foreach (var record in Records(player).Where(record => changed.Contains(record.mId)))
            player.Push(Command_RefresActivityState, record);
    }

    static void Announce(Player player)
    {
        if (!player.IsOnline) return;

        var told = player.State<Told>();
        foreach (var record in Records(player).Where(record => told.ById.GetValueOrDefault(record.mId, Shut) != Gist(record)))
        {
            told.ById[record.mId] = Gist(record);
            told.Changed.Add(record.mId);
            player.Push(Command_RefresActivityState, record);
        }
    }

    static List<ActivityItemData> Records(Player player) =>
    [
        .. from row in player.Tables.All<GMActivityDataInfo>()
           let window = Window(player, row.Id)
           select new ActivityItemData
           {
               mId = row.Id,
               mEnter = row.Enter,
               mStatus = window is null ? ActivityItemData.Closed : ActivityItemData.Open,
               mStartTime = (window?.Start ?? 0) / TimeSpan.MillisecondsPerSecond,
               mFinishTime = EndToTell(window) / TimeSpan.MillisecondsPerSecond,
           },
    ];

    // An open activity is told from itself by its end, which any change of its window moves.
    static long Gist(ActivityItemData record) => record.mStatus == ActivityItemData.Open ? record.mFinishTime : Shut;

    /// <summary>What the client has heard since its login.</summary>
    [Saved("calendar-told")]
    sealed class Told
    {
        public Dictionary<int, long> ById = [];
        public HashSet<int> Changed = [];
    }
}
