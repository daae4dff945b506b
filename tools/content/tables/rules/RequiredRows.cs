namespace Tavoro.Content;

/// <summary>The rows that code asks for by their numbers, and how many rows it counts on.</summary>
sealed class RequiredRows : RuleSet
{
    /// <summary>The effects that forms play.</summary>
    public const string FormEffects = """
        21 22 26 34-39 43 44 51 61 71 81 82 91 101 203-207 210 211 220-223 240 241 251-253 300-303 8101-8103 8111 8121 10002
        10901-10903 40201
        """;

    /// <summary>The lines of the profile that the code fills by itself, and that must be there.</summary>
    public const string ProfileLines = "1003 1004 1006 1007 1010 2001-2004 3001 3003-3006";

    public const string Forms = """
        10000-10002 10004 10005 10090-10102 10104-10110 10201-10203 10205-10211 10221 10231 10241 10242 10301-10305 10310 10320 10331
        10341 10401-10405 10501-10503 10507 10701-10703 10901 10902 11001 20001-20003 20005-20008 20101 20104 20201 20301-20303
        20401-20403 20501-20504 20701-20712 20801 30501-30504 30801 30802 31001 31301-31303 31401 31402 31501 31601 31701 31702 31801
        31901-31903 32000 32100 32200 32210 32220 32221 32230 40101 40102 40201 40211-40214 40301 40801-40803 40901 41001 41002
        50101-50105 50201-50205 50211 50301-50310 50401 50701 50702 50901 51101 51102 51900-51904 60101 60201-60205 70001-70005 70101
        70201 70301 80100 100701 100702 100800-100802
        """;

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
        ["EventInfo"] = "100001-100029 100031-100039 100041-100048 100050-100061",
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
        ["SystemInfo"] = """
            10002 10101-10104 10201-10204 10206-10209 10221-10223 10301 10302 10304 10306 10307 10310-10313 10332-10336 10401 10501
            10504-10508 10701 11001 20101-20104 20201 20211-20214 20301 20311 20401 20501 20701 20704-20707 20709 20801-20803 30501
            30800-30807 31000-31003 31300-31308 31701 31711-31717 31901 31911-31914 32000 32100 32200 32201 32211-32213 32231 32232
            32300 32500 40101 40111 40112 40201 40211-40216 40301 40800-40807 40900 41001 41011 41012 50111 50112 50204 50401 50501
            51101 51900 70005 70011-70014 70201 70301 80100-80104 100200 100400 100500 100600
            """,
        ["TicketInfo"] = "10036 10079",
        ["UIFormInfo"] = Forms,
        ["UnionBossReward"] = "9",
    };

    static readonly (string Table, int Rows)[] ExactSizes =
    [
        ("AltarQuiltyInfo", 20), ("FieldBossInfo", 1), ("FruitInfo", 11), ("GodSmashInfo", 9), ("PartInfo", 5), ("PrivilegeCardInfo", 6),
        ("QualityInfo", 5), ("UnionBossActivityInfo", 20),
    ];

    // The guild's altar fights as mercenary 20; a random name joins two rows.
    static readonly (string Table, int Rows)[] LeastSizes =
        [("BattleBoxAdInfo", 1), ("MercenaryInfo", 20), ("PlayerNameInfo", 2), ("SkyTreeInfo", 6), ("UnionTaskInfo", 4)];

    [Rule]
    void RowsThatCodeNamesExist()
    {
        foreach (var (table, ids) in ByTable)
        {
            foreach (var id in Ids(ids)) CheckStoppedException.Contain(id => Row(table, id), id);
        }
    }

    [Rule]
    void TablesHaveTheSizesThatCodeCountsOn()
    {
        foreach (var (table, rows) in ExactSizes) Tables[table].Expect(Tables[table].Rows.Count == rows, "Id", $"{rows} rows");
        foreach (var (table, rows) in LeastSizes) Tables[table].Expect(Tables[table].Rows.Count >= rows, "Id", $"{rows} rows or more");
    }
}
