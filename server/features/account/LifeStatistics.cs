namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The life-time statistics that a client adds up and uploads whole. Its own word: no reason to grant anything.</summary>
[Saved<PlayerProperData>("life-statistics")]
static class LifeStatistics
{
    /// <summary>Every statistic as last uploaded.</summary>
    [Command(Command_RequestPlayerProperty, ReadOnly = true)]
    public static PlayerProperData Of(Player player) => player.State<PlayerProperData>();

    [Command(Command_SettingStatistics)]
    static void Store(Player player, PlayerProperData upload)
    {
        Refusal.Unless(upload.mValueList?.TrueForAll(statistic => IsSound(player, statistic)) is true, ErrorCode.Silent);

        // The number, not its text, which may be of any length.
        foreach (var statistic in upload.mValueList) statistic.mValue = new BigNum(statistic.mValue).SaveString();

        var kept = Of(player);
        kept.mValueList = [.. upload.mValueList.UnionBy(kept.mValueList, statistic => statistic.mId)];
    }

    static bool IsSound(Player player, PlayerProperty? statistic) =>
        statistic is not null
        && player.Tables.Find<GMStatisticsPlayerPropertyInfo>(statistic.mId) is not null
        && BigNum.TryParse(statistic.mValue, out var value)
        && value.Key >= 0;
}
