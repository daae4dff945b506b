namespace Tavoro.Hotfix;

/// <summary>Where the reward of a showcase stands: not reached, waiting, or paid.</summary>
public enum EnumGuideSystemRewardStatus { Unknown = 0, Receive = 1, Received = 2 }

/// <summary>The records of the showcases.</summary>
public static class GuideShowData
{
    /// <summary>The status of one row of the table GuideWindowInfo.</summary>
    public sealed class SystemData
    {
        public int mConfigId;

        /// <summary>An <see cref="EnumGuideSystemRewardStatus"/>.</summary>
        public int mStatus;
    }
}
