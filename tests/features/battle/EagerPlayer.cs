namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>How a player stood on reaching a level for the first time.</summary>
readonly record struct Arrival(int Level, double Minutes, int HeroLevel, int BossesLost);

/// <summary>
/// Plays the whole game alone: taps the field five times a second, spends every coin on hero levels, and after a lost boss
/// fights on until a quarter stronger before pressing the boss's button.
/// </summary>
sealed class EagerPlayer(Game game)
{
    const int StepsPerTap = Time.StepsPerSecond / 5;
    const float GrowthBeforeRetry = 1.25f;
    const string BossButton = "TopNode/TopBattleNode/Button";

    readonly View home = game.Form(UIFormId.HomeForm);
    readonly double start = Time.Now;
    double lastPurchase;

    /// <summary>The hero's damage when the boss was lost; none while the way is open.</summary>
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

    public void PlayUntil(Func<bool> isDone)
    {
        while (!isDone())
        {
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
        if (User.CanUpgradeLevel(isAll: true) is { AddLevel: > 0 } offer && User.UpgradeLevel(offer.AddLevel)) lastPurchase = Seconds;
    }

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
            lostWith = Battle.HeroDps;
            LostBosses.Add(Battle.mBattleData.mMapLevel);
        }
        else if (Battle.HeroDps >= damage * GrowthBeforeRetry && !game.IsOpen(UIFormId.BattleFailForm))
        {
            lostWith = null;
            home.Tap(BossButton);
        }
    }
}
