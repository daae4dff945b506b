namespace Tavoro.Content;

/// <summary>The games of chance: their odds make up a whole, and their pools can fill their boards.</summary>
sealed class LotteryRules : RuleSet
{
    const int Whole = 100, Gold = 10001;

    /// <summary>The parameters of each board, and how many best and other cells it has.</summary>
    static readonly (int Odds, int BestPool, int OtherPool, int Best, int Others)[] Boards =
        [(2430, 2431, 2432, 2, 6), (2440, 2441, 2442, 2, 6), (2461, 2464, 2465, 4, 12)];

    [Rule]
    void BoardsCanBeDealt()
    {
        foreach (var (odds, bestPool, otherPool, best, others) in Boards)
        {
            var isWhole = Param(odds).Ints is [>= 0 and var each, > 0 and var other] && each * best + other * others == Whole;
            Param(odds).Expect(isWhole, $"percents of {best} best and {others} other cells that make {Whole}");
            ExpectPool(bestPool, best);
            ExpectPool(otherPool, others);
        }
    }

    [Rule]
    void EachGradeOfTheSlotMachinePays()
    {
        Param(2451).Expect(Param(2451).Ints is { Length: 4 } odds && odds.Sum() == Whole, $"four percents that make {Whole}");
        foreach (var id in Ids("2452-2455")) ExpectPool(id, 1);
    }

    // The answer to a draw only shows its prizes, so it cannot carry what the client credits itself.
    void ExpectPool(int id, int least) => Param(id).Expect(
        Param(id).Rewards is var pool && pool.Count >= least
            && pool.All(prize => prize.Goods != Gold && Tables["ArticleInfo"].Has(prize.Goods)),
        $"at least {least} prizes, each an article other than gold");
}
