namespace Tavoro.Content;

/// <summary>The buttons that lead somewhere: the page exists, and is open when the player is sent there.</summary>
sealed class LinkRules : RuleSet
{
    const int Mall = 40201, GoldSuperSkill = 10009, LastGoldGoods = 5;

    /// <summary>The last kind of task that is given from a stage on.</summary>
    const int WeeklyTask = 3;

    /// <summary>The pages of the forms that have any. An unknown page leaves a form empty; the mall waits for it for ever.</summary>
    static readonly Dictionary<int, string> Pages = new()
    {
        [10201] = "10201",
        [10202] = "10206 10221-10223",
        [10203] = "10207-10209",
        [10301] = "10301",
        [10304] = "10306 10307",
        [10401] = "10401",
        [20101] = "20102-20104",
        [20201] = "20211-20214",
        [31001] = "31001-31003",
        [Mall] = "40201-40206",
        [40801] = "40801-40807",
        [41001] = "41011 41012",
    };

    [Rule("RequireItemInfo")]
    void AShortArticleLeadsToWhereItIsHad(SourceRow link)
    {
        ExpectPage(link["FormId"], link["SystemId"]);
        var offer = link["Data"];
        if (link["FormId"].Int != Mall || offer.Int == 0) return;

        var goods = offer.RowIn(Tables["PurchaseGiftbagInfo"])["Reward"].Rewards.Select(reward => reward.Goods);
        offer.Expect(offer.Text.StartsWith(link["SystemId"].Text, StringComparison.Ordinal), "an offer of that page of the mall");
        offer.Expect(
            goods.Any(id => id == link.Id || (link.Id == GoldSuperSkill && id <= LastGoldGoods)), "an offer that holds the article");
    }

    [Rule("GuideQuestInfo")]
    void AMilestoneLeadsToAnOpenGoal(SourceRow milestone)
    {
        ExpectPage(milestone["Jump"], milestone["Page"]);
        ExpectOpen(milestone["Jump"], milestone["Page"], milestone["Unlock"]);
    }

    [Rule("BattleTaskInfo")]
    void ATaskLeadsToAnOpenGoal(SourceRow task)
    {
        var (form, page) = (task["Form"], task["Page"]);
        if (form.Int == 0) return;

        ExpectPage(form, page);
        if (task["TaskType"].Int <= WeeklyTask) ExpectOpen(form, page, task["Stage"]);
    }

    void ExpectPage(Cell form, Cell page)
    {
        form.RowIn(Tables["UIFormInfo"]);
        if (page.Int != 0 && Pages.TryGetValue(form.Int, out var pages))
            page.Expect(Ids(pages).Contains(page.Int), $"a page of form {form.Int}: {pages}");
    }

    void ExpectOpen(Cell form, Cell page, Cell stage)
    {
        var opens = Math.Max(OpeningStage(form.Int), OpeningStage(page.Int));
        stage.Expect(stage.Int >= opens, $"stage {opens} or later, which opens the goal");
    }
}
