/*
 * Sells super skills for diamonds and starts them, paid either with an owned article or with one
 * of the day's advert uses. Use checks the kind of payment, lets TakeAdvertUse or TakeArticle
 * collect it, and only then stamps the start time, gives the row's reward and reports the task
 * events. The advert uses are one counter shared by the skills, which both RenewAdverts handlers
 * set back to its full number.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The super skills: bought for diamonds or earned by a few adverts a day. The server keeps when each was last started.</summary>
static class SuperSkills
{
    const int AdvertsADay = 3;

    const int NoneLeft = 10106;

    [Command(Command_HeroBuySSkill)]
    static HeroRec Buy(Player player, UserSendData request)
    {
        var id = RowOf(player, request.mId).Id;
        Inventory.Take(player, ArticleType.Diamond, player.Tables.Row<GMArticleInfo>(id).DiamondCost);
        Inventory.Give(player, id, 1);
        // A count above int.MaxValue is sent as int.MaxValue instead of wrapping to a negative
        // number.
        return new() { mId = id, mNum = int.CreateSaturating(Inventory.Count(player, id)) };
    }

    [Command(Command_HeroUseSSkill)]
    static HeroUseSSkillRec Use(Player player, UserSendData request)
    {
        var row = RowOf(player, request.mId);
        // Every row needs its entry in the battle record, as First throws without one; that
        // happens before anything is paid.
        var skill = Battle.Record(player).mSSkillItemDatas.First(skill => skill.mID == row.Id);
        Refusal.Unless(request.mType is BattleDao.UseOwned or BattleDao.UseByAdvert, ErrorCode.BadArgument);
        if (request.mType == BattleDao.UseByAdvert) TakeAdvertUse(player, row);
        else TakeArticle(player, row, skill);

        // Stamped after the payment, because TakeArticle compares the present time with the
        // previous start.
        skill.mStartTimeStamp = player.Now;
        if (row.Reward != "") Rewards.Give(player, row.Reward);
        // The events must follow the order of the article ids: SkillGoods1 gives Skill1Used's
        // super-skill counterpart, and an id one higher gives the event after it.
        TaskEvents.Report(player, TaskEvent.SuperSkill1Used + (row.Id - (int)ArticleType.SkillGoods1));
        TaskEvents.Report(player, TaskEvent.AnySuperSkillUsed);
        return new() { mId = row.Id, mValue = skill.mStartTimeStamp };
    }

    [On]
    static void RenewAdverts(Player player, CountsRenewed _) => RenewAdverts(player, new DayPlayed());

    [On]
    static void RenewAdverts(Player player, DayPlayed _) => Counters.Set(player, EnumGameData.SSkill3AdCount, AdvertsADay);

    static GMHeroSSkillInfo RowOf(Player player, int id) => player.Tables.Demand<GMHeroSSkillInfo>(id);

    static void TakeAdvertUse(Player player, GMHeroSSkillInfo row)
    {
        var left = Counters.Get(player, EnumGameData.SSkill3AdCount);
        Refusal.Unless(row.VideoGet > 0, ErrorCode.BadArgument);
        Refusal.Unless(left > 0, ErrorCode.DailyLimit);
        Counters.Set(player, EnumGameData.SSkill3AdCount, left - 1);
    }

    // A second tap before the first is answered must not waste an article.
    static void TakeArticle(Player player, GMHeroSSkillInfo row, SSkillItemData skill)
    {
        // Duration is in seconds and the stamps in milliseconds: a start at 1,000,000 with a
        // duration of 30 runs until 1,030,000, and at that very moment has ended.
        var isRunning = player.Now < skill.mStartTimeStamp + row.Duration * TimeSpan.MillisecondsPerSecond;
        Refusal.Unless(row.RepeatUse || !isRunning, 0, new HeroUseSSkillRec { mId = row.Id, mValue = NetValue.Refused });
        Refusal.Unless(Inventory.Count(player, row.Id) > 0, NoneLeft);
        Inventory.Take(player, row.Id, 1);
    }
}
