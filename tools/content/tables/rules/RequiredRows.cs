using System.Text.RegularExpressions;

namespace Tavoro.Content;

/// <summary>The rows that code asks for by their numbers, and how many rows it counts on.</summary>
sealed partial class RequiredRows : RuleSet
{
    /// <summary>The effects that forms play.</summary>
    public const string FormEffects = """
        21 22 26 34-39 43 44 51 61 71 81 82 91 101 203-207 210 211 220-223 240 241 251-253 300-303 8101-8103 8111 8121 10002
        10901-10903 40201
        """;

    /// <summary>The lines of the profile that the code fills by itself, and that must be there.</summary>
    public const string ProfileLines = "1003 1004 1006 1007 1010 2001-2004 3001 3003-3006";

    static readonly Dictionary<string, string> ByTable = new()
    {
        ["ActivityDataInfo"] = "1-8 17-23 28-33 35-38 80101-80104 100200 100500 100600 100701 100702 100800",
        ["AdInfo"] = "1001-1009 1011-1015 1017-1019",
        ["ArticleInfo"] = """
            10001 10002 10004-10014 10016 10018 10019 10027 10030-10032 10034-10037 10042 10045 10050-10065 10073 10079 10083 10200
            100600 100610 100620 100630
            """,
        ["ButtonConfigureInfo"] = "1001 1002",
        ["EffectInfo"] = $"{FormEffects} 401-404 411-413",
        ["EnemyInfo"] = "2012",
        // The hero's stand and glow, coin, gold rain, dart, fruit.
        ["EntityInfo"] = "1001 1201 4001 8105 50301 51001",
        ["ErrorCodeInfo"] = "10",
        ["FieldBossInfo"] = "1",
        ["GameTypeInfo"] = "1001 1003",
        ["GMInfo"] = "1 7 8 1000-1009 1011 1015 1017-1022",
        ["GodEquipInfo"] = "30028",
        ["GoodsInfo"] = "1-6 151 257",
        // The first steps of the guides that code starts or treats by their type.
        ["GuideInfo"] = "1001 2001 3001 8001 9001 10001 13001 16001 17001 22001 23001 24001 26001 27001",
        ["HelpInfo"] = "3-7 9-20",
        ["HeroSkillInfo"] = "20001-20006",
        ["HeroSSkillInfo"] = "10008-10011",
        // The guild boss, the field boss and the two world bosses.
        ["ModelInfo"] = "50001 70001 70002 80001 80002",
        ["NumInfo"] = "1-3",
        ["PlayerStatisticsInfo"] = ProfileLines,
        ["PropertyInfo"] = "1-46 50 51 54 56-72 74 75 77 79 81 85-96 100-102 104-109 125 126 1001",
        ["PullStickScriptInfo"] = "50301",
        ["PurchaseGiftbagInfo"] = "1003",
        ["PurchasePushGiftbagInfo"] = "50501",
        ["RedPointInfo"] = "10800 20007 30800-30808 31001-31003 32000 32100 32500 40301 41001 41011 41012 100100 100400",
        ["RequireItemInfo"] = "10002 10006 10013 10045",
        ["SceneInfo"] = "1",
        ["SoundInfo"] = """
            1-3 5 6 10-12 113 114 10002 10003 10007 10008 10010 10012 10014-10020 10022-10025 10030-10035 10101-10104 11012 11014 12199
            14002-14004 14101-14106 14111-14114 14121-14124 14131-14134 14201-14208 20022 20168 20175 20178 21021 21031
            """,
        ["StatisticsPlayerPropertyInfo"] = "1-10 12 14 16 18-26",
        ["TicketInfo"] = "10036 10079",
        ["UnionBossReward"] = "9",
    };

    /// <summary>The tables that have one row for each number but 0 which a type of the game module names.</summary>
    static readonly (string Table, string Type)[] Numbered =
        [("EventInfo", "TaskEvent"), ("SystemInfo", "EnumSystemId"), ("UIFormInfo", "UIFormId")];

    static readonly (string Table, int Rows)[] ExactSizes =
    [
        ("AltarQuiltyInfo", 20), ("FieldBossInfo", 1), ("FruitInfo", 11), ("GodSmashInfo", 9), ("PartInfo", 5), ("PrivilegeCardInfo", 6),
        ("QualityInfo", 5), ("UnionBossActivityInfo", 20),
    ];

    // The guild's altar fights as mercenary 20; a random name joins two rows.
    static readonly (string Table, int Rows)[] LeastSizes =
        [("BattleBoxAdInfo", 1), ("MercenaryInfo", 20), ("PlayerNameInfo", 2), ("SkyTreeInfo", 6), ("UnionTaskInfo", 4)];

    /// <summary>A constant or a member of an enumeration, with its number.</summary>
    [GeneratedRegex(@"(\w+) = ([1-9]\d*)[,;]")]
    private static partial Regex Member { get; }

    [Rule]
    void RowsThatCodeNamesExist()
    {
        foreach (var (table, ids) in ByTable)
        {
            foreach (var id in Ids(ids)) CheckStoppedException.Contain(id => Row(table, id), id);
        }
    }

    [Rule]
    void TablesAndCodeHaveTheSameNumbers()
    {
        foreach (var (table, type) in Numbered)
        {
            var members = MembersOf(type);
            foreach (var (id, name) in members) Tables[table].Expect(Tables[table].Has(id), "Id", $"a row {id}, for {type}.{name}");
            foreach (var id in Tables[table].Cells("Id")) id.Expect(members.ContainsKey(id.Int), $"a number that {type} names");
        }
    }

    [Rule]
    void TablesHaveTheSizesThatCodeCountsOn()
    {
        foreach (var (table, rows) in ExactSizes) Tables[table].Expect(Tables[table].Rows.Count == rows, "Id", $"{rows} rows");
        foreach (var (table, rows) in LeastSizes) Tables[table].Expect(Tables[table].Rows.Count >= rows, "Id", $"{rows} rows or more");
    }

    static Dictionary<int, string> MembersOf(string type)
    {
        using var source = new StreamReader(typeof(RequiredRows).Assembly.GetManifestResourceStream(type)!);
        return Member.Matches(source.ReadToEnd()).ToDictionary(member => int.Parse(member.Groups[2].Value), member => member.Groups[1].Value);
    }
}
