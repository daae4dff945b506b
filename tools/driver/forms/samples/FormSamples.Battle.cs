/*
 * Opens the boss forecast for the map id after the current one.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;

sealed partial class FormSamples
{
    public void BossForecastForm() => UI.ShowForm(UIFormId.BossForecastForm, MapDao.Instance.MapId + 1);
}
