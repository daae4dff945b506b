/*
 * Gives out the reward of one table row per signed day. Nothing but the tally of signed days is
 * kept: each handler builds its Round anew from the role's age in days and the table's length.
 * Sign serves a free or paid sign-in and MakeUp one earned by an advert; both check the day's
 * status first and then end in Grant, which marks the day and pays for it. The other handlers
 * refuse pointless adverts, push the list again when events go stale and count the red dot.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The daily sign-in. Its rounds follow the role's own days; within a round, a missed day can be made up for.</summary>
static class SignIns
{
    const int CostsParam = 300, AlreadySigned = 40801, NotMissed = 40802;

    [Command(Command_SigninInfo, ReadOnly = true)]
    static SigninData Show(Player player)
    {
        var round = Round.Of(player);
        return new()
        {
            mCurrDay = round.Today,
            mSigninItemDatas = [.. player.Tables.All<GMActivityWelfareSigninInfo>().Select(row => round.Describe(row.Id))],
        };
    }

    [Command(Command_SigninEnter)]
    static SigninData.SigninItemData Sign(Player player, NetIntValue day)
    {
        var round = Round.Of(player);
        var status = round.StatusOf(day.Value);
        Refusal.Unless(status != EnumSigninStatus.Signedin, AlreadySigned);
        // Unknown covers days still to come and numbers below 1, so past this line the day lies
        // between 1 and today.
        Refusal.Unless(status != EnumSigninStatus.Unknown, NotMissed);
        if (status == EnumSigninStatus.AdSignin)
        {
            // A tap from before midnight, when the day was free, may arrive long behind it.
            Refusal.Unless(day.Type == SigninDao.Pays, ErrorCode.Expired);
            Inventory.Take(player, [MakeUpCost(player)]);
        }

        return Grant(player, day.Value);
    }

    [On]
    static void Permit(Player player, AdvertAsked advert)
    {
        // Refuses the advert before it is watched if the round has no missed day. MakeUp still
        // checks the very day, whose status may have changed by then.
        if (advert.Place == SigninDao.AdvertPlace)
            Refusal.Unless(Show(player).mSigninItemDatas.Any(day => day.mStatus == EnumSigninStatus.AdSignin), NotMissed);
    }

    [On]
    static void MakeUp(Player player, AdvertWatched advert)
    {
        if (advert.Place != SigninDao.AdvertPlace) return;

        Refusal.Unless(Round.Of(player).StatusOf(advert.Data) == EnumSigninStatus.AdSignin, NotMissed);
        player.PushAfterReply(Command_SigninEnter, Grant(player, advert.Data));
    }

    [On]
    static void Tell(Player player, EventsStale _) => player.Push(Command_SigninInfo, Show(player));

    [On]
    static void Count(Player player, CountingDots dots)
    {
        var round = Round.Of(player);
        dots.Add(EnumSystemId.WelfareForm1, round.StatusOf(round.Today) == EnumSigninStatus.NotSignin, sum: EnumSystemId.WelfareForm);
    }

    static RewardData MakeUpCost(Player player) =>
        SigninDao.ChooseCost(Tool.GetRewards(player.Params.GetStringValue(CostsParam)), id => Inventory.Count(player, id));

    static SigninData.SigninItemData Grant(Player player, int day)
    {
        Calendar.Demand(player, WelfareNodeInfo.SignIn);
        var round = Round.Of(player);
        // Must precede Describe, which reads the same tally and so answers with the day as signed.
        round.Signed.Add(day);
        Rewards.Give(player, player.Tables.Row<GMActivityWelfareSigninInfo>(day).Reward);
        TaskEvents.Report(player, TaskEvent.SignIns);
        RedDots.Refresh(player);
        return round.Describe(day);
    }

    sealed record Round(int Today, ActivityTally Signed)
    {
        public static Round Of(Player player)
        {
            var length = player.Tables.All<GMActivityWelfareSigninInfo>().Count;
            // With 7 rows, role day 10 gives (10 - 1) % 7 = 2 days before, so today is day 3 and
            // the window began two days ago. All days of a round thus share one window, and with
            // it one tally.
            var daysBefore = (Calendar.RoleDay(player) - 1) % length;
            var window = Period.OfDays(player.World.Today.AddDays(-daysBefore), length);
            return new(daysBefore + 1, ActivityTally.Of(player, WelfareNodeInfo.SignIn, window));
        }

        /// <summary>
        /// The signed test comes first, or a signed today would still look free. If today is 3 and
        /// only day 1 is signed, days 1 to 4 are Signedin, AdSignin, NotSignin and Unknown.
        /// </summary>
        public EnumSigninStatus StatusOf(int day) =>
            Signed.Has(day) ? EnumSigninStatus.Signedin
            : day == Today ? EnumSigninStatus.NotSignin
            : day >= 1 && day < Today ? EnumSigninStatus.AdSignin
            : EnumSigninStatus.Unknown;

        public SigninData.SigninItemData Describe(int day) => new() { mConfigDay = day, mStatus = StatusOf(day) };
    }
}
