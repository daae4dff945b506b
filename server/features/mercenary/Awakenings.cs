namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>A mercenary's first third reincarnation, which waits for its group and for aura, and the skill that it brings.</summary>
static class Awakenings
{
    const int GradeWeightsParam = 3281;

    /// <summary>Lets a mercenary that awaits it enter: free once the aura is complete, else for diamonds if they are offered.</summary>
    public static void Enter(Player player, MercenaryItemData mercenary, UpgradeLevelReqData request)
    {
        Refusal.Unless(request is { mLevel: 1, mNeedKey: 0 }, ErrorCode.BadArgument);
        Refusal.Unless(mercenary.mThreeSkillTimestamp > 0, ErrorCode.PrerequisiteMissing);

        var price = new MercenaryRules(player.Tables).SpeedCost(mercenary, player.Now);
        Refusal.Unless(price == 0 || request.mThree == 1, ErrorCode.TooEarly);
        Inventory.Take(player, ArticleType.Diamond, price);
        Mercenaries.Place(player, mercenary.mConfigId, MercenaryRules.ThirdTier, level: 1);
        (mercenary.mThreeSkillId, mercenary.mThreeSkillLevel) = Draw(player);
    }

    /// <summary>Starts the wait for aura of all who stand ready and whose turn has come, and gives each one's end.</summary>
    public static NetKeyValue<int, long>[] StartDueWaits(Player player)
    {
        List<NetKeyValue<int, long>> started = [];
        foreach (var mercenary in Mercenaries.Hired(player).Where(each => each is { AwaitsThree: true, mThreeSkillTimestamp: 0 }))
        {
            var row = player.Tables.Row<GMMercenaryInfo>(mercenary.mConfigId);
            if (!new MercenaryRules(player.Tables).IsGroupOpen(row, id => Mercenaries.Find(player, id))) continue;

            mercenary.mThreeSkillTimestamp = player.Now + row.ThreeTime * TimeSpan.MillisecondsPerSecond;
            started.Add(new(row.Id, mercenary.mThreeSkillTimestamp));
        }
        return [.. started];
    }

    // The mercenary's own pieces go first: the common ones serve the others too.
    [Command(Command_MercenaryThreeSkillReset)]
    static RecMercenaryThreeData Redraw(Player player, NetIntValue id)
    {
        var mercenary = Mercenaries.Demand(player, id.Value);
        Refusal.Unless(mercenary is { mThreeSkillId: > 0, mNewThreeSkillId: 0 }, ErrorCode.PrerequisiteMissing);

        var price = new MercenaryRules(player.Tables).ResetCost(mercenary);
        var piece = player.Tables.Row<GMMercenaryInfo>(id.Value).MercenaryPiece;
        var own = Math.Min(price, Inventory.Count(player, piece));
        Inventory.Take(player, piece, own);
        Inventory.Take(player, player.Params.MercenaryThreeCommonPiece, price - own);
        (mercenary.mNewThreeSkillId, mercenary.mNewThreeSkillLevel) = Draw(player);
        mercenary.mThreeSkillRefreshCount++;
        return new() { mConfigId = id.Value, mThreeSkillId = mercenary.mNewThreeSkillId, mThreeSkillLevel = mercenary.mNewThreeSkillLevel };
    }

    [Command(Command_MercenaryThreeSkillSelect)]
    static NetKeyValue<int, int> Choose(Player player, NetKeyValue<int, int> choice)
    {
        var mercenary = Mercenaries.Demand(player, choice.mKey);
        Refusal.Unless(choice.mValue is MercenaryThreeSkillDao.KeepCurrent or MercenaryThreeSkillDao.TakeNew, ErrorCode.BadArgument);
        Refusal.Unless(mercenary.mNewThreeSkillId > 0, ErrorCode.Outdated);
        mercenary.SettleThreeSkill(takesNew: choice.mValue == MercenaryThreeSkillDao.TakeNew);
        return new(choice.mKey, choice.mValue);
    }

    [On]
    static void ResetPrices(Player player, NewDay _)
    {
        foreach (var mercenary in Mercenaries.Hired(player)) mercenary.mThreeSkillRefreshCount = 0;
    }

    // Every skill is as likely as any other; the grades have weights.
    static (int Skill, int Grade) Draw(Player player)
    {
        var (skills, dice) = (player.Tables.All<GMMercenaryThreeSkillInfo>(), player.World.Random);
        var weights = player.Params.GetArrayValue<int>(GradeWeightsParam);
        int[] lots = [.. weights.SelectMany((weight, grade) => Enumerable.Repeat(grade, weight))];
        return (skills[dice.Next(skills.Count)].Id, lots[dice.Next(lots.Length)]);
    }
}
