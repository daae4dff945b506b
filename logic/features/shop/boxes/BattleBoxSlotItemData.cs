namespace Tavoro.Hotfix;

/// <summary>A slot and the box in it, with the rules of time and price that client and server share.</summary>
public sealed class BattleBoxSlotItemData
{
    /// <summary>The values of <see cref="mSlotStatus"/>.</summary>
    public const int Locked = 0, Empty = 1, Filled = 2;

    /// <summary>The values of <see cref="mBoxStatus"/>.</summary>
    public const int Waiting = 0, Opening = 1, Ready = 2;

    /// <summary>What an advert takes off a box.</summary>
    public const long AdvertMilliseconds = TimeSpan.MillisecondsPerHour;

    /// <summary>With less than this to go, a count-down reads 0 and its box counts as ready.</summary>
    public const long LastMilliseconds = TimeSpan.MillisecondsPerSecond;

    const int DiamondsPerMinute = 10;

    public int mId;
    public int mSlotStatus;

    /// <summary>The diamonds that unlock the slot.</summary>
    public int mPrice;

    /// <summary>The column BoxType of the box's row.</summary>
    public int mBoxType;

    /// <summary>In milliseconds of the server's clock; 0 while the box waits.</summary>
    public long mStartTimestamp, mEndTimestamp;

    /// <summary>The box has had its advert.</summary>
    public bool mWatchAd;

    public int mBoxStatus;

    public bool HoldsBox => mSlotStatus == Filled;

    /// <summary>How long the box has yet to count down, or will have to once it is started.</summary>
    public long MillisecondsLeft(GMBattleBoxInfo row, long now) => mBoxStatus switch
    {
        Waiting => Math.Max(0, row.OpenTime * TimeSpan.MillisecondsPerSecond - (mWatchAd ? AdvertMilliseconds : 0)),
        Opening => Math.Max(0, mEndTimestamp - now),
        _ => 0,
    };

    /// <summary>The diamonds that open the box at once: each full minute that is behind it lowers the row's price.</summary>
    public int OpenPrice(GMBattleBoxInfo row, long now)
    {
        var minutes = (row.OpenTime * TimeSpan.MillisecondsPerSecond - MillisecondsLeft(row, now)) / TimeSpan.MillisecondsPerMinute;
        return (int)Math.Clamp(row.DiamondPrice - minutes * DiamondsPerMinute, 0, row.DiamondPrice);
    }
}
