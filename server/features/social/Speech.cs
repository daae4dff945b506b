namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>What holds for all that a player says to others: how long, how often, and without which words.</summary>
static class Speech
{
    const int TooSoon = 50501, Muted = 50502;
    const int WorldGapParam = 46, MutedMailParam = 3541;

    /// <summary>So many lines may be said within <see cref="BurstMilliseconds"/>, in all channels and to all friends together.</summary>
    const int Burst = 5;

    const long BurstMilliseconds = 5000;

    /// <summary>By this much two lines that the client has kept apart may arrive closer together.</summary>
    const long JitterMilliseconds = 2000;

    /// <summary>The text on one line, without letters that nobody could see and with blocked words masked; or it is refused.</summary>
    public static string Allow(Player player, string? text, bool isToWorld = false)
    {
        Refusal.Unless(player.Now >= player.State<Pace>().MutedUntil, Muted);
        Refusal.Unless(text is not { Length: > ChatItemData.MaxLength }, ErrorCode.TextTooLong);
        var oneLine = string.Concat((text ?? "").Select(letter => char.IsControl(letter) ? ' ' : letter));
        new WordFilter(player.Tables).Filter(Font.Legible(oneLine), out var words, trim: true);
        Refusal.Unless(words != "", ErrorCode.TextEmpty);

        KeepPace(player, isToWorld);
        return words;
    }

    /// <summary>Lets a role say nothing for so many minutes, and tells it so by mail; 0 ends that.</summary>
    public static void Mute(Player player, int minutes)
    {
        player.State<Pace>().MutedUntil = minutes > 0 ? player.Now + minutes * TimeSpan.MillisecondsPerMinute : 0;
        if (minutes > 0) Mail.Send(player, MutedMailParam, [], minutes);
    }

    static void KeepPace(Player player, bool isToWorld)
    {
        var pace = player.State<Pace>();
        pace.Recent.RemoveAll(time => !IsWithin(time, BurstMilliseconds));
        Refusal.Unless(pace.Recent.Count < Burst, TooSoon);
        pace.Recent.Add(player.Now);
        if (!isToWorld) return;

        var gap = player.Params.GetIntValue(WorldGapParam) * TimeSpan.MillisecondsPerSecond;
        Refusal.Unless(!IsWithin(pace.LastToWorld, gap - JitterMilliseconds), TooSoon);
        pace.LastToWorld = player.Now;

        // A clock that was set back must not silence anybody.
        bool IsWithin(long time, long span) => time <= player.Now && player.Now - time < span;
    }

    [Saved("speech-pace")]
    sealed class Pace
    {
        public List<long> Recent = [];
        public long LastToWorld, MutedUntil;
    }
}
