/*
 * Claims what is ready at each look, in the order sign-in, first days, time online, pass and
 * membership. Sign-in, pass and membership first ask the server for their state, because the
 * claims are picked from the data that the store then holds. The pass and the membership are
 * skipped until their systems are open.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Signs in, and takes the gifts of the first days, of the time online, of the pass and of the membership.</summary>
sealed class WelfareHabit() : Habit(EnumSystemId.WelfareForm, seconds: 780)
{
    /// <summary>Nobody remembers every sign-in: one in so many is made up for later, with a coupon.</summary>
    const int ForgetsEvery = 13;

    protected override int[] Deeds => [TaskEvent.SignIns];

    protected override void Act()
    {
        var hall = WelfareDao.Instance;
        SignIn(SigninDao.Instance);
        if (hall.GetCurrSignInData(0) is { } gift) Do(() => hall.SevenDaySignReward(gift.mId));
        DoEach(hall.Record.mWelfareOnlineItemDatas.Where(one => one.State == ClaimState.Claimable), one => hall.OnlineReward(one.mId));
        if (IsOpen(EnumSystemId.WonderfulActivity)) ClaimPass(RewardDao.Instance);
        if (IsOpen(EnumSystemId.VIPSystem)) ClaimMembership(VipDao.Instance);
    }

    void SignIn(SigninDao store)
    {
        Do(store.ReqInfo);
        // Days 13 and 26 are left out here, as they divide by 13 without a remainder. The next
        // line signs in for days that have come to AdSignin, at most one for each coupon held.
        DoEach(Days(EnumSigninStatus.NotSignin).Where(day => day % ForgetsEvery != 0), store.ReqEnter);
        DoEach(Days(EnumSigninStatus.AdSignin).Take(Held(ArticleType.AdCoupon)), store.ReqEnter);

        IEnumerable<int> Days(EnumSigninStatus status) => store.DicSignin.Where(day => day.Value.status == status).Select(day => day.Key);
    }

    void ClaimPass(RewardDao pass)
    {
        Do(() => pass.SendRewardData(RewardDao.AskPage, 0));
        DoEach(
            pass.RewardFormData?.mRewardItemDataList.Where(tier => tier.mAllowGetReward == PassTierState.Reached),
            tier => pass.SendRewardData(RewardDao.ClaimTier, tier.mId));
    }

    void ClaimMembership(VipDao membership)
    {
        Do(() => membership.SendData(VipDao.Pull, 0));
        // Without data, or at grade 0, there is no present to ask for.
        if (membership.VipData is { mGrade: > 0, mIsEveryDayReward: true }) Do(() => membership.SendData(VipDao.ClaimPresent, 0));
        DoEach(
            membership.Grades.Where(grade => grade.mIsBoxReward == VipGradeData.Claimable),
            grade => membership.SendData(VipDao.ClaimBox, grade.mId));
    }
}
