namespace Tavoro.Hotfix;

/// <summary>The records of the world boss.</summary>
public static class GMWorldBossData
{
    /// <summary>What the hub asks for.</summary>
    public sealed class InfoData : NetValue
    {
        /// <summary>The player's place, best damage and the number of all who took part.</summary>
        public int mRank, mDamage, mRoleNum;

        public UserData? mFirstRole;
        public UnionData? mFirstUnion;

        /// <summary>The challenges bought today.</summary>
        public int mPowerBuyCount;
    }

    /// <summary>The report of a fight.</summary>
    public sealed class ReqEndData
    {
        /// <summary>The taps of a descent.</summary>
        public int mClickCount;

        /// <summary>How long a descent took on the player's clock; null from a client that doesn't tell.</summary>
        public float? mSeconds;

        /// <summary>The damage of a sealing, and its strikes in the outer zone, in the inner one, and outside both.</summary>
        public int mDamage, mComboAttack, mPerfectAttack, mFailAttack;

        public void Reset()
        {
            mClickCount = mDamage = mComboAttack = mPerfectAttack = mFailAttack = 0;
            mSeconds = null;
        }
    }

    /// <summary>The verdict on a fight.</summary>
    public sealed class RecEndData : NetValue
    {
        /// <summary>Of a descent: 1 to 3 is a win.</summary>
        public int mGrade;

        /// <summary>The score that each figure of a sealing has earned.</summary>
        public int mDamageScore, mComboAttackScore, mPerfectAttackScore, mFailAttackScore;
    }

    /// <summary>The three rankings.</summary>
    public sealed class RecRankData : NetValue
    {
        public UserData[]? mRoles;
        public UnionData[]? mUnions;
        public RewardRankData[]? mRewards;

        /// <summary>In milliseconds since 1970.</summary>
        public long mRefreshTimestamp, mSettlementTimestamp;

        /// <summary>Within which percent of all the player stands; 0 without a place.</summary>
        public float mDamagePercent;

        public UserData? mRoleRank;
        public UnionData? mUnionRank;
    }

    /// <summary>A player's place; rank 0 is none.</summary>
    public sealed class UserData : UserBaseData
    {
        public int mDamage, mRank;
        public List<RewardData>? mRewards;
    }

    /// <summary>A guild's place; rank 0 is none.</summary>
    public sealed class UnionData : AllUnionBaseData
    {
        public int mDamage, mRank;
        public List<RewardData>? mRewards;
    }

    /// <summary>A step of the rewards for standing within a percent of all.</summary>
    public sealed class RewardRankData
    {
        public int mDamagePercent, mNeedDamage;

        /// <summary>The step's id.</summary>
        public int mRank;

        public List<RewardData>? mRewards;
    }
}
