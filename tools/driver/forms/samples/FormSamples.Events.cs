/*
 * Opens the festival, server merge and welfare forms, first putting the activities they show into
 * a running state. RunActivities does so on the server's calendar and is shared with the lottery
 * samples; the welfare samples work on client data alone.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

sealed partial class FormSamples
{
    public void FestivalForm()
    {
        RunActivities(FestivalRechargeDao.Total, FestivalRechargeDao.Daily, FestivalExchangeDao.Spring, FestivalSignInDao.Activity,
            TurntableDao.Activity);
        UI.ShowForm(UIFormId.FestivalForm);
    }

    public void FestivalSigninAdForm() =>
        FestivalSignInItem.OfferMakeUp(new() { mReward = """[{"gid":10002,"nums":60},{"gid":10045,"nums":1}]""", mDiamonds = 55 });

    public void MergeServerForm()
    {
        RunActivities(80101, 80102, 80103, 80104);
        UI.ShowForm(UIFormId.MergeServerForm);
    }

    public void WelfareSigninAdForm() => UI.ShowForm(UIFormId.WelfareSigninAdForm, 3);

    public void WelfareSevenDayTipForm()
    {
        // With no current sign-in entry, the last one is marked claimable in the client's store
        // only; the server is not told.
        if (WelfareDao.Instance.GetCurrSignInData(0) is null)
            WelfareDao.Instance.WelfareSevenDaySignData!.mWelfareSevenDaySignItemDataList[^1].mIsReward = ClaimState.Claimable;
        UI.ShowForm(UIFormId.WelfareSevenDayTipForm);
    }

    /// <summary>Opens activities for a week that began two days ago.</summary>
    void RunActivities(params int[] ids) => Game.OnServer(player =>
    {
        // If today is the 10th, the week starts on the 8th and today is its third day.
        var week = Period.OfDays(player.World.Today.AddDays(-2), 7);
        foreach (var id in ids) Calendar.Override(player.World, player.Role.AreaId, id, week, week.End);
    });
}
