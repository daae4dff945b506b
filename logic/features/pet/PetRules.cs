namespace Tavoro.Hotfix;

/// <summary>The numbers of pets on which client and server must agree.</summary>
public static class PetRules
{
    /// <summary>The rows of ParamInfo.</summary>
    public const int EggSecondsParam = 1, HatchPriceParam = 4, CollectionParam = 6, SummonPriceParam = 600;

    /// <summary>The type of the goods that are pets.</summary>
    public const int GoodsType = 11;

    /// <summary>The flag of the races that ancient spirits can summon and raise.</summary>
    public const int RaisedBySpirits = 2;

    /// <summary>The main type of the articles that pets eat.</summary>
    public const int FoodKind = 39;

    /// <summary>The most eggs that one request hatches.</summary>
    public const int MostEggsAtOnce = 1000;

    const int FirstLevelPrice = 60, PriceStep = 2, LevelsPerStep = 10;

    /// <summary>The meals that can be given at once.</summary>
    public static IReadOnlyList<int> Helpings { get; } = [1, 5, 10];

    /// <summary>The ancient spirits that raise a pet from a level to the next.</summary>
    public static int UpgradePrice(int level) => FirstLevelPrice + PriceStep * ((level - 1) / LevelsPerStep);

    /// <summary>How many of the eggs in stock a kind of hatch takes.</summary>
    public static int EggsOf(int kind, long stock) => kind switch
    {
        PetSendData.HatchOne or PetSendData.HatchOneForDiamonds => 1,
        PetSendData.HatchAll or PetSendData.HatchAllForDiamonds => (int)Math.Min(stock, MostEggsAtOnce),
        _ => 0,
    };

    /// <summary>The articles that pets eat.</summary>
    public static IEnumerable<GMArticleInfo> Foods(ITableSource tables) =>
        tables.All<GMArticleInfo>().Where(row => row.MainType == FoodKind);
}
