namespace Tavoro.Content;

/// <summary>Tasks and achievements, and the events that they count.</summary>
sealed class TaskRules : RuleSet
{
    const int MainTask = 1, SkillsLearned = 100051, PetsOwned = 100026;

    /// <summary>The events that the code sends as a new total; all others add up.</summary>
    static readonly HashSet<int> Totals =
        [.. Ids("100001 100013 100014 100024 100026 100029 100033 100036 100041 100046 100048 100050 100051 100059")];

    /// <summary>
    /// Events that another counts along with: the purchases behind levels, a pet's level in each egg, and the dust that a relive brings
    /// and a divine piece takes.
    /// </summary>
    static readonly Dictionary<int, int> CountedToo = new()
    {
        [100013] = 100042, [100024] = 100045, [100027] = 100041, [100015] = 100007, [100005] = 100007, [100043] = 100007,
    };

    /// <summary>Events of which the very first raises a total: a skill that is used was learned, and the first egg holds the first pet.</summary>
    static readonly Dictionary<int, int> FirstRaises =
        new([.. Ids("100017-100022").Select(use => KeyValuePair.Create(use, SkillsLearned)), new(100027, PetsOwned)]);

    static readonly string[] Claimable = ["BattleTaskInfo", "TaskBoxInfo", "CarnivalBagInfo", "MilestoneInfo"];

    static readonly (string Table, string Event, string Goal)[] Goals =
    [
        ("BattleTaskInfo", "EventId", "EventNum"), ("AchievementInfo", "EventId", "EventNum"), ("GuideQuestInfo", "Event", "Num"),
        ("ActivityWelfareRebateInfo", "EventId", "TargetNum"),
    ];

    [Rule("EventInfo")]
    void EventsCountAsTheyAreSent(SourceRow row)
    {
        var kind = row["EventType"];
        if (Totals.Contains(row.Id)) kind.Expect(kind.Int != 1, "2, as the code sends a total");
        else kind.ExpectInt(1, "as the code sends a gain");
    }

    [Rule]
    void TheStarsOfAnAchievementRise()
    {
        var achievements = Tables["AchievementInfo"];
        foreach (var chain in achievements.By("TaskType"))
        {
            chain.Select(star => star["TaskSort"]).ExpectCounting(1);
            chain.Select(star => star["EventNum"]).ExpectRising();
            foreach (var star in chain) star["EventId"].ExpectInt(chain.First()["EventId"].Int, "the event of its first star");
        }
        foreach (var target in Tables["AchievementStarInfo"].Cells("TargetStar"))
            target.Expect(target.Int <= achievements.Rows.Count, $"no more than the {achievements.Rows.Count} stars there are");
    }

    [Rule("BattleTaskInfo")]
    void OnlyAchievementsCountBigNumbers(SourceRow task) =>
        task["EventId"].Expect(task["EventId"].Int is not (100008 or 100014 or 100046), "an event of whole numbers");

    // A task that counts what was done before it would else be complete as it comes.
    [Rule]
    void LaterMainTasksAskForMore()
    {
        var tasks = Tables["BattleTaskInfo"].Where("TaskType", MainTask);
        tasks.Select(task => task["TaskSort"]).ExpectRising();

        Dictionary<int, int> done = [];
        foreach (var task in tasks)
        {
            var (deed, goal) = (task["EventId"].Int, task["EventNum"].Int);
            var before = done.GetValueOrDefault(deed);
            var isStanding = Totals.Contains(deed) || task["SinceEver"].Int == 1;
            if (isStanding) task["EventNum"].Expect(goal > before, $"more than the {before} that the tasks before it have brought about");

            done[deed] = isStanding ? Math.Max(before, goal) : before + goal;
            if (CountedToo.TryGetValue(deed, out var other)) done[other] = Math.Max(done.GetValueOrDefault(other), done[deed]);
            if (before == 0 && FirstRaises.TryGetValue(deed, out var total)) done[total] = done.GetValueOrDefault(total) + 1;
        }
    }

    // A role's book of claims tells them apart by their ids alone.
    [Rule]
    void NothingToClaimHasTheIdOfAnother()
    {
        HashSet<int> taken = [];
        foreach (var id in Claimable.SelectMany(table => Tables[table].Cells("Id")))
            id.Expect(taken.Add(id.Int), "an id that no other task, box, gift bag or chapter has");
    }

    // A goal that nobody can reach blocks its list.
    [Rule]
    void GoalsAreWithinReach()
    {
        var reach = HighestValues();
        foreach (var (table, counted, goal) in Goals)
        {
            foreach (var row in Tables[table].Rows)
            {
                if (reach.TryGetValue(row[counted].Int, out var most)) row[goal].Expect(row[goal].Number <= most, $"{most} at most");
            }
        }
    }

    Dictionary<int, int> HighestValues() => new()
    {
        [100001] = Tables["MonsterHpInfo"].Cells("Level").Select(level => level.Int).LastOrDefault(),
        [100005] = Tables["GodEquipInfo"].Rows.Count,
        [100013] = Param(30).Int,
        [100016] = Tables["MercenaryInfo"].Rows.Count,
        [100023] = Tables["MercenaryEquipInfo"].Rows.Count,
        [100024] = GearRules.Slots.Length * Param(115).Int,
        [100026] = Tables["PetRaceInfo"].Rows.Count,
        [100029] = Param(66).Int,
        [100036] = Tables["TalentInfo"].Rows.SelectMany(talent => HeroRules.Prices(Tables, talent)).Sum(price => price.Int),
        [100050] = 20,
        [100051] = 6,
        [100058] = GearRules.Slots.Length * Tables["MuseumInfo"].Rows.Count(CollectionRules.IsForged),
        [100059] = (MercenaryTiers - 1) * Tables["MercenaryInfo"].Rows.Count,
    };
}
