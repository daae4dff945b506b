namespace Tavoro.Hotfix;

/// <summary>Where the player stands in the tower.</summary>
public sealed class GMDragonTowerData
{
    /// <summary>The floor to fight next; 0 until the server has told it.</summary>
    public int Level { get; set; }

    /// <summary>The purchases of stamina today.</summary>
    public int BuyPowerCount { get; set; }

    /// <summary>What the tower's page asks for.</summary>
    public sealed class InfoData : NetValue
    {
        /// <summary>The purchases of stamina today.</summary>
        public int mKey;

        /// <summary>The floor to fight next.</summary>
        public int mValue;

        /// <summary>The top is cleared.</summary>
        public bool mIsMax;
    }

    /// <summary>The report of a fight; its value is the taps.</summary>
    public sealed class ReqEndData : NetIntValue
    {
        /// <summary>How long the fight took on the player's clock; null from a client that doesn't tell.</summary>
        public float? mSeconds;

        public ReqEndData() { }

        public ReqEndData(int taps, float? seconds) : base(taps) => mSeconds = seconds;
    }

    /// <summary>The verdict on a fight.</summary>
    public sealed class EndData : NetValue
    {
        /// <summary>1, 2 and 3 are the grades S, A and B; anything else is a defeat.</summary>
        public int mValue;

        public bool mIsMax;
    }
}
