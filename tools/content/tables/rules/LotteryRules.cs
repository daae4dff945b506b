namespace Tavoro.Content;

/// <summary>The games of chance: their odds make up a whole, and their pools can fill their boards.</summary>
sealed class LotteryRules : RuleSet
{
    const int Whole = 100, Gold = 10001, SlotMachine = 1;

    /// <summary>The game of each board, the parameter with its odds, and how many best and other cells it has.</summary>
    static readonly (int Game, int Odds, int Best, int Others)[] Boards = [(32220, 2430, 2, 6), (100500, 2440, 2, 6), (2, 2461, 4, 12)];

    [Rule]
    void BoardsCanBeDealt()
    {
        foreach (var (game, odds, best, others) in Boards)
        {
            var isWhole = Param(odds).Ints is [>= 0 and var each, > 0 and var other] && each * best + other * others == Whole;
            Param(odds).Expect(isWhole, $"percents of {best} best and {others} other cells that make {Whole}");
            ExpectPool(game, grade: 1, best);
            ExpectPool(game, grade: 0, others);
        }
    }

    [Rule]
    void EachGradeOfTheSlotMachinePays()
    {
        Param(2451).Expect(Param(2451).Ints is { Length: 4 } odds && odds.Sum() == Whole, $"four percents that make {Whole}");
        foreach (var grade in Ids("0-3")) ExpectPool(SlotMachine, grade, 1);
    }

    // The answer to a draw only shows its prizes, so it cannot carry what the client credits itself.
    [Rule("PrizePoolInfo")]
    void NoPrizeIsGold(SourceRow prize) => prize["Goods"].Expect(prize["Goods"].Int != Gold, "an article other than gold");

    void ExpectPool(int game, int grade, int least)
    {
        var pool = Tables["PrizePoolInfo"].Where("Game", game).Count(prize => prize["Grade"].Int == grade);
        Tables["PrizePoolInfo"].Expect(pool >= least, "Grade", $"at least {least} prizes of grade {grade} for game {game}");
    }
}
