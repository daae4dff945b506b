using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>Pigs and sheep, which take turns to fly across the battle with a present.</summary>
/// <param name="run">Owns the timers.</param>
/// <param name="last">What has flown last in the run before.</param>
sealed class FlyingCreatures(BattleData progress, Scope run, EnumFlyEvent? last)
{
    const double RedBagChance = 0.5;

    /// <summary>The seconds by which the second of two sheep follows, so that each can be seen and tapped.</summary>
    const float SecondSheepDelay = 1.5f;

    /// <summary>The game time at which the next creature is due.</summary>
    double NextFlyPig;

    Job? fastAttackTimer;

    /// <summary>What has flown last.</summary>
    public EnumFlyEvent? Last { get; private set; } = last;

    /// <summary>Whether the pig strikes for the player.</summary>
    public bool IsPigAttacking => fastAttackTimer is { IsRunning: true };

    /// <summary>Claims the present of a tapped creature.</summary>
    public static void Claim(int type) =>
        HotfixCommandHandler.Instance.AddCommand(Command_PullFlyEvent, new FlyEventSendData(type), againSend: true);

    /// <summary>Shows what a sheep has answered with. Only the latest offer can be claimed, so it takes the place of one that is shown.</summary>
    public static void ShowOffer(NetStringValue offer)
    {
        if (string.IsNullOrEmpty(offer.Value)) return;

        Foreground.ShowAnswer(() =>
        {
            UiManager.Instance.CloseFormIfOpen(UIFormId.FlySheepRewardForm);
            UiManager.Instance.ShowForm(UIFormId.FlySheepRewardForm, offer.Value);
        });
    }

    /// <summary>Claims the sheep's offer, whose advert has been watched.</summary>
    public static void ClaimOffer() => HotfixCommandHandler.Instance.AddCommand(Command_PullFlyEventReward, againSend: true);

    /// <summary>Begins the wait for the next creature.</summary>
    public void Await() => NextFlyPig = Time.Now + ParamDao.Instance.FlyEventSeconds;

    /// <summary>Sends the next creature if it is due.</summary>
    public void SendDue()
    {
        if (progress.mMaxMapLevel < BattleDao.FirstFlyingLevel || NextFlyPig >= Time.Now) return;

        Await();
        Last = Last == EnumFlyEvent.FlyPig ? DrawSheep() : EnumFlyEvent.FlyPig;
        Show(Last.Value);

        var comesTwice = Last == EnumFlyEvent.FlySheep
            && Stage.Dice.NextDouble() < (double)BattleTotals.Fresh(EnumPropertyType.SecondSheep);
        if (comesTwice) Timers.After(run, SecondSheepDelay, () => Show(EnumFlyEvent.FlySheep));
    }

    /// <summary>Lets the pig strike for its whole time from now on.</summary>
    public void StrikeAsPig()
    {
        fastAttackTimer?.Cancel();
        TellHero(strikes: true);
        fastAttackTimer = Timers.After(run, ParamDao.Instance.PigAttackSeconds, () => TellHero(strikes: false));
    }

    static void Show(EnumFlyEvent type) => UiManager.Instance.ShowForm(UIFormId.FlyPigForm, type);

    static EnumFlyEvent DrawSheep()
    {
        var redBags = ArticleDao.Instance.GetArticleCount(ArticleType.RedBagSheep);
        GMDebug.LogWarning($"RedBagSheep:{redBags}");
        return redBags >= 1 && Stage.Dice.NextDouble() < RedBagChance ? EnumFlyEvent.RedBagFlySheep : EnumFlyEvent.FlySheep;
    }

    void TellHero(bool strikes) => GMNotification.Fire(this, HeroEventArgs.Create(HeroEventType.FireFlyPigAutoAttack, strikes));
}
