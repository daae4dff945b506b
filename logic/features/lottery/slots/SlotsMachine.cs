namespace Tavoro.Hotfix;

/// <summary>The lever and the three reels. They only show a grade that the server has drawn.</summary>
sealed class SlotsMachine(Node node)
{
    const int FirstPrizeSymbol = 1, SecondPrizeSymbol = 2;
    const int LeverSound = 10018;
    const float LeverWay = 44, PullSeconds = 0.6f, ReturnSeconds = 0.4f;

    /// <summary>How long each reel rolls, from left to right.</summary>
    static readonly int[] Beats = [10, 15, 20];

    readonly Node lever = node.Find("Pole/Pole/Image-Pole");
    readonly SlotsItem[] reels =
        [.. new[] { "Left", "Middle", "Right" }.Select(name => new SlotsItem(node.Find($"SlotsBg/{name}/{name}")))];
    int[] stops = [FirstPrizeSymbol, FirstPrizeSymbol, FirstPrizeSymbol];

    /// <summary>Pulls the lever and rolls the reels to the symbols of a grade.</summary>
    public IEnumerable<Wait> Pull(Scope scope, int grade)
    {
        GetsAwardGrade(grade);
        SoundExtension.PlaySound(LeverSound);
        yield return Wait.For(Tween.Start(scope, PullSeconds, PlaceLever));
        yield return Wait.For(Tween.Start(scope, ReturnSeconds, part => PlaceLever(1 - part)));

        var rolling = reels.Select((reel, place) => reel.Start(scope, stops[place], Beats[place])).ToList();
        yield return Wait.For(rolling[^1]);
    }

    /// <summary>Stands still on the symbols of a grade.</summary>
    public void Show(int grade)
    {
        GetsAwardGrade(grade);
        PlaceLever(0);
        foreach (var (reel, symbol) in reels.Zip(stops)) reel.Show(symbol);
    }

    void PlaceLever(float pulled) => lever.Nudge = new(0, -LeverWay * pulled);

    void GetsAwardGrade(int grade)
    {
        GMDebug.Log(LotteryData.NameOf(grade));
        int[] symbols = [.. Enumerable.Range(1, SlotsItem.Symbols)];
        Stage.Dice.Shuffle(symbols);
        stops = grade switch
        {
            LotteryData.Consolation => symbols[..reels.Length],
            LotteryData.First => Alike(FirstPrizeSymbol),
            LotteryData.Second => Alike(SecondPrizeSymbol),
            LotteryData.Third => Alike(symbols.First(symbol => symbol > SecondPrizeSymbol)),
            _ => stops,
        };

        static int[] Alike(int symbol) => [symbol, symbol, symbol];
    }
}
