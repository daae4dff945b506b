namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The adverts that are counted. A view pays its rows of AdRewardInfo, and whatever hears <see cref="AdvertWatched"/>.</summary>
static class Adverts
{
    const int NotWatched = 10021, NoViewsLeft = 10022;

    /// <summary>A role's views of a place today.</summary>
    public static int Watched(Player player, int place) => player.State<Views>().Today.GetValueOrDefault(place);

    // Every place is named, since the client keeps its count of those that are not.
    [Command(Command_AdInfo, ReadOnly = true)]
    static GMAdData Counts(Player player) =>
        new() { mAdDatas = [.. player.Tables.All<GMAdInfo>().Select(row => new GMAdData.AdData(row.Id, Watched(player, row.Id)))] };

    [Command(Command_AdStart)]
    static IntKeyIntValue Start(Player player, NetIntValue request)
    {
        var place = request.Value;
        if (!HasViewsLeft(player, place)) return new(place, Watched(player, place));

        player.Raise(new AdvertAsked(place));
        player.State<Views>().Started.Add(place);
        return new(place, AdDao.Granted);
    }

    [Command(Command_AdEnd)]
    static IntKeyIntValue End(Player player, IntKeyIntValue report)
    {
        var (place, views) = (report.Key, player.State<Views>());
        Refusal.Unless(HasViewsLeft(player, place), NoViewsLeft);
        Refusal.Unless(views.Started.Remove(place) || HoldsCard(player), NotWatched);
        player.Raise(new AdvertAsked(place));

        views.Today[place] = Watched(player, place) + 1;
        var won = player.Tables.All<GMAdRewardInfo>()
            .Where(row => row.AdInfoId == place && player.World.Random.NextSingle() < row.Probability);
        Rewards.Give(player, won.SelectMany(row => Tool.GetRewards(row.Prizes)));
        player.Raise(new AdvertWatched(place, report.Value));
        return new(place, Watched(player, place));
    }

    // The client asks only when the home screen opens, which may be days ago.
    [On]
    static void Renew(Player player, NewDay _)
    {
        player.State<Views>().Today.Clear();
        player.Push(Command_AdInfo, Counts(player));
    }

    [On]
    static void CatchUp(Player player, Reconnected _) => player.Push(Command_AdInfo, Counts(player));

    static bool HasViewsLeft(Player player, int place)
    {
        var row = player.Tables.Find<GMAdInfo>(place) ?? throw new Refusal(NotWatched);
        return row.Count < 1 || Watched(player, place) < row.Count;
    }

    static bool HoldsCard(Player player)
    {
        var asked = new AdvertCardAsked();
        player.Raise(asked);
        return asked.IsHeld;
    }

    [Saved("advert-views")]
    sealed class Views
    {
        /// <summary>By the place.</summary>
        public Dictionary<int, int> Today = [];

        /// <summary>The places whose start was granted, and whose end has not been heard.</summary>
        public HashSet<int> Started = [];
    }
}

/// <summary>Raised before an advert starts, and again before it pays. Its feature refuses if it has nothing to give.</summary>
sealed record AdvertAsked(int Place);

/// <summary>Raised when a role claims an advert that it has not started.</summary>
sealed record AdvertCardAsked
{
    /// <summary>Set if the role holds a card that skips adverts and has not expired.</summary>
    public bool IsHeld { get; set; }
}
