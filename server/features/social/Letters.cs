namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The letters of the story. Each is mailed once, when a figure of the role's life has come so far.</summary>
static class Letters
{
    [On]
    static void SendWhatIsDue(Player player, Progressed progress)
    {
        foreach (var letter in player.Tables.All<GMLetterInfo>().Where(letter => letter.EventId == progress.EventId))
        {
            if (TaskEvents.Lifetime(player, letter.EventId) < letter.EventNum || !player.State<Sent>().Params.Add(letter.Id)) continue;
            Mail.Send(player, letter.Title, $"{letter.Content}\n\n——{letter.Sender}", Tool.GetRewards(letter.Reward));
        }
    }

    [Saved("letters")]
    sealed class Sent
    {
        /// <summary>The ids of letters.</summary>
        public HashSet<int> Params = [];
    }
}
