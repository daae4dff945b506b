namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>How a player stood on reaching a level for the first time.</summary>
readonly record struct Arrival(int Level, double Minutes, int HeroLevel, int BossesLost);

/// <summary>
/// Plays the whole game alone: taps the field five times a second, spends every coin on hero levels, and after a lost boss
/// fights on until a quarter stronger before pressing the boss's button. Takes neither the day's blessing nor what flies by:
/// it measures the battle alone, and <see cref="SensiblePlayer"/> the whole game.
/// </summary>
/// <param name="shop">Buys in place of that, and says whether it has.</param>
sealed class EagerPlayer(Game game, Func<bool>? shop = null)
{
    public const int TapsPerSecond = 5;

    const int StepsPerTap = Time.StepsPerSecond / TapsPerSecond;
    const float GrowthBeforeRetry = 1.25f;
    const string BossButton = "TopNode/TopBattleNode/Button";

    readonly View home = game.Form(UIFormId.HomeForm);
    readonly double start = Time.Now;
    double lastPurchase;

    /// <summary>The damage a second when the boss was lost; none while the way is open.</summary>
    BigNum? lostWith;

    public List<Arrival> Arrivals { get; } = [];

    /// <summary>The level of each lost boss, in order.</summary>
    public List<int> LostBosses { get; } = [];

    /// <summary>The most seconds that have passed without a purchase.</summary>
    public double LongestSaving { get; private set; }

    /// <summary>The game time played so far.</summary>
    public double Minutes => Seconds / 60;

    double Seconds => Time.Now - start;

    static BattleDao Battle => BattleDao.Instance;

    static UserDao User => UserDao.Instance;

    /// <summary>What taps and mercenaries deal in a second.</summary>
    public static BigNum Damage => Battle.HeroDps * TapsPerSecond + MercenaryDao.Instance.HasEquipMultipleSumDps;

    public void PlayUntil(Func<bool> isDone)
    {
        SystemDao.Instance.SetLock(EnumSystemId.DailyBuff, true);
        while (!isDone())
        {
            UiManager.Instance.CloseFormIfOpen(UIFormId.FlyPigForm);
            game.Device.Tap(home["ContentNode/BattleNode/EnemyImage"].Node);
            Spend();
            game.Step(StepsPerTap - 1);
            NoteArrival();
            MindTheBoss();
        }
    }

    void Spend()
    {
        LongestSaving = Math.Max(LongestSaving, Seconds - lastPurchase);
        if ((shop ?? BuyHeroLevels)()) lastPurchase = Seconds;
    }

    static bool BuyHeroLevels() => User.CanUpgradeLevel(isAll: true) is { AddLevel: > 0 } offer && User.UpgradeLevel(offer.AddLevel);

    void NoteArrival()
    {
        var level = Battle.mBattleData.mMaxMapLevel;
        if (level > Arrivals.LastOrDefault().Level) Arrivals.Add(new(level, Minutes, User.UserData.mRoleLevel, LostBosses.Count));
    }

    void MindTheBoss()
    {
        if (!Battle.FailMode) return;

        if (lostWith is not { } damage)
        {
            lostWith = Damage;
            LostBosses.Add(Battle.mBattleData.mMapLevel);
        }
        else if (Damage >= damage * GrowthBeforeRetry && !game.IsOpen(UIFormId.BattleFailForm))
        {
            lostWith = null;
            home.Tap(BossButton);
        }
    }
}
