/*
 * Opens the slots pack offer and the turntable exchange, whose activity is first set running
 * through RunActivities.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;

sealed partial class FormSamples
{
    public void SlotsGetLotteryNumberForm() => FestivalPropItem.OfferPacks(new(SlotsDao.Activity, 0, 0));

    public void FestivalTurntableExchangeForm()
    {
        RunActivities(TurntableDao.Activity);
        UI.ShowForm(UIFormId.FestivalTurntableExchangeForm);
    }
}
