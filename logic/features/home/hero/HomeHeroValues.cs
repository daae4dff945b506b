/*
 * Writes the hero's MP, damage and damage per second, and the mercenaries' damage, into their
 * texts. OnOpen subscribes and then fills them all once; later each changes with its own
 * notification. The hero's two damage figures arrive with the event, while MP and the mercenaries'
 * figure are read anew.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The hero's MP, and what the hero and the mercenaries deal.</summary>
sealed class HomeHeroValues(Node node) : HomeDisplay
{
    readonly Text MPText = node.Find<Text>("MpNode/MPText");
    readonly Image MPImg = node.Find<Image>("MpNode/MpBar/Mp");
    readonly Text HeroDamageText = node.Find<Text>("HeroDamage/DamageValueText");
    readonly Text HeroDpsText = node.Find<Text>("DamageSecond/DamageValueText");
    readonly Text MercenaryText = node.Find<Text>("MercenaryDamage/DamageValueText");

    public override void OnOpen(Subscriptions events)
    {
        events.On(EventId_RefreshMP, RefreshMP);
        events.On<BigNum>(EventId_User, RefreshHeroAtk, ShowHeroDamage);
        events.On<BigNum>(EventId_Home, UpdateDps, dps => HeroDpsText.Value = dps.Show(isCurrency: true));
        events.On(EventId_RefreshMercenaryDPS, RefreshMercenaries);

        RefreshMP();
        // No event has brought a figure yet, so it is calculated for the present level.
        HeroDamageText.Value = BattleDao.Instance.CalHeroDps(UserDao.Instance.UserData.mRoleLevel, tryCal: true).Show(isCurrency: true);
        HeroDpsText.Value = "0";
        RefreshMercenaries();
    }

    void RefreshMP()
    {
        var user = UserDao.Instance;
        // The recovery is multiplied by 60 to give a rate per minute: 0.5 shows as 30.
        MPText.Value = $"{user.MP:F1}/{user.MaxMP:F0}(恢复{user.RecoveryMP * 60:F0}/分钟)";
        MPImg.Fill = user.MP / user.MaxMP;
    }

    void ShowHeroDamage(BigNum damage)
    {
        var text = damage.Show(isCurrency: true);
        // Compares the texts, not the numbers, so a change too small to be seen gives no pulse. It
        // must run before the new text is written.
        if (text != HeroDamageText.Value) HeroDamageText.Node.Parent!.Pulse(0.08f, 0.3f);
        HeroDamageText.Value = text;
    }

    void RefreshMercenaries() => MercenaryText.Value = MercenaryDao.Instance.HasEquipMultipleSumDps.Show();
}
