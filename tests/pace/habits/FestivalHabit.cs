/*
 * Visits the festival features one after another, each behind its own check that the system or
 * activity is open. Both SignIn methods and Trade first ask for the page and then act on the data
 * the store holds, so the request has to stay ahead of the claims. Coupons are drawn one at a time
 * until none is held.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Signs in at festivals and the merge celebration, trades what festivals drop, and draws supplies with coupons.</summary>
sealed class FestivalHabit() : Habit(EnumSystemId.FestivalForm, Seldom)
{
    const int Coupon = 10083;

    protected override void Act()
    {
        if (ActivityDao.Instance.IsOpen(FestivalSignInDao.Activity)) SignIn(FestivalSignInDao.Instance);
        // The merge celebration needs both its system unlocked and its sign-in activity running.
        if (IsOpen(EnumSystemId.MergeServer) && ActivityDao.Instance.IsOpen((int)EnumSystemId.MergeServerSignin))
        {
            SignIn(MergeServerSigninDao.Instance);
        }
        foreach (var id in new[] { FestivalExchangeDao.Spring, FestivalExchangeDao.Lantern }.Where(ActivityDao.Instance.IsOpen)) Trade(id);
        if (IsOpen(EnumSystemId.PropsDelivery))
        {
            DoWhile(() => Held(Coupon) > 0, () => PropsDeliveryDao.Instance.SendData(PropsDeliveryDao.Draw, 1));
        }
    }

    void SignIn(FestivalSignInDao store)
    {
        Do(() => store.SendData(FestivalSignInDao.AskPage, 0));
        DoEach(
            store.FestivalSignInData?.mFestivalSignInItemDataList.Where(day => day.mState == FestivalSignInItemData.Due),
            day => store.SendData(FestivalSignInDao.Claim, day.mId));
    }

    /// <summary>
    /// Same steps as for the festival, but this store marks a claimable day in mIsReward with a
    /// ClaimState.
    /// </summary>
    void SignIn(MergeServerSigninDao store)
    {
        Do(store.ReqInfo);
        DoEach(
            store.SigninData?.mWelfareSevenDaySignItemDataList.Where(day => day.mIsReward == ClaimState.Claimable),
            day => store.ReqGetReward(day.mId));
    }

    void Trade(int activity)
    {
        var store = FestivalExchangeDao.Instance;
        Do(() => store.SendData(FestivalExchangeDao.AskPage, activity, 0));
        DoWhile(() => Offer() is not null, () => store.SendData(FestivalExchangeDao.Exchange, activity, Offer()!.mId));

        // Searched again on every turn, because an exchange can use up an offer or the goods to
        // pay for it. Null covers both missing data and no bargain left, and either ends the loop.
        ExchangeItemData? Offer() => store.GetFestivalExchangeData(activity)?.mFestivalExchangeItemDataList.Find(IsBargain);
    }
}
