namespace Tavoro.Hotfix;

/// <summary>The player's talents, as a login or a relive brings them.</summary>
public sealed class TalentData
{
    /// <summary>One entry for each talent that the player has touched.</summary>
    public List<TalentItemData> mTalentItems = [];

    /// <summary>All points, spent or not.</summary>
    public int mTalentPoint;

    /// <summary>The resets that were paid with diamonds.</summary>
    public int mResetCount;

    /// <summary>One talent.</summary>
    public sealed class TalentItemData
    {
        /// <summary>A row of the tables TalentInfo and TalentLevelInfo.</summary>
        public int mID;

        /// <summary>The level that the server has confirmed.</summary>
        public int mLevel;

        /// <summary>The levels that the player has added and not yet confirmed. They give no power.</summary>
        public int mAddLevel;

        public int SumLevel => mLevel + mAddLevel;

        public GMTalentInfo Info => field ??= HotfixGameEntry.DataTable.Row<GMTalentInfo>(mID);

        /// <summary>Whether levels may be added to it.</summary>
        public bool IsUnlock => TalentDao.Instance.Tree.IsUnlocked(Info);

        /// <summary>The points that its next level costs; 0 at the highest.</summary>
        public int NextPrice => SumLevel < Info.Maxlevel ? TalentDao.Instance.GetTalentPointByLevel(Info.Cost, SumLevel) : 0;

        /// <summary>What it gives at a level: the whole, not the step.</summary>
        public IEnumerable<(int PropertyId, BigNum Value)> ValuesAt(int level)
        {
            var cell = HotfixGameEntry.DataTable.Find<GMTalentLevelInfo>(mID)?.GetLevel(level) ?? "";
            return Info.Propertys.Zip(cell.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(number => new BigNum(number)));
        }
    }

    /// <summary>The levels to add, by talent id: the request, and also its answer.</summary>
    public sealed class UpgradeTalentData : NetValue
    {
        public List<IntKeyIntValue> mValue = [];
    }
}
