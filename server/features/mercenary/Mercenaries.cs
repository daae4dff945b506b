namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>A role's mercenaries: hiring, levels, the reincarnations that gold buys, skills and stories.</summary>
static class Mercenaries
{
    const int NotMetYet = 10201, OutOfStep = 10202;

    /// <summary>Those that the role has ever hired, weakest first. After a relive they stand at level 0.</summary>
    public static IEnumerable<MercenaryItemData> Hired(Player player) => player.State<Roster>().ById.Values.OrderBy(each => each.mConfigId);

    /// <summary>A mercenary that the role has ever hired, or null.</summary>
    public static MercenaryItemData? Find(Player player, int id) => player.State<Roster>().ById.GetValueOrDefault(id);

    /// <summary>A mercenary that the role has ever hired; any other id is refused.</summary>
    public static MercenaryItemData Demand(Player player, int id) => Find(player, id) ?? throw new Refusal(NotMetYet);

    /// <summary>Puts a mercenary at a tier and a level without any price, hiring it if need be, and tells the tasks.</summary>
    public static MercenaryItemData Place(Player player, int id, int tier, int level)
    {
        var mercenary = Find(player, id) ?? Hire(player, id);
        var changesTier = tier != mercenary.mReincarnation;
        mercenary.StandAt(tier, level);
        if (changesTier) TaskEvents.Report(player, TaskEvent.MercenaryRebirths, Hired(player).Sum(each => each.mReincarnation));
        return mercenary;
    }

    /// <summary>The mercenaries and their equipment, for a login or a relive.</summary>
    [Snapshot(nameof(AllData.mMercenaryData))]
    public static MercenaryData Section(Player player) => new()
    {
        mMercenaryDatas = [.. Hired(player)],
        mEquipDatas = MercenaryGear.Pieces<MercenaryEquipData>(MercenaryGear.Arms(player)),
        mGodEquipDatas = MercenaryGear.Pieces<MercenaryGodEquipData>(MercenaryGear.Relics(player)),
        mMaxReincarnation = Hired(player).Select(each => each.mMaxReincarnation).DefaultIfEmpty().Max(),
    };

    [Command(Command_MercenaryUpgradeLevel)]
    static UpgradeLevelRecData Step(Player player, UpgradeLevelReqData request)
    {
        var row = player.Tables.Demand<GMMercenaryInfo>(request.mConfigId);
        var mercenary = Find(player, row.Id) ?? new() { mConfigId = row.Id };
        var before = Standing(mercenary);
        try
        {
            if (mercenary.AwaitsThree) Awakenings.Enter(player, mercenary, request);
            else Buy(player, row, mercenary, request);
        }
        catch (Refusal refusal)
        {
            // Every refusal names the mercenary and where it stands, so that the client can free it and set itself right.
            throw new Refusal(refusal.Code, before);
        }
        var reply = Standing(Demand(player, row.Id));
        reply.mThreeTimestamps = Awakenings.StartDueWaits(player);
        return reply;
    }

    [Command(Command_MercenaryUpgradeSkill)]
    static NetKeyValue<int, int> LearnSkill(Player player, NetKeyValue<int, int> request)
    {
        var mercenary = Demand(player, request.mKey);
        var row = player.Tables.Row<GMMercenaryInfo>(request.mKey);
        // A hasty second tap names the skill just learned, which is worth no tip.
        Refusal.Unless(!row.Skill.Take(mercenary.mSkillLevel).Contains(request.mValue), ErrorCode.Silent);
        Refusal.Unless(request.mValue > 0 && request.mValue == MercenaryRules.DueSkill(mercenary, row), ErrorCode.LevelTooLow);
        return new(row.Id, ++mercenary.mSkillLevel);
    }

    [Command(Command_MercenaryGetStoryReward)]
    static NetKeyValue<int, int> ClaimStory(Player player, NetIntValue id)
    {
        var mercenary = Demand(player, id.Value);
        Refusal.Unless(mercenary.HasUnreadStory, ErrorCode.AlreadyClaimed);
        Rewards.Give(player, player.Tables.Row<GMMercenaryInfo>(id.Value).StoryReward);
        return new(id.Value, mercenary.mReceive = 1);
    }

    // Skills stay learned: each works again when its level is reached again.
    [On]
    static void StartOver(Player player, Relived _)
    {
        foreach (var mercenary in Hired(player)) mercenary.StandAt(tier: 0, level: 0);
    }

    static void Buy(Player player, GMMercenaryInfo row, MercenaryItemData mercenary, UpgradeLevelReqData request)
    {
        var (tier, level, count) = (mercenary.mReincarnation, mercenary.mLevel, request.mLevel);
        var (costs, isTop) = (new GMMercenaryInfoExt(row).BasicCosts, level == MercenaryRules.TopLevel);
        if (!mercenary.mIsUnlock) DemandTurn(player, row.Id);
        Refusal.Unless(!isTop || tier < costs.Length - 1, ErrorCode.HighestLevel);
        Refusal.Unless(request.mThree == 0 && count >= 1 && count <= (isTop ? 1 : MercenaryRules.TopLevel - level), OutOfStep);

        var offer = Heroes.Amount(request.mNeedKey, request.mNeedJingDu);
        Refusal.Unless(IsFair(player, offer, new MercenaryRules(player.Tables).Price(costs, tier, level, count)), OutOfStep);
        Heroes.PayGold(player, offer);
        Place(player, row.Id, isTop ? tier + 1 : tier, isTop ? 1 : level + count);
    }

    static void DemandTurn(Player player, int id)
    {
        Unlocks.Demand(player, EnumSystemId.Mercenary);
        Refusal.Unless(id == Hired(player).Count() + 1, NotMetYet);
    }

    // The discount is the client's to know, like the gold itself: any price between the full one and the discount's cap will do.
    static bool IsFair(Player player, BigNum offer, BigNum price)
    {
        var lowest = price * (1 - player.Tables.Row<GMPropertyInfo>((int)EnumPropertyType.MercenaryUpgradeDiscount).Max);
        return Heroes.IsAbout(offer, offer > price ? price : BigNum.Max(offer, lowest));
    }

    static MercenaryItemData Hire(Player player, int id)
    {
        var mercenary = player.State<Roster>().ById[id] = new() { mConfigId = id, mIsUnlock = true };
        TaskEvents.Report(player, TaskEvent.MercenariesHired);
        return mercenary;
    }

    static UpgradeLevelRecData Standing(MercenaryItemData mercenary) => new()
    {
        mConfigId = mercenary.mConfigId,
        mLevel = mercenary.mLevel,
        mReincarnation = mercenary.mReincarnation,
        mThreeSkillId = mercenary.mThreeSkillId,
        mThreeSkillLevel = mercenary.mThreeSkillLevel,
    };

    [Saved("mercenaries")]
    sealed class Roster
    {
        public Dictionary<int, MercenaryItemData> ById = [];
    }
}
