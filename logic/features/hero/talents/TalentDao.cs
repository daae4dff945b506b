using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The hero's talents: the lasting power that the points of relives buy.</summary>
public sealed class TalentDao : SectionDao<TalentDao, TalentData>
{
    /// <summary>The place of the adverts that pay for a reset.</summary>
    public const int ResetAdPlace = 1012;

    /// <summary>Whether a confirmation or a reset awaits its answer. Until then no level is added, and nothing is asked.</summary>
    public bool IsAsking => IsUnanswered(Command_TalentUpgrade) || IsUnanswered(Command_TalentReset);

    /// <summary>All points, spent or not.</summary>
    public int MaxPoint => Record.mTalentPoint;

    /// <summary>The points in the levels that are added and not yet confirmed.</summary>
    public int SelectPoint => GetSumTalentPoint(excludeUpgrade: false) - GetSumTalentPoint(excludeUpgrade: true);

    /// <summary>The diamonds for the next reset.</summary>
    public int ResetCost => Tree.ResetCost(ParamDao.Instance);

    internal TalentTree Tree => new(Record, HotfixGameEntry.DataTable);

    public override void InitData()
    {
        index = HaveTempPropertySystemType.Talent;
        On<NetIntValue>(Command_TalentUpdate, RecUpdatePoint);
        On<TalentData.UpgradeTalentData>(Command_TalentUpgrade, RecUpgrade);
        On<IntKeyIntValue>(Command_TalentReset, RecReset);
    }

    public override void InitData(TalentData? section)
    {
        base.InitData(section);
        Record.mTalentItems = Record.mTalentItems?.FindAll(talent => HasRow(talent.mID)) ?? [];
        UpdateProperty();
    }

    /// <summary>Takes the record of a relive in place of the former one.</summary>
    public void Relive(TalentData? talents) => InitData(talents);

    /// <summary>The entry of a talent, made now if the player has never touched it.</summary>
    public TalentData.TalentItemData GetTalent(int id) => Tree.Talent(id);

    /// <summary>The points from a level to the next, by a talent's column of the price table.</summary>
    public int GetTalentPointByLevel(int type, int level) => Tree.Price(type, level);

    public int GetSumTalentPointById(int id, bool excludeUpgrade) => Tree.Spent(GetTalent(id), excludeUpgrade);

    public int GetSumTalentPoint(bool excludeUpgrade) => Tree.Spent(excludeUpgrade);

    public int GetSumTalentPointByGroup(int group, bool excludeUpgrade) => Tree.SpentOnPage(group, excludeUpgrade);

    public int GetLeftPoint(bool excludeUpgrade) => MaxPoint - GetSumTalentPoint(excludeUpgrade);

    /// <summary>Whether a talent is open, below its highest level, and the points left pay for the next.</summary>
    public bool CanAdd(TalentData.TalentItemData talent) =>
        talent.NextPrice is > 0 and var price && price <= GetLeftPoint(excludeUpgrade: false) && talent.IsUnlock;

    /// <summary>Drops the levels that are not confirmed.</summary>
    public void RestoreTalent() => Record.mTalentItems.ForEach(talent => talent.mAddLevel = 0);

    /// <summary>Hands what the confirmed levels give to the power totals.</summary>
    public void UpdateProperty()
    {
        Dictionary<int, PropertyInfo> dicPro = [];
        var values = Record.mTalentItems.Where(talent => talent.mLevel > 0).SelectMany(talent => talent.ValuesAt(talent.mLevel));
        foreach (var (id, value) in values.Where(entry => entry.Value != BigNum.zero)) dicPro.AddExt(new(id, value));
        PushProperty(dicPro);
    }

    /// <summary>Asks the server for more points, which it grants to a GM only.</summary>
    public void ReqUpdatePoint(int num)
    {
        if (num != 0) Send(Command_TalentUpdate, new NetIntValue(num));
    }

    /// <summary>Asks to confirm the added levels, if there are any.</summary>
    public void ReqUpgrade()
    {
        var added = Record.mTalentItems.Where(talent => talent.mAddLevel > 0)
            .Select(talent => new IntKeyIntValue(talent.mID, talent.mAddLevel));
        if (SelectPoint > 0) Ask(Command_TalentUpgrade, new TalentData.UpgradeTalentData { mValue = [.. added] });
    }

    /// <summary>Asks to free all points for diamonds, if any are spent.</summary>
    public void ReqReset()
    {
        if (GetSumTalentPoint(excludeUpgrade: true) > 0) Ask(Command_TalentReset, null);
    }

    static bool HasRow(int id) => HotfixGameEntry.DataTable.Find<GMTalentInfo>(id) is not null;

    // Answers name only what has changed, so no request may be made twice.
    void Ask(string command, object? request)
    {
        if (!IsAsking) Send(command, request);
    }

    void RecUpdatePoint(NetIntValue points)
    {
        Record.mTalentPoint = points.Value;
        Push(EventId_TalentUpdatePoint);
    }

    void RecUpgrade(TalentData.UpgradeTalentData confirmed)
    {
        foreach (var added in confirmed.mValue.Where(added => HasRow(added.mKey))) GetTalent(added.mKey).mLevel += added.mValue;
        Settle(EventId_TalentUpgrade);
        PushTaskEvent(TaskEvent.TalentPoints, GetSumTalentPoint(excludeUpgrade: true));
    }

    void RecReset(IntKeyIntValue reset)
    {
        Record.mTalentItems.ForEach(talent => talent.mLevel = 0);
        Record.mResetCount = reset.mKey;
        Settle(EventId_TalentReset);
    }

    void Settle(int eventId)
    {
        RestoreTalent();
        UpdateProperty();
        Push(eventId);
    }
}
