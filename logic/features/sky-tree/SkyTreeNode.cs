namespace Tavoro.Hotfix;

/// <summary>How far a node has come, and whether it may go on.</summary>
public enum SkyTreeNodeState { Locked = 1, Unlockable, Waiting, Upgradable, Finished }

/// <summary>A node's record with its rows, and what the forms say about it.</summary>
public sealed record SkyTreeNode(SkyTreeItemData Record, GMSkyTreeInfo Row)
{
    const int HighestLevel = 5;
    const string MetColor = "009400", UnmetColor = "D46141";

    /// <summary>Whether it has levels; any other is one of the branches.</summary>
    public bool IsLevelled => Row.Upgrade == 1;

    public SkyTreeNodeState State => Record switch
    {
        _ when Record.mGrade >= Row.MaxLevel => SkyTreeNodeState.Finished,
        { mUnlock: false } => Record.mUpgrade ? SkyTreeNodeState.Unlockable : SkyTreeNodeState.Locked,
        _ => Record.mUpgrade ? SkyTreeNodeState.Upgradable : SkyTreeNodeState.Waiting,
    };

    /// <summary>The row of its level; while it is locked, that of the first.</summary>
    public GMSkyTreeProfitInfo? Current => RowAt(Row.Id, Math.Max(Record.mGrade, 1));

    /// <summary>The row of its next step.</summary>
    public GMSkyTreeProfitInfo? Next => RowAt(Row.Id, Math.Min(Record.mGrade + 1, HighestLevel));

    /// <summary>What its next step brings.</summary>
    public string StepText => Record.mUnlock ? BonusText(Next)
        : $"解锁挂机奖励：{Row.Name}{(IsLevelled ? "" : "\n" + "(<size=34>只能选择其中一个分支解锁-可切换</size>)".WrapColor(UnmetColor))}";

    /// <summary>What it does at its last level.</summary>
    public string FinishedText => IsLevelled ? BonusText(Current) : $"{(Row.Random != 0 ? "随机获得" : "挂机获得")}{Row.Name}";

    static SkyTreeDao Store => SkyTreeDao.Instance;

    /// <summary>The node of an id; null while its record or its row is lacking.</summary>
    public static SkyTreeNode? Of(int id) =>
        Store.GetLockInfo(id) is { } record && Store.GetSkyTreeInfo(id) is { } row ? new(record, row) : null;

    /// <summary>What its next step asks for. These lines only explain: it is the server that allows a step.</summary>
    public IEnumerable<Requirement> Requirements()
    {
        if (Next is { UnLock: > 0 } next) yield return new("最大层数", BattleDao.Instance.mBattleData.mMaxMapLevel, next.UnLock);

        var related = Store.GetLockInfo(Record.mUnlock ? Row.RelationUpgradeId : Row.RelationUnLockId);
        if (related != null && RowAt(related.mId, 0) is { } name) yield return new(name.Title, related.mGrade, Record.mGrade + 1);
    }

    static GMSkyTreeProfitInfo? RowAt(int id, int level) => Store.GetSkyTreeProfitInfo(id, level).FirstOrDefault();

    string BonusText(GMSkyTreeProfitInfo? level) => level is null ? "" : $"增加挂机{Row.Name}产量：+{level.IncreaseRatio}%";

    /// <summary>Something that has to reach a number.</summary>
    public readonly record struct Requirement(string Name, int Reached, int Needed)
    {
        public bool IsMet => Reached >= Needed;

        public string Progress => $"{Math.Min(Reached, Needed)}/{Needed}".WrapColor(IsMet ? MetColor : UnmetColor);
    }
}
