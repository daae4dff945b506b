namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>
/// The red dots that the server counts. A feature hears <see cref="CountingDots"/> and calls <see cref="Refresh"/> after a change.
/// What is merely new, and goes once it has been seen, needs no state of its own: <see cref="AddNews"/> keeps it.
/// </summary>
static class RedDots
{
    /// <summary>Has the dots of the sender or any other role counted once the command is done. A change of its articles does so too.</summary>
    public static void Refresh(Player player) => player.World.AtEnd(player, PushChanges);

    /// <summary>Raises a dot until the client says that it has seen what is new.</summary>
    public static void AddNews(Player player, EnumSystemId id, int count = 1)
    {
        var news = Of(player).News;
        news[(int)id] = int.CreateSaturating((long)news.GetValueOrDefault((int)id) + count);
        Refresh(player);
    }

    /// <summary>Takes back all that <see cref="AddNews"/> has added to a dot.</summary>
    public static void ClearNews(Player player, EnumSystemId id) => See(player, new() { mId = (int)id });

    // The client keeps what it is not told anew, so a dot that nobody counts any more is still listed, as 0.
    [Snapshot(nameof(AllData.mRedDotData))]
    [Command(Command_PullRedDot, ReadOnly = true)]
    static RedDotData All(Player player)
    {
        var (state, dots) = (Of(player), new CountingDots());
        foreach (var id in state.Told.Keys) dots.Add(id, 0);
        foreach (var (id, count) in state.News) dots.Add(id, count);
        player.Raise(dots);

        state.Told = dots.Total();
        return new() { mRedDotItemDatas = [.. state.Told.Select(dot => new RedDotItemData { mId = dot.Key, mCount = dot.Value })] };
    }

    [Command(Command_ClearRedDot)]
    static void See(Player player, RedData seen)
    {
        Refusal.Unless(seen.mValue >= 0, ErrorCode.Silent);

        var news = Of(player).News;
        if (!news.Remove(seen.mId, out var count)) return;

        if (seen.mValue > 0 && seen.mValue < count) news[seen.mId] = count - seen.mValue;
        Refresh(player);
    }

    // A folding bar is shut most of the time, so its button shows what can be claimed in it.
    [On(Order = int.MaxValue)]
    static void SumFoldingBars(Player player, CountingDots dots)
    {
        var entrances = player.Tables.All<GMActivityEnterInfo>();
        foreach (var button in entrances.Where(row => row is { IsExtEnter: 1, RedPoint: > 0 }))
        {
            foreach (var inside in entrances.Where(row => row.Queue == button.ExtEnter))
                dots.Add(button.RedPoint, dots.Counts.GetValueOrDefault(inside.RedPoint) > 0 ? 1 : 0);
        }
    }

    [On]
    static void FollowTheDay(Player player, NewDay _) => Refresh(player);

    [On(Order = int.MaxValue)]
    static void CatchUp(Player player, Reconnected _) => player.Push(Command_PullOneRedDot, All(player));

    static void PushChanges(Player player)
    {
        if (!player.IsOnline) return;

        var told = new Dictionary<int, int>(Of(player).Told);
        var dots = All(player);
        dots.mRedDotItemDatas.RemoveAll(dot => told.TryGetValue(dot.mId, out var count) && count == dot.mCount);
        if (dots.mRedDotItemDatas.Count > 0) player.Push(Command_PullOneRedDot, dots);
    }

    static Dots Of(Player player) => player.State<Dots>();

    [Saved("red-dots")]
    sealed class Dots
    {
        public Dictionary<int, int> News = [];

        /// <summary>The counts as they were last sent.</summary>
        public Dictionary<int, int> Told = [];
    }
}
