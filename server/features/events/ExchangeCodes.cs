using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The gift codes of the table ExchangeCodeInfo. What a player has typed is neither saved nor logged.</summary>
static class ExchangeCodes
{
    const int LongestCode = 32, AllChannels = 0, Unlimited = 0;

    /// <summary>After so many wrong codes within <see cref="Memory"/>, no code is looked at.</summary>
    const int MostMisses = 10;

    static readonly TimeSpan Memory = TimeSpan.FromMinutes(10);

    // A wrong code is an answer and no refusal, which would take back its count.
    [Command(Command_WelfareExchangeCodeReward)]
    static GetExchangeCode Redeem(Player player, NetStringValue code)
    {
        Calendar.Demand(player, WelfareNodeInfo.Codes);
        Refusal.Unless(code.Value is { Length: <= LongestCode }, ErrorCode.TextTooLong);

        var misses = player.State<Misses>().Times;
        misses.RemoveAll(time => player.World.Time - time >= Memory);
        Refusal.Unless(misses.Count < MostMisses, ErrorCode.TooFrequent);

        var result = Find(player, DigestOf(code.Value.Trim())) is { } row ? Grant(player, row) : ExchangeCodeResult.Wrong;
        if (result == ExchangeCodeResult.Wrong) misses.Add(player.World.Time);
        return new() { mValue = result == ExchangeCodeResult.Granted ? WelfareDao.Granted : NetValue.Refused, mResult = result };
    }

    // Nobody learns of a code before its first day, or of another channel's.
    static GMExchangeCodeInfo? Find(Player player, string digest) => player.Tables.All<GMExchangeCodeInfo>().FirstOrDefault(row =>
        row.Gift == digest
        && DateOf(row.Start) <= player.World.Today
        && (row.Channels == AllChannels || $"{row.Channels}" == player.Channel));

    static ExchangeCodeResult Grant(Player player, GMExchangeCodeInfo row)
    {
        var (own, all) = (ActivityTally.Ever(player, WelfareNodeInfo.Codes), player.World.Shared<Uses>().ByCode);
        if (player.World.Today > DateOf(row.End)) return ExchangeCodeResult.Expired;
        if (own.Count(row.Id) >= row.Limit) return ExchangeCodeResult.AlreadyHad;
        if (row.Amount != Unlimited && all.GetValueOrDefault(row.Id) >= row.Amount) return ExchangeCodeResult.UsedUp;

        own.Add(row.Id);
        all[row.Id] = all.GetValueOrDefault(row.Id) + 1;
        Rewards.Give(player, row.Reward);
        return ExchangeCodeResult.Granted;
    }

    /// <summary>A code as the built table holds it, which every client has too.</summary>
    static string DigestOf(string code) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(code.ToUpperInvariant())));

    static DateOnly DateOf(string day) => DateOnly.Parse(day, CultureInfo.InvariantCulture);

    [Saved("exchange-code-uses")]
    sealed class Uses
    {
        public Dictionary<int, int> ByCode = [];
    }

    [Saved("exchange-code-misses")]
    sealed class Misses
    {
        public List<DateTimeOffset> Times = [];
    }
}
