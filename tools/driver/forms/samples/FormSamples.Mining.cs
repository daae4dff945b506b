/*
 * Opens the mining level choice and the sky tree forms, which share one sample trunk.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;

sealed partial class FormSamples
{
    const int SilverMine = 4, Trunk = 2;

    public void MiningSelect()
    {
        // Changes only the client's copy, and needs the current queue to exist.
        MiningDao.Instance.GetQueue(MiningDao.Instance.CurrQueueId)!.mLevel = SilverMine;
        UI.ShowForm(UIFormId.MiningSelect);
    }

    public void SkyTreeUnLockForm() => UI.ShowForm(UIFormId.SkyTreeUnLockForm, Trunk);

    public void SkyTreeUpgradeForm() => UI.ShowForm(UIFormId.SkyTreeUpgradeForm, Trunk);
}
