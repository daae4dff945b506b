/*
 * Opens the membership, battle box and pushed pack forms after the server has granted what they
 * show and Game.Settle has run.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

sealed partial class FormSamples
{
    public void VIPTipForm()
    {
        Game.OnServer(player => Membership.AddPoints(player, 700));
        Game.Settle();
        UI.ShowForm(UIFormId.VIPTipForm);
    }

    public void BattleBoxForm()
    {
        const int Best = 1;
        // A box is dropped only when the client counts none, so repeated calls do not pile them
        // up.
        if (BattleBoxDao.Instance.BoxNum() == 0) Game.OnServer(player => BattleBoxes.TryDrop(player, Best));
        Game.Settle();
        UI.ShowForm(UIFormId.BattleBoxForm);
    }

    public void PushGiftbagForm()
    {
        Game.OnServer(player => PushedPacks.Offer(player, player.Tables.All<GMPurchasePushGiftbagInfo>()[1]));
        Game.Settle();
        UI.ShowGiftBagFormNew(0);
    }
}
