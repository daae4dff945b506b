namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>
/// What a sensible player does with one feature, through its store. <see cref="SensiblePlayer"/> finds every habit by itself.
/// </summary>
/// <param name="feature">The habit rests until this is open.</param>
/// <param name="seconds">The time between two looks at it.</param>
abstract class Habit(EnumSystemId feature = EnumSystemId.Hero, double seconds = Habit.NowAndThen)
{
    protected const double Often = 15, NowAndThen = 300, Seldom = 1200, Daily = 86_400;

    /// <summary>The diamonds that are kept for what a task may ask.</summary>
    const int Savings = 100;

    /// <summary>So many of anything but the small change are enough.</summary>
    const int Plenty = 20, DearestSmallChange = 5;

    const double SecondsPerDeed = 0.75, WhenAsked = 45, OftenEnough = 60;

    bool isRested = true;

    public Game Game { protected get; set; } = null!;

    /// <summary>The game time of the last look; before the first, long ago.</summary>
    public double LastLook { get; private set; } = double.MinValue;

    /// <summary>Whether the battle suffers when this waits for the rest.</summary>
    public bool IsFrequent => seconds <= OftenEnough;

    /// <summary>Whether the main task waits for what this brings about.</summary>
    public bool IsAsked => Deeds.Any(IsAskedFor);

    /// <summary>The task events that this habit brings about: while the main task waits for one, it is looked at often.</summary>
    protected virtual int[] Deeds => [];

    protected static BattleDao Battle => BattleDao.Instance;

    protected static UserDao User => UserDao.Instance;

    protected static int HighestStage => Battle.mBattleData.mMaxMapLevel;

    /// <summary>Acts if it is time to, and says whether it has.</summary>
    public bool Look()
    {
        var waited = Time.Real - LastLook;
        var isDue = isRested || waited >= seconds || (waited >= WhenAsked && IsAsked);
        if (!isDue || !IsOpen(feature)) return false;

        isRested = false;
        LastLook = Time.Real;
        Act();
        return true;
    }

    /// <summary>An evening begins.</summary>
    public virtual void Wake() => isRested = true;

    protected static bool IsOpen(EnumSystemId id) => SystemDao.Instance.SystemIsOpen(id);

    protected static int Held(ArticleType article) => Held((int)article);

    protected static int Held(int article) => int.CreateSaturating(ArticleDao.Instance.GetArticleCount(article));

    protected static bool Holds(IEnumerable<RewardData> price) => price.All(part => Held(Server.Rewards.IdOf(part)) >= part.nums);

    protected static bool Holds(IEnumerable<KeyValuePair<int, int>> price) => price.All(part => Held(part.Key) >= part.Value);

    /// <summary>Whether goods are worth paying for: the bag does not hold plenty of them already.</summary>
    protected static bool IsWanted(string goods) => IsWanted(Tool.GetRewards(goods));

    protected static bool IsWanted(IEnumerable<RewardData> goods) => goods.Select(Server.Rewards.IdOf).Any(id =>
        HotfixGameEntry.DataTable.Find<GMArticleInfo>(id) is not { DiamondCost: > DearestSmallChange } || Held(id) < Plenty);

    /// <summary>Whether an offer of an exchange is still to be had, can be paid and is wanted.</summary>
    protected static bool IsBargain(ExchangeItemData offer) =>
        !offer.IsUsedUp && Holds(Tool.GetRewards(offer.mCostReward)) && IsWanted(offer.mHarvestReward);

    protected static bool CanSpare(int diamonds) => Held(ArticleType.Diamond) >= diamonds + Savings;

    /// <summary>Whether the main task waits for this event.</summary>
    protected static bool IsAskedFor(int taskEvent) =>
        TaskDao.Instance.Record.mTaskItemData is { State: ClaimState.Waiting } task && task.WaitsFor(taskEvent);

    protected abstract void Act();

    /// <summary>Makes a request. That takes the time of finding its button, in which the field is not tapped.</summary>
    protected void Do(Action request)
    {
        request();
        Game.Wait(SecondsPerDeed);
    }

    protected void DoEach<T>(IEnumerable<T>? things, Action<T> request)
    {
        foreach (var thing in things?.ToList() ?? []) Do(() => request(thing));
    }

    /// <summary>
    /// Repeats a request for as long as it is worth it; a refusal that changes nothing must not hold the player for ever.
    /// </summary>
    protected void DoWhile(Func<bool> isWorthIt, Action request, int most = 40)
    {
        for (var done = 0; done < most && isWorthIt(); done++) Do(request);
    }

    /// <summary>Watches as many adverts of a place as the day allows.</summary>
    protected void WatchAdverts(int place, int data = 0, int most = 5) =>
        DoWhile(() => AdDao.Instance.GetLeftCount(place) > 0, () => AdDao.Instance.PlayAd(place, data), most);
}
