namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The field bosses: a role summons one, fights it in short rounds, and others may join in.</summary>
static partial class FieldBosses
{
    const int Fled = 30501, Beaten = 30502, NoScroll = 30503;
    const int AssistsParam = 2402, HelperMail = 2520;
    const int VictoryLine = 1025;

    /// <summary>How long after the end of a fight its last taps are still heard.</summary>
    const double LateSeconds = 5;

    /// <summary>Gives a role a new boss for nothing.</summary>
    public static FieldBoss Wake(Player player)
    {
        var hunter = player.State<Hunter>();
        var boss = FieldBoss.Summon(player, hunter.BossId);
        hunter.BossId = boss.Id;
        return boss;
    }

    /// <summary>The same with so many percent of its health, and the client is told.</summary>
    public static void WakeWounded(Player player, int percent)
    {
        var boss = Wake(player);
        boss.Hp = (int)Math.Ceiling(boss.MaxHp * (double)percent / 100);
        Tell(player);
    }

    [Snapshot("mFieldBossData")]
    [Command(Command_PullFieldBoss, ReadOnly = true)]
    static FieldBossData Own(Player player) => Describe(player, OwnBoss(player));

    [Command(Command_CallFieldBoss)]
    static void Summon(Player player, HurtBoss wish)
    {
        Unlocks.Demand(player, EnumSystemId.FieldBoss);
        Refusal.Unless(OwnBoss(player) is null, ErrorCode.AlreadyOwned);
        Refusal.Unless(Inventory.Count(player, ArticleType.FieldBossCallNum) > 0, NoScroll);
        Inventory.Take(player, ArticleType.FieldBossCallNum, 1);

        var isFirst = player.State<Hunter>().BossId == 0;
        Wake(player).IsTutorial = isFirst && wish.mType == HurtBoss.Tutorial;
        Tell(player);
    }

    // A fight that was paid for and never saw a blow, as when its answer was lost, is not charged again.
    [Command(Command_StartFieldBoss)]
    static BackAssistBattleItemData Start(Player player, HurtBoss _)
    {
        var boss = OwnBoss(player) ?? throw WhyGone(player.World, player.State<Hunter>().BossId);
        if (!IsUnused(player, boss))
            Inventory.Take(player, ArticleType.Diamond, (long)boss.Fights++ * player.Params.FieldBossFightCost);

        Enter(player, boss);
        Tell(player);
        return boss.Report(player.World);
    }

    [Command(Command_BackFieldBoss)]
    static FieldBossData Assist(Player player, HurtBoss wish)
    {
        Unlocks.Demand(player, EnumSystemId.FieldBoss);
        if (FieldBoss.Standing(player.World, wish.mBossId) is not { } boss) return Describe(player, boss: null);

        Refusal.Unless(IsInvited(player, boss), ErrorCode.NoRight);
        if (!IsUnused(player, boss))
        {
            Refusal.Unless(AssistsLeft(player) > 0, ErrorCode.DailyLimit);
            player.State<Hunter>().Assists++;
        }

        Enter(player, boss);
        Tell(player);
        return Describe(player, boss);
    }

    // Taps come by the hundred, and the last of them cross the end of the fight: none is worth a tip.
    [Command(Command_SynFieldBoss)]
    static BackAssistBattleItemData Strike(Player player, HurtBoss blow)
    {
        var (world, fight) = (player.World, RunningFight(player));
        var boss = world.Find<FieldBoss>(blow.mBossId);
        Refusal.Unless(boss is not null && fight?.BossId == boss.Id, ErrorCode.Silent);
        if (boss.HasFled(world)) player.Push(Command_KillFieldBoss, new BackIntValue(FieldBossDao.Failed));
        else if (boss.Hp > 0 && blow.mDamage >= 1) Land(player, fight, boss, blow.mDamage);
        return boss.Report(world);
    }

    [Command(Command_KillFieldBoss)]
    static BackIntValue Leave(Player player, HurtBoss leaving)
    {
        var hunter = player.State<Hunter>();
        if (hunter.Fight is { } fight && FieldBoss.Standing(player.World, fight.BossId) is { } boss)
        {
            if (leaving.mType == HurtBoss.TutorialKill && boss.IsTutorial && boss.CallerId == player.RoleId) Hurt(player, boss, boss.Hp);
            else Tell(player.World.FindPlayer(boss.CallerId)!);
        }

        hunter.Fight = null;
        return new();
    }

    // A box is handed over as its boss falls, so none is ever left to ask for.
    [Command(Command_BackFieldBossRewardData, ReadOnly = true)]
    static NetArray<MallRspData> WaitingBox(Player _) => new([]);

    [On]
    static void RenewAssists(Player player, NewDay _)
    {
        if (player.State<Hunter>().Assists == 0) return;

        player.State<Hunter>().Assists = 0;
        Tell(player);
    }

    [On]
    static void CatchUp(Player player, Reconnected _)
    {
        if (Unlocks.IsOpen(player, EnumSystemId.FieldBoss)) Tell(player);
    }

    // A free fight waits: the first against the boss that stands, or against the one that a scroll would bring.
    [On]
    static void Count(Player player, CountingDots dots) => dots.Add(
        EnumSystemId.FieldBoss,
        Unlocks.IsOpen(player, EnumSystemId.FieldBoss)
        && (OwnBoss(player) is { } boss ? boss.Fights == 0 : Inventory.Count(player, ArticleType.FieldBossCallNum) > 0));

    static void Enter(Player player, FieldBoss boss)
    {
        player.State<Hunter>().Fight = new() { BossId = boss.Id, Start = player.Now };
        boss.Damage.TryAdd(player.RoleId, 0);
    }

    static void Land(Player player, Fight fight, FieldBoss boss, double damage)
    {
        var rules = player.Params;
        var seconds = Math.Min(TapJudge.SecondsSince(player, fight.Start), rules.FieldBossFightSeconds);
        Refusal.Unless(TapJudge.Fit(++fight.Taps, seconds, rules.FieldBossTapSeconds), ErrorCode.Silent);
        Hurt(player, boss, (int)Math.Min(damage, Battle.Record(player).mMaxMapLevel));
    }

    static void Hurt(Player striker, FieldBoss boss, int damage)
    {
        var world = striker.World;
        boss.Hurt(striker.RoleId, damage);
        List<long> watchers = [.. boss.Damage.Keys.Where(id => id != striker.RoleId && IsFighting(world.FindPlayer(id)!, boss))];
        if (watchers.Count > 0) Broadcast.To(world, watchers, Command_SynFieldBoss, boss.Report(world));
        if (boss.Hp == 0) Fall(striker, boss);
    }

    static void Fall(Player striker, FieldBoss boss)
    {
        var world = striker.World;
        var winners = boss.Damage.Where(fighter => fighter.Value > 0).Select(fighter => fighter.Key).Union([boss.CallerId]).ToList();
        foreach (var id in boss.Damage.Keys.Union(winners).Where(id => !world.FindPlayer(id)!.IsResident))
        {
            var player = world.Reach(id);
            if (IsFighting(player, boss)) player.Push(Command_KillFieldBoss, new BackIntValue(FieldBossDao.Killed));
            if (!winners.Contains(id)) continue;

            Pay(player, boss, PrizeOf(player, boss, isLastBlow: id == striker.RoleId, wasHelped: winners.Count > 1));
            TaskEvents.Report(player, TaskEvent.FieldBossesBeaten);
            Tell(player);
        }

        if (boss.IsOpenToWorld || boss.IsOpenToGuild) Announce(boss, striker);
    }

    static List<RewardData> PrizeOf(Player player, FieldBoss boss, bool isLastBlow, bool wasHelped)
    {
        var row = player.Tables.Row<GMFieldBossInfo>(FieldBossDao.ConfigId);
        var isCaller = player.RoleId == boss.CallerId;
        string[] prizes = isCaller && boss.IsTutorial ? [row.GuideFieldBossReward] :
        [
            isCaller ? row.FieldBossReward : row.HelpFieldBossReward,
            isCaller && wasHelped ? row.CallFieldBossReward : "",
            isLastBlow ? row.KillFieldBossReward : "",
        ];
        return Rewards.Summed(prizes.SelectMany(Tool.GetRewards));
    }

    // Whoever is in the fight finds a box there. A popup would get in the way of any other fight.
    static void Pay(Player player, FieldBoss boss, List<RewardData> prize)
    {
        if (IsFighting(player, boss))
        {
            var box = new NetArray<MallRspData>(Rewards.GiveUnseen(player, prize)) { mType = FieldBossDao.BoxWaits };
            player.Push(Command_BackFieldBossRewardData, box);
        }
        else if (player.RoleId != boss.CallerId) Mail.Send(player, HelperMail, prize, FieldBoss.NameOf(player.World, boss.CallerId));
        else if (player.IsOnline && RunningFight(player) is null) Rewards.Give(player, prize);
        else FightPrizes.Forward(player, prize);
    }

    static void Announce(FieldBoss boss, Player striker) => Chat.Post(
        striker.World.FindPlayer(boss.CallerId)!, boss.IsOpenToWorld ? ChatType.World : ChatType.Union, VictoryLine,
        [FieldBoss.NameOf(striker.World, striker.RoleId)]);

    static void Tell(Player player)
    {
        if (!player.IsOnline) return;

        player.Push(Command_PullFieldBoss, Own(player));
        RedDots.Refresh(player);
    }

    static FieldBossData Describe(Player player, FieldBoss? boss)
    {
        var (scrolls, assists) = (int.CreateSaturating(Inventory.Count(player, ArticleType.FieldBossCallNum)), AssistsLeft(player));
        if (boss is null) return new() { mOnCallNum = scrolls, mHelpNum = assists };

        var (ranking, name) = (boss.Report(player.World).mAssistBattleItemDatas, Profiles.Record(player).mRoleName);
        return new()
        {
            mBossId = boss.Id,
            mHp = boss.Hp,
            mMaxHp = boss.MaxHp,
            mStatus = FieldBossData.Standing,
            mBattleCount = boss.Fights,
            mAssistBattleItemDatas = ranking,
            mMyAssistBattleItemData = ranking?.Find(line => line.mPlayerName == name),
            mCallTime = GMTimeUtils.CurrentTime(boss.CalledAt, showMillis: false),
            mOnCallNum = scrolls,
            mHelpNum = assists,
        };
    }

    static FieldBoss? OwnBoss(Player player) => FieldBoss.Standing(player.World, player.State<Hunter>().BossId);

    static Refusal WhyGone(World world, long bossId) => new(world.Find<FieldBoss>(bossId) is { Hp: 0 } ? Beaten : Fled);

    static int AssistsLeft(Player player) => Math.Max(0, player.Params.GetIntValue(AssistsParam) - player.State<Hunter>().Assists);

    static Fight? RunningFight(Player player) =>
        player.State<Hunter>().Fight is { } fight
        && TapJudge.SecondsSince(player, fight.Start) <= player.Params.FieldBossFightSeconds + LateSeconds ? fight : null;

    static bool IsFighting(Player player, FieldBoss boss) => player.IsOnline && RunningFight(player)?.BossId == boss.Id;

    static bool IsUnused(Player player, FieldBoss boss) => player.State<Hunter>().Fight is { Taps: 0 } fight && fight.BossId == boss.Id;

    sealed class Fight
    {
        public long BossId, Start;
        public int Taps;
    }

    [Saved("field-boss-hunter")]
    sealed class Hunter
    {
        /// <summary>The role's last boss; 0 before its first.</summary>
        public long BossId;

        /// <summary>Given today.</summary>
        public int Assists;

        /// <summary>The fight that the role has entered and not left.</summary>
        public Fight? Fight;

        /// <summary>The moments from which it may call for help again, and from which a resident may answer.</summary>
        public long NextWorldCall, NextGuildCall, NextResident;
    }
}
