namespace Tavoro.Hotfix;

/// <summary>What the battle has earned while the player was away; also the payload of the claim.</summary>
public sealed class OfflineData
{
    /// <summary>The gold, as the save text of a big number.</summary>
    public string mMoney = "0";

    public int mEggNum;

    /// <summary>The map levels gained.</summary>
    public int mOfflineLevel;

    /// <summary>Whether the claim follows a watched advert.</summary>
    public bool mWatchTv;

    public string Money => mMoney;

    public int EggNum => mEggNum;

    public int OfflineLevel => mOfflineLevel;

    public bool WatchTv => mWatchTv;
}
