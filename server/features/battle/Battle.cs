namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>How far a role has come. The client fights alone, so the server keeps any level of the map that it is told.</summary>
[Saved<BattleData>("battle")]
static class Battle
{
    /// <summary>The saved record, for any feature to read and change; that of a resident follows from its figures.</summary>
    public static BattleData Record(Player player) => player.IsResident && Residents.Figures(player).Stage is var stage
        ? new() { mMapLevel = stage, mSmallStage = 1, mMaxMapLevel = stage }
        : player.State<BattleData>();

    /// <summary>The record for a login or a relive. No skill is marked as running: the client starts them itself.</summary>
    [Snapshot(nameof(AllData.mBattleData))]
    public static BattleData Section(Player player)
    {
        var record = Record(player);
        foreach (var skill in record.mSSkillItemDatas) skill.mNum = int.CreateSaturating(Inventory.Count(player, skill.mID));
        return record;
    }

    [Start]
    static BattleData Newcomer(Player player) => WithAllSkills(new() { mMapLevel = 1, mSmallStage = 1, mMaxMapLevel = 1 }, player.Tables);

    [On(Order = int.MinValue)]
    static void AddNewSkills(Player player, LoggingIn _) => WithAllSkills(Record(player), player.Tables);

    [Command(Command_SaveMapLevel)]
    static HeroRec SaveLevel(Player player, UserSendData report)
    {
        Refusal.Unless(IsLevel(player, report.mLevel) && report.mBossMoneyKey is >= 0 and < 10, ErrorCode.Silent);
        if (!BigNum.TryParse(report.mDps, out var dps) || dps.Key < 0) throw new Refusal(ErrorCode.Silent);

        var (record, standing) = (Record(player), player.State<BattleStanding>());
        var cleared = new StagesCleared(record.mMapLevel, report.mLevel, record.mMaxMapLevel);
        record.mMapLevel = report.mLevel;
        record.mMaxMapLevel = Math.Max(record.mMaxMapLevel, report.mLevel);
        standing.BossGold = new(report.mBossMoneyKey, report.mBossMoneyJingDu);
        standing.HeroDps = dps;
        TaskEvents.Report(player, TaskEvent.BossesBeaten, cleared.To - cleared.From);
        TaskEvents.Report(player, TaskEvent.HighestStage, record.mMaxMapLevel);
        if (cleared.To > cleared.From) player.Raise(cleared);
        return new() { mLevel = record.mMapLevel, mMaxLevel = record.mMaxMapLevel };
    }

    [Command(Command_BattleFail)]
    static void CountLostBoss(Player player, UserSendData report)
    {
        Refusal.Unless(IsLevel(player, report.mLevel), ErrorCode.Silent);

        var standing = player.State<BattleStanding>();
        standing.LostBosses++;
        standing.LastLostLevel = report.mLevel;
    }

    static BattleData WithAllSkills(BattleData record, TableSet tables)
    {
        var skills = tables.All<GMHeroSkillInfo>().Select(row => new SkillItemData { mID = row.Id });
        var superSkills = tables.All<GMHeroSSkillInfo>().Select(row => new SSkillItemData { mID = row.Id });
        record.mSkillItemDatas = [.. record.mSkillItemDatas.UnionBy(skills, skill => skill.mID)];
        record.mSSkillItemDatas = [.. record.mSSkillItemDatas.UnionBy(superSkills, skill => skill.mID)];
        return record;
    }

    static bool IsLevel(Player player, int level) => level >= 1 && level <= new MapTable(player.Tables).LastLevel;
}

/// <summary>What a client has last said of its battle, beside the level.</summary>
[Saved("battle-standing")]
sealed class BattleStanding
{
    /// <summary>What the boss of the saved level pays.</summary>
    public BigNum BossGold;

    public BigNum HeroDps;
    public int LostBosses;
    public int LastLostLevel;
}
