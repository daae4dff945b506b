using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

// Pigs and sheep take turns to fly across the battle with a present.
public sealed partial class BattleDao
{
    /// <summary>The record that a player needs before anything flies.</summary>
    public const int FirstFlyingLevel = 21;

    const double RedBagChance = 0.5;

    /// <summary>The seconds by which the second of two sheep follows, so that each can be seen and tapped.</summary>
    const float SecondSheepDelay = 1.5f;

    EnumFlyEvent? flyType;

    /// <summary>The game time at which the next creature is due.</summary>
    double NextFlyPig;

    Job? fastAttackTimer;

    /// <summary>Whether the pig strikes for the player.</summary>
    public bool IsPigAttacking => fastAttackTimer is { IsRunning: true };

    /// <summary>Claims the present of a tapped creature. The pig's gold travels only with the answer, so it outlives a dead link.</summary>
    public void FlyEvent(int type) => Send(Command_PullFlyEvent, new FlyEventSendData(type), againSend: true);

    /// <summary>Claims the sheep's offer, whose advert has been watched.</summary>
    public void FlyEventReward() => Send(Command_PullFlyEventReward, againSend: true);

    /// <summary>Lets the pig strike for its whole time from now on.</summary>
    public void PigFireFastAutoAttack()
    {
        fastAttackTimer?.Cancel();
        Fire(HeroEventType.FireFlyPigAutoAttack, true);
        var seconds = ParamDao.Instance.PigAttackSeconds;
        fastAttackTimer = Timers.After(run.Scope, seconds, () => Fire(HeroEventType.FireFlyPigAutoAttack, false));
    }

    /// <summary>What one of the pig's gold is worth at this level.</summary>
    public BigNum CalFlyPigGod() => CalEnemyGod(isBoss: true, ignoreBossProperty: true)
        * BattleTotals.Fresh(EnumPropertyType.FlyPigGold) * run.Totals[EnumPropertyType.BattleGold];

    static void ShowCreature(EnumFlyEvent type) => UiManager.Instance.OldShowForm(UIFormId.FlyPigForm, type);

    static EnumFlyEvent DrawSheep()
    {
        var redBags = ArticleDao.Instance.GetArticleCount(ArticleType.RedBagSheep);
        GMDebug.LogWarning($"RedBagSheep:{redBags}");
        return redBags >= 1 && Stage.Dice.NextDouble() < RedBagChance ? EnumFlyEvent.RedBagFlySheep : EnumFlyEvent.FlySheep;
    }

    static void HeroFlyEventRec(NetStringValue offer)
    {
        if (!string.IsNullOrEmpty(offer.Value)) UiManager.Instance.ShowForm(UIFormId.FlySheepRewardForm, offer.Value);
    }

    void AwaitNextCreature() => NextFlyPig = Time.Now + ParamDao.Instance.FlyEventSeconds;

    void FlyEvent()
    {
        if (mBattleData.mMaxMapLevel < FirstFlyingLevel || !relive.IsFighting || NextFlyPig >= Time.Now) return;

        AwaitNextCreature();
        flyType = flyType == EnumFlyEvent.FlyPig ? DrawSheep() : EnumFlyEvent.FlyPig;
        ShowCreature(flyType.Value);

        var comesTwice = flyType == EnumFlyEvent.FlySheep
            && Stage.Dice.NextDouble() < (double)BattleTotals.Fresh(EnumPropertyType.SecondSheep);
        if (comesTwice) Timers.After(run.Scope, SecondSheepDelay, () => ShowCreature(EnumFlyEvent.FlySheep));
    }
}
