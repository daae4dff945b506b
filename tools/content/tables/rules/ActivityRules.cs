/*
 * Compares the tables of activities with each other, with parameters and with ids fixed in the
 * code. A method whose Rule names a table judges one row of it; the others take no argument and
 * fetch what they need, as they look across rows or at chosen ones. The rules share no state and
 * do not call each other, so their order does not matter. ExpectBrackets serves the two rankings
 * whose lists are told apart by a column.
 */
namespace Tavoro.Content;

/// <summary>The sky tree, draws, the games of the arcade and the rankings.</summary>
sealed class ActivityRules : RuleSet
{
    const int FirstPinLevel = 70101000;

    [Rule("SkyTreeInfo")]
    void ANodeHasARowForEachGrade(SourceRow node)
    {
        var isBranch = node["Upgrade"].Int == 0;
        // Works both ways: a branch with another value fails, and so does any other node with 0.
        node["Upgrade"].Expect(isBranch == (node.Id is 3 or 4 or 5), "0 for the branches 3, 4 and 5, and only for them");
        var profits = Tables["SkyTreeProfitInfo"];
        var grades = profits.Where("Corresponding", node.Id).Select(row => row["Level"].Int);
        // Grades count from 0, so a MaxLevel of 3 needs four rows, 0 to 3. Rows beyond MaxLevel
        // are not objected to.
        foreach (var missing in Enumerable.Range(0, node["MaxLevel"].Int + 1).Except(grades))
            profits.Expect(false, "Level", $"a row for level {missing} of node {node.Id}");
    }

    [Rule("ActivityScheduleInfo")]
    void AScheduleHasWholeWindows(SourceRow schedule)
    {
        var (days, cycle) = (schedule["Days"].Ints, schedule["Cycle"].Int);
        // Equal neighbours count as sorted, so 3 and 3 make a window of one day. With a cycle of 7
        // the days 1, 3, 5, 7 pass; with a cycle of 6 the last day lies outside. A cycle of 0 sets
        // no upper end.
        var arePairs = days.Length % 2 == 0 && days.SequenceEqual(days.Order()) && (cycle == 0 || days[^1] <= cycle);
        schedule["Days"].Expect(arePairs || (days is [1] && cycle == 0), "rising pairs of first and last day within the cycle, or 1 alone");
    }

    [Rule]
    void SchedulesAgreeWithTheirParameters()
    {
        Cycle(3).ExpectInt(Param(2004).Ints[2], "the days of the pass in parameter 2004");
        Cycle(10701).ExpectInt(Param(2490).Ints.Sum(), "the days of the league in parameter 2490");
        Cycle(100800).ExpectInt(Param(2201).Ints[0], "the days of a phase in parameter 2201");
        // The last day of the schedule must equal the first two numbers of the parameter added
        // together.
        Row("ActivityScheduleInfo", 30800)["Days"].Pieces[^1].ExpectInt(Param(2101).Ints[..2].Sum(), "the days of parameter 2101");

        Cell Cycle(int activity) => Row("ActivityScheduleInfo", activity)["Cycle"];
    }

    [Rule]
    void EachExchangeNumbersItsOffers()
    {
        const string Exchanges = "35 36 32220 70011 100500";
        foreach (var exchange in Tables["ExchangeOfferInfo"].By("Exchange"))
        {
            // All rows of a group share the value, so its first cell stands for them.
            exchange.First()["Exchange"].Expect(Ids(Exchanges).Contains(exchange.Key), $"one of {Exchanges}");
            exchange.Select(offer => offer["Offer"]).ExpectRising();
        }
    }

    [Rule("ButtonConfigureInfo")]
    void TheWheelTakesDiamondsOrItsTicket(SourceRow button)
    {
        button["CurrencyId"].ExpectInt(10002, "diamonds");
        button["LotteryId"].ExpectInt(10083, "the wheel's ticket");
    }

    [Rule("PropsDeliveryRewardInfo")]
    void APrizeOfADrawHasAQualityToShow(SourceRow prize)
    {
        var goods = Tables["GoodsInfo"];
        // Has comes first, so that Row is asked only for goods that exist. An id that is only in
        // ArticleInfo fails here, though CheckRewards in TextChecks accepts it.
        var showable =
            prize["Reward"].Rewards.All(reward => goods.Has(reward.Goods) && goods.Row(reward.Goods)["Quality"].Int is >= 0 and <= 5);
        prize["Reward"].Expect(showable, "rows of GoodsInfo with quality 0 to 5");
    }

    [Rule]
    void EachPhaseOfADrawShowsPrizes()
    {
        var prizes = Tables["PropsDeliveryRewardInfo"];
        foreach (var phase in prizes.By("Type").Where(phase => phase.Key != 0))
        {
            // The two marks are looked for separately, so different prizes of a phase may carry
            // them.
            foreach (var mark in new[] { "MainPush", "IsShow" })
                prizes.Expect(phase.Any(prize => prize[mark].Int == 1), mark, $"1 for a prize of phase {phase.Key}");
        }
    }

    [Rule("SlotsLotteryDrawInfo")]
    void AnOfferOfTicketsGivesWhatItSays(SourceRow offer)
    {
        var (tip, ticket, count) = (offer["TipsContent"], offer["PropId"].Int, offer["LotteryNumber"].Int);
        tip.Expect(tip.Text.Contains("{0}") && tip.Text.Contains("{1}"), "{0} for the price and {1} for the number");
        // One entry must match both goods and count; two entries of 5 do not make 10. Other
        // rewards may stand beside it.
        offer["Reward"].Expect(
            offer["Reward"].Rewards.Exists(reward => (reward.Goods, reward.Count) == (ticket, count)), $"{count} of {ticket}");
    }

    [Rule]
    void TicketsBelongToTheirGames()
    {
        Row("TicketInfo", 10036)["ActivityId"].ExpectInt(37, "its game");
        Row("TicketInfo", 10079)["ActivityId"].ExpectInt(38, "its game");
    }

    [Rule]
    void EachMapOfThePinGameIsALevel()
    {
        var (levels, maps) = (Tables["MiniGameInfo"], Tables["PullStickMapInfo"]);
        // Equal counts, names made from the map's id and level ids without gaps together tie the
        // two tables: map 7 is PullStickMap_007, and the ids of the levels start at FirstPinLevel.
        levels.Expect(levels.Rows.Count == maps.Rows.Count, "Id", "a row for each row of PullStickMapInfo");
        foreach (var name in maps.Cells("MapName"))
            name.Expect(name.Text == $"PullStickMap_{name.Row.Id:000}", $"PullStickMap_{name.Row.Id:000}");
        levels.Cells("Id").ExpectCounting(FirstPinLevel);
    }

    [Rule("FruitInfo")]
    void FruitsHaveTheSizesThatAimingCountsOn(SourceRow fruit)
    {
        // Steps of one half are exact in binary, so the plain comparison below works: fruit 3 must
        // have 2.5.
        var size = 1 + 0.5 * fruit.Id;
        fruit["Size"].Expect(fruit["Size"].Number == size, $"{size}");
    }

    [Rule]
    void RankingsListTheirBracketsInOrder()
    {
        // Levels start at 0, so there is one list more than parameter 71 has pieces: 4 pieces ask
        // for lists 0 to 4.
        ExpectBrackets("CrossServerLeagueInfo", "Level", $"0-{Param(71).Pieces.Length}");
        ExpectBrackets("WorldBossRewardInfo", "SystemId", "32211-32213");
    }

    [Rule]
    void RushRankingsLeaveNoPlaceOut()
    {
        var rewards = Tables["RushRankingRewardInfo"];
        foreach (var board in Ids("1-7"))
        {
            // The first place that no row has covered yet. Rows for 1, 2, 3 and 4 to 10 move it to
            // 2, 3, 4 and 11; a row with a single piece is both first and last place. If it is
            // still 1 after the loop, the board had no rows.
            var next = 1;
            foreach (var places in rewards.Where("Type", board).Select(row => row["Rankings"].Pieces))
            {
                places[0].ExpectInt(next, "the next place of its board");
                next = places[^1].Int + 1;
            }
            rewards.Expect(next > 1, "Type", $"rows for board {board}");
        }
    }

    void ExpectBrackets(string table, string column, string lists)
    {
        var brackets = Tables[table].By(column);
        // The keys are sorted and compared one by one, so a missing list fails as well as an extra
        // one, and lists must name its ids in rising order.
        Tables[table].Expect(brackets.Select(list => list.Key).Order().SequenceEqual(Ids(lists)), column, $"the lists {lists}");
        foreach (var list in brackets) list.Select(bracket => bracket["Rank"]).ExpectRising();
    }
}
