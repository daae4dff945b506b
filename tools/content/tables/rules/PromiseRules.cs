/*
 * Compares what players are told or promised with the numbers in the tables. One group of rules
 * adds up chances, a second searches activity rules, help texts, letters and chat for the real
 * numbers and gift codes, and a third checks that rewards grow with place or step. The text rules
 * write a number as the texts do, through InChinese, and look for it there, so a changed parameter
 * needs its text changed too. The reward rules turn each reward into diamonds with Worth and
 * compare neighbours in ExpectGrowingWorth.
 */
using System.Text.RegularExpressions;

namespace Tavoro.Content;

/// <summary>What players are told is true: odds add up, texts name the real numbers, and a better place never pays less.</summary>
sealed class PromiseRules : RuleSet
{
    /// <summary>
    /// The index of a sign is its value, so the order matters: Digits[3] is 三. The help text
    /// pattern uses it as a set of signs too.
    /// </summary>
    const string Digits = "零一二三四五六七八九";

    /// <summary>Parameters that list chances in percent, with how many fields of the wheel or machine have each.</summary>
    static readonly (int Param, int[] Fields)[] Odds =
        [(2451, []), (2461, [4, 12]), (2440, [2, 6]), (2430, [2, 6]), (1803, [0, 0, 1, 1, 1])];

    /// <summary>Tables of rewards by place, and the column that tells their rankings apart.</summary>
    static readonly (string Table, string Column)[] Rankings =
        [("CrossServerLeagueInfo", "Level"), ("WorldBossRewardInfo", "SystemId"), ("RushRankingRewardInfo", "Type")];

    /// <summary>Help texts that name an entry of a parameter, and the pattern of the unit behind it.</summary>
    static readonly (int Help, int Param, int Entry, string Unit)[] ToldNumbers =
    [
        (4, 6, 0, "[种只]"), (4, 600, 0, "[缕份个]"), (5, 96, 0, "秒"), (5, 2402, 0, "次"), (9, 508, 0, "次"), (9, 511, 0, "秒"),
        (9, 507, 0, "次"), (9, 507, 1, "次"), (9, 517, 0, "秒"), (11, 213, 0, "级"), (13, 101, 0, "级"), (18, 151, 0, "个小时"),
        (18, 152, 0, "个小时"), (18, 153, 0, "[颗枚只个]"), (12001, 401, 0, "秒"), (12001, 411, 0, "级"),
    ];

    [Rule]
    void ChancesOfParametersAddUp()
    {
        foreach (var (id, fields) in Odds)
        {
            var chances = Param(id).Numbers;
            // Without fields the chances are simply added. With them each chance is multiplied by
            // its number of fields: 20 and 10 on 2 and 6 fields give 40 + 60 = 100. A field count
            // of 0 leaves a number out, as with the first two of row 1803.
            var total = fields is [] ? chances.Sum() : chances.Zip(fields, (chance, count) => chance * count).Sum();
            Param(id).Expect(IsWhole(total), $"chances of 100 in all, not {total:0.##}");
        }
        // The first number of each entry is no weight and is skipped: 7, 60 and 40 make 100.
        foreach (var entry in Param(2903).Split('|')) entry.Expect(IsWhole(entry.Numbers.Skip(1).Sum()), "weights of 100 in all");
    }

    [Rule]
    void ChancesOfTablesAddUp()
    {
        Tables["BattleBoxAdInfo"].Expect(IsWhole(Total("BattleBoxAdInfo", "Probability")), "Probability", "100 in all");
        Tables["EquipUpGradeInfo"].Expect(IsWhole(Total("EquipUpGradeInfo", "Prob")), "Prob", "100 in all");
        // These chances may stay below 100 in all, unlike the two tables above.
        Tables["BattleDropInfo"].Expect(Total("BattleDropInfo", "Probability") <= 100, "Probability", "100 at most in all");

        double Total(string table, string column) => Tables[table].Cells(column).Sum(chance => chance.Number);
    }

    [Rule]
    void ActivitiesTellTheirRealChances()
    {
        foreach (var (activity, odds) in new[] { (1, 2451), (2, 2461), (100500, 2440) })
        {
            var rules = Row("ActivityDataInfo", activity)["Context"];
            // The first three chances at most are looked for, without their decimals, as 百分之 and
            // the numeral: 15 becomes 百分之十五.
            foreach (var told in Param(odds).Numbers.Take(3).Select(chance => "百分之" + InChinese((int)chance)))
                rules.Expect(rules.Text.Contains(told), $"{told}, as ParamInfo {odds} draws it");
        }
    }

    [Rule]
    void HelpTextsTellTheRealNumbers()
    {
        foreach (var (help, param, entry, unit) in ToldNumbers)
        {
            // Entry counts from 0. If the parameter has no such entry the number becomes 0, and
            // the text is searched for that.
            var (text, number) = (Row("HelpInfo", help)["Desc"], (int)Param(param).Numbers.ElementAtOrDefault(entry));
            // The number may stand in digits or in Chinese numerals, and 2 also as 两, the form
            // used before a unit.
            var spellings = $"{number}|{InChinese(number)}{(number == 2 ? "|两" : "")}";
            // The look-behind refuses a match that is the tail of a larger number, so 5秒 is not
            // found in 15秒, nor 五秒 in 十五秒. One space before the unit is allowed.
            var told = Regex.IsMatch(text.Text, $@"(?<![\d{Digits}十百])({spellings}) ?{unit}");
            text.Expect(told, $"{number} {unit}, as ParamInfo {param} says");
        }
    }

    // A word in capitals is a gift code.
    [Rule]
    void LettersAndSmallTalkNameRealGiftCodes()
    {
        var codes = Tables["ExchangeCodeInfo"].Where("Channels", 0).ConvertAll(code => code["Gift"].Text);
        foreach (var text in Tables["LetterInfo"].Cells("Content").Concat(Tables["ChatInfo"].Cells("Desc")).Append(Param(2310)))
        {
            // Takes whole runs of four or more capitals. A run that touches a digit or follows #
            // is passed over, so a colour such as #FFAABB is not taken for a code.
            foreach (Match word in Regex.Matches(text.Text, "(?<![#0-9A-Z])[A-Z]{4,}(?![0-9A-Z])"))
                text.Expect(codes.Contains(word.Value), $"a code of ExchangeCodeInfo for all channels, not {word}");
        }
    }

    [Rule]
    void ABetterPlaceNeverPaysLess()
    {
        foreach (var (table, column) in Rankings)
        {
            // Rows of a ranking are expected from the best place down, so they are reversed to let
            // the worth rise. The result depends on the order of rows in the table.
            foreach (var ranking in Tables[table].By(column)) ExpectGrowingWorth(ranking.Reverse().Select(place => place["Reward"]));
        }
    }

    [Rule]
    void AHigherStepNeverPaysLess()
    {
        // Steps and tiers are compared in table order, without reversing, so the lowest must come
        // first.
        foreach (var kind in Ids("1-3"))
            ExpectGrowingWorth(Tables["ActivityWelfareRebateInfo"].Where("RebateType", kind).Select(step => step["Reward"]));
        foreach (var ladder in Tables["RechargeTierInfo"].By("Activity")) ExpectGrowingWorth(ladder.Select(tier => tier["Reward"]));
    }

    void ExpectGrowingWorth(IEnumerable<Cell> rewards)
    {
        // Equal worth passes, and a single reward has no neighbour to be compared with.
        foreach (var (lower, higher) in rewards.Neighbours())
            higher.Expect(Worth(higher) >= Worth(lower), $"the worth of the step below at least, {Worth(lower):0.##} diamonds");
    }

    /// <summary>
    /// Adds count times price in diamonds: 3 of article 6 and 200 of article 10064 make 300 + 10 =
    /// 310. An id without an article adds nothing.
    /// </summary>
    double Worth(Cell rewards) => rewards.Rewards.Sum(reward => reward.Count * reward.Goods switch
    {
        // Diamonds themselves, and two things that are never sold singly.
        10002 => 1,
        10064 => 0.05,
        6 => 100,
        var article => Articles.Has(article) ? Articles.Row(article)["DiamondCost"].Int : 0,
    });

    /// <summary>
    /// The margin absorbs rounding in sums of fractions: 99.995 passes, 99.98 does not.
    /// </summary>
    static bool IsWhole(double percent) => Math.Abs(percent - 100) < 0.01;

    /// <summary>In Chinese numerals below 100, else in digits.</summary>
    static string InChinese(int number) => number switch
    {
        < 0 or >= 100 => $"{number}",
        < 10 => $"{Digits[number]}",
        _ => $"{(number < 20 ? "" : Digits[number / 10])}十{(number % 10 == 0 ? "" : Digits[number % 10])}",
    };
}
