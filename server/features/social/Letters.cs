namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The letters of the story. Each is mailed once, at a day of play, a stage or a count of relives.</summary>
static class Letters
{
    const int FirstParam = 3101, LastParam = 3118;

    static readonly Dictionary<int, string> Occasions = new()
    {
        [TaskEvent.DaysPlayed] = "login",
        [TaskEvent.HighestStage] = "stage",
        [TaskEvent.Relives] = "relive",
    };

    [On]
    static void SendWhatIsDue(Player player, Progressed progress)
    {
        if (!Occasions.TryGetValue(progress.EventId, out var occasion)) return;

        var (sent, reached) = (player.State<Sent>().Params, TaskEvents.Lifetime(player, progress.EventId));
        foreach (var id in Enumerable.Range(FirstParam, LastParam - FirstParam + 1).Except(sent).ToList())
        {
            var letter = player.Params.GetJsonValue<Letter>(id);
            if (letter.when.Split(':') is not [var kind, var figure] || kind != occasion || reached < long.Parse(figure)) continue;

            sent.Add(id);
            Mail.Send(player, letter.title, $"{letter.content}\n\n——{letter.sender}", letter.goods);
        }
    }

    sealed record Letter(string when, string sender, string title, string content, List<RewardData> goods);

    [Saved("letters")]
    sealed class Sent
    {
        public HashSet<int> Params = [];
    }
}
