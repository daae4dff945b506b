namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The levels of the hero's active skills. Their use is the client's business, and is only counted here.</summary>
static class Skills
{
    const int NotLearned = 10105;

    /// <summary>The record of a skill; the command is refused for an id that has none.</summary>
    public static SkillItemData Record(Player player, int id) =>
        Battle.Record(player).mSkillItemDatas.Find(skill => skill.mID == id) ?? throw new Refusal(ErrorCode.NoSuchRow);

    // A request that was priced before the previous one was answered names too low a price, and buys nothing.
    [Command(Command_HeroSkillUpgrade)]
    static HeroRec BuyLevels(Player player, UserSendData request)
    {
        var (skill, row) = (Record(player, request.mId), player.Tables.Row<GMHeroSkillInfo>(request.mId));
        var (count, offer) = (request.mLevel, Heroes.Amount(request.mNeedKey, request.mNeedJingDu));
        var isSound = (skill.mUnlock || Profiles.Record(player).mRoleLevel >= row.UnlockLevel)
            && count >= 1 && count <= player.Params.SkillMaxLevel - skill.mLevel
            && Heroes.IsAbout(offer, row.Price(skill.mLevel, count));
        if (!isSound) return new() { mId = skill.mID, mLevel = NetValue.Refused };

        Heroes.PayGold(player, offer);
        skill.mLevel += count;
        skill.mUnlock = true;
        TaskEvents.Report(player, TaskEvent.SkillsLearned, Battle.Record(player).mSkillItemDatas.Count(each => each.mUnlock));
        return new() { mId = skill.mID, mLevel = skill.mLevel };
    }

    [Command(Command_PushSkillStatus)]
    static void CountUse(Player player, PushSkillStatusData report)
    {
        Refusal.Unless(Record(player, report.mId).mUnlock, NotLearned);
        if (!report.mStatus) return;

        TaskEvents.Report(player, TaskEvent.Skill1Used + (report.mId - (int)HeroSkillType.HeroSkill1));
        TaskEvents.Report(player, TaskEvent.AnySkillUsed);
    }
}
