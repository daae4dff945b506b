namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

sealed partial class FormSamples
{
    public void FestivalForm()
    {
        RunActivities(FestivalRechargeDao.Total, FestivalRechargeDao.Daily, FestivalExchangeDao.Spring, FestivalSignInDao.Activity);
        UI.ShowForm(UIFormId.FestivalForm);
    }

    public void FestivalSigninAdForm() =>
        FestivalSignInItem.OfferMakeUp(new() { mReward = """[{"gid":10002,"nums":60},{"gid":10045,"nums":1}]""", mDiamonds = 55 });

    /// <summary>Opens activities for a week that began two days ago.</summary>
    void RunActivities(params int[] ids) => Game.OnServer(player =>
    {
        var week = Period.OfDays(player.World.Today.AddDays(-2), 7);
        foreach (var id in ids) Calendar.Override(player.World, player.Role.AreaId, id, week, week.End);
    });
}
