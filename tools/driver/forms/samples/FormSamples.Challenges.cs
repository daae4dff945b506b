/*
 * Opens the battle forms of the dragon tower and the field boss, after the client has asked for
 * the data and Game.Settle has run.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

sealed partial class FormSamples
{
    public void DragonTowerBattle()
    {
        DragonTowerDao.Instance.ReqInfo();
        Game.Settle();
        UI.ShowForm(UIFormId.DragonTowerBattle);
    }

    public void FieldBossBattleForm()
    {
        var bosses = FieldBossDao.Instance;
        // A boss already called is kept, so opening the form again neither calls a second one nor
        // restarts the fight.
        if (SystemDao.Instance.SystemIsOpen(EnumSystemId.FieldBoss) && bosses.Record.mBossId == 0)
        {
            Game.OnServer(player => Inventory.Give(player, ArticleType.FieldBossCallNum, 1));
            bosses.CallBoss(HurtBoss.Normal);
            bosses.StartFight(0, HurtBoss.Normal);
            Game.Settle();
        }

        UI.ShowForm(UIFormId.FieldBossBattleForm);
    }
}
