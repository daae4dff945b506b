namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Signs in, and takes the gifts of the first days, of the time online, of the pass and of the membership.</summary>
sealed class WelfareHabit() : Habit(EnumSystemId.WelfareForm, seconds: 780)
{
    protected override int[] Deeds => [TaskEvent.SignIns];

    protected override void Act()
    {
        var (signIns, hall) = (SigninDao.Instance, WelfareDao.Instance);
        Do(signIns.ReqInfo);
        DoEach(signIns.DicSignin.Where(day => day.Value.status == EnumSigninStatus.NotSignin), day => signIns.ReqEnter(day.Key));
        if (hall.GetCurrSignInData(0) is { } gift) Do(() => hall.SevenDaySignReward(gift.mId));
        DoEach(hall.Record.mWelfareOnlineItemDatas.Where(one => one.State == ClaimState.Claimable), one => hall.OnlineReward(one.mId));
        if (IsOpen(EnumSystemId.WonderfulActivity)) ClaimPass(RewardDao.Instance);
        if (IsOpen(EnumSystemId.VIPSystem)) ClaimMembership(VipDao.Instance);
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
        if (membership.VipData is { mGrade: > 0, mIsEveryDayReward: true }) Do(() => membership.SendData(VipDao.ClaimPresent, 0));
        DoEach(
            membership.Grades.Where(grade => grade.mIsBoxReward == VipGradeData.Claimable),
            grade => membership.SendData(VipDao.ClaimBox, grade.mId));
    }
}
