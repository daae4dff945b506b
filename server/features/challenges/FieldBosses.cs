namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The field bosses: a role summons one, fights it in short rounds, and others may join in.</summary>
static partial class FieldBosses
{
    const int Fled = 30501, Beaten = 30502, NoScroll = 30503;
    const int AssistsParam = 2402, HelperMail = 2520;

    /// <summary>How long after the end of a fight its last taps are heard; a link that is silent for longer has interrupted it.</summary>
    const double LateSeconds = 30;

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

    [Snapshot(nameof(AllData.mFieldBossData))]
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

    // The client's clock stands still until it has its link again.
    [On]
    static void Interrupt(Player player, HeardAgain heard) => player.State<Hunter>().Fight?.Interruption += heard.Silence;

    [On]
    static void CatchUp(Player player, Reconnected _)
    {
        if (Unlocks.IsOpen(player, EnumSystemId.FieldBoss)) Tell(player);
    }

    // A free fight waits: the first against the boss that stands, or against the one that a scroll would bring.
    [On]
    static void Count(Player player, CountingDots dots) => dots.Invite(
        EnumSystemId.FieldBoss,
        Unlocks.IsOpen(player, EnumSystemId.FieldBoss)
        && (OwnBoss(player) is { } boss ? boss.Fights == 0 : Inventory.Count(player, ArticleType.FieldBossCallNum) > 0));

    static void Enter(Player player, FieldBoss boss)
    {
        player.State<Hunter>().Fight = new() { BossId = boss.Id, Start = player.Now };
        boss.Damage.TryAdd(player.RoleId, 0);
    }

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
        && TapJudge.SecondsSince(player, fight.Start + fight.Interruption) <= player.Params.FieldBossFightSeconds + LateSeconds ? fight : null;

    static bool IsFighting(Player player, FieldBoss boss) => player.IsOnline && RunningFight(player)?.BossId == boss.Id;

    static bool IsUnused(Player player, FieldBoss boss) => player.State<Hunter>().Fight is { Taps: 0 } fight && fight.BossId == boss.Id;

    sealed class Fight
    {
        public long BossId, Start;
        public int Taps;

        /// <summary>The milliseconds for which its player was not to be heard.</summary>
        public long Interruption;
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
