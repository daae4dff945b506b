namespace Tavoro.Hotfix;

/// <summary>The store of either wheel, as its page and its exchange see it.</summary>
public interface ITurntableStore
{
    WheelKind Kind { get; }

    FestivalTurntableData? TurntableData { get; }

    /// <summary>The last answer to a draw.</summary>
    TurntableLottery? TurntableLottery { get; }

    TurntableShopData? TurntableShopData { get; }

    /// <summary>The latest draws of all players, the oldest first.</summary>
    List<TurntableLotteryRecord> TurntableLotteryRecordList { get; }

    /// <summary>Whether the server has said what those are.</summary>
    bool KnowsRecord { get; }

    /// <summary>Whether a page is there to show a draw; otherwise the store shows its prizes.</summary>
    bool IsWatched { get; set; }

    /// <summary>Sends a <see cref="WheelRequest"/>; <paramref name="y"/> is the number of draws or the id of an offer.</summary>
    void SendData(int x, int y = 0);

    /// <summary>The prizes of the last draw.</summary>
    DrawPrizes Prizes(bool wasSpun);
}
