namespace Tavoro.Hotfix;

/// <summary>Where a digging queue stands.</summary>
public enum EnumMiningQueueStatus { Lock, Free, Mining, Unclaimed }

/// <summary>A role's digs, assists and pillages. The counts are those of the day; times are in milliseconds since 1970.</summary>
public sealed class MiningData
{
    /// <summary>A queue that is not listed is locked.</summary>
    public List<QueueData> mQueueDatas = [];

    public HelpData[] mHelpDatas = [];
    public BattleInfoData mBattleData = new();

    /// <summary>The mines drawn for nothing, and those drawn for diamonds.</summary>
    public int mMineRefreshCount, mMineDiamondRefreshCount;

    public PillageData[] mPillageDatas = [];

    /// <summary>The lists of targets asked for after the day's first.</summary>
    public int mPillageRefreshCount;

    /// <summary>The free pillages, and those paid with diamonds.</summary>
    public int mPillageCount, mDiamondPillageCount;

    /// <summary>A digging queue. Its properties are the client's: they read its tables and its clock.</summary>
    public sealed class QueueData
    {
        /// <summary>From 1.</summary>
        public int mId;

        public int mStatus;

        /// <summary>The mine's row; 0 while none has been found.</summary>
        public int mLevel;

        /// <summary>The end of the dig.</summary>
        public long mTimestamp;

        /// <summary>The mercenaries that dig.</summary>
        public int[] mBattles = [];

        /// <summary>The friend whose mercenary helps; 0 for none.</summary>
        public long mRoleId;

        /// <summary>The stones that the dig yields.</summary>
        public int mCount;

        public EnumMiningQueueStatus Status { get => (EnumMiningQueueStatus)mStatus; set => mStatus = (int)value; }

        public GMMiningInfo? Info => HotfixGameEntry.DataTable.Find<GMMiningInfo>(mLevel);

        public int UnlockCost => Rules.UnlockPrice(mId);

        public int SpeedCost => Rules.SpeedPrice(mTimestamp - GMTimeUtils.CurrentTimeMillis());

        /// <summary>In seconds; below 0 once the end has passed.</summary>
        public double LeftTime => TimeSpan.FromMilliseconds(mTimestamp - GMTimeUtils.CurrentTimeMillis()).TotalSeconds;

        /// <summary>The seconds of the whole dig.</summary>
        public int SumTime => (Info?.Time ?? 0) + Rules.SecondsOf(mBattles);

        public string FormatLeftTime => StringUtils.GetHourAndMinAndSec((int)LeftTime);

        static MiningRules Rules => MiningDao.Instance.Rules;
    }

    /// <summary>A mercenary that a friend lends.</summary>
    public sealed class HelpData
    {
        public long mRoleId;
        public int mConfigId;
        public int mReincarnation;

        public GMMercenaryInfo? Info => HotfixGameEntry.DataTable.Find<GMMercenaryInfo>(mConfigId);
    }

    /// <summary>The mercenary that the role lends, and who has dug with it.</summary>
    public sealed class BattleInfoData : NetValue
    {
        /// <summary>Below 1 for none.</summary>
        public int mConfigId;

        /// <summary>The rewards claimed.</summary>
        public int mAssistCount;

        /// <summary>The latest first.</summary>
        public List<AssistData> mAssistDatas = [];

        /// <summary>One dig of another player's, and its reward.</summary>
        public sealed class AssistData
        {
            /// <summary>The values of <see cref="mStatus"/>.</summary>
            public const int Waiting = 1, Claimed = 2;

            public int mId;
            public string mName = "";
            public int mCount;
            public int mStatus;
            public long mTimestamp;
        }
    }

    /// <summary>Somebody whose mines can be pillaged.</summary>
    public sealed class PillageData
    {
        public long mRoleId;
        public string mName = "";
        public int mIcon;
        public MineData[] mMineDatas = [];

        /// <summary>One of these mines.</summary>
        public sealed class MineData
        {
            /// <summary>Its owner's queue.</summary>
            public int mId;

            public bool mIsPillaged;
            public int mReward;
        }
    }

    /// <summary>The wish to dig in the queue <paramref name="mValue"/>, with the helper of a friend unless that id is 0.</summary>
    public sealed record ReqStartData(int mValue, int[]? mConfigIds, long mRoleId);

    /// <summary>The mine that a queue has found, and the day's free and paid draws.</summary>
    public sealed record RecRefreshData(int mQueueId, int mLevel, int mCount, int mDiamondCount);

    /// <summary>A dig that has begun.</summary>
    public sealed record RecStartData(QueueData mQueueData);

    /// <summary>Answers a pillage with its first two members, and a search with the other two.</summary>
    public sealed class RecPillageData : NetValue
    {
        public long mRoleId;
        public PillageData.MineData? mMineData;
        public PillageData[] mPillageDatas = [];

        /// <summary>The day's lists after the first.</summary>
        public int mCount;
    }
}
