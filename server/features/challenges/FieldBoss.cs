namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>One summoned field boss, saved under its id until its caller summons the next.</summary>
[Saved("field-boss")]
sealed class FieldBoss
{
    const int HealthPerLevelParam = 2401;

    public long Id, CallerId, CalledAt;
    public int Hp, MaxHp;

    /// <summary>The fights that its caller has begun.</summary>
    public int Fights;

    /// <summary>The boss of a tutorial falls when its caller leaves the fight.</summary>
    public bool IsTutorial;

    /// <summary>Who has been called for help.</summary>
    public bool IsOpenToWorld, IsOpenToGuild;

    /// <summary>By the role, of all who have entered a fight.</summary>
    public Dictionary<long, long> Damage = [];

    /// <summary>Makes a boss whose health follows its caller's highest level, in place of the caller's last.</summary>
    public static FieldBoss Summon(Player caller, long lastId)
    {
        var world = caller.World;
        var health = Math.Max(1, Battle.Record(caller).mMaxMapLevel) * world.Params.GetIntValue(HealthPerLevelParam);
        var boss = new FieldBoss { Id = world.NextId(), CallerId = caller.RoleId, CalledAt = world.Now, Hp = health, MaxHp = health };
        if (lastId > 0) world.Remove<FieldBoss>(lastId);
        return world.Add(boss.Id, boss);
    }

    /// <summary>A boss that has neither fallen nor run away; else null.</summary>
    public static FieldBoss? Standing(World world, long id) =>
        world.Find<FieldBoss>(id) is { Hp: > 0 } boss && !boss.HasFled(world) ? boss : null;

    public bool HasFled(World world) =>
        Hp > 0 && world.Now >= CalledAt + world.Params.FieldBossRunAwaySeconds * TimeSpan.MillisecondsPerSecond;

    /// <summary>Takes a blow; what goes beyond its health does not count.</summary>
    public void Hurt(long roleId, int damage)
    {
        var taken = Math.Min(damage, Hp);
        Hp -= taken;
        Damage[roleId] = Damage.GetValueOrDefault(roleId) + taken;
    }

    /// <summary>Its health, and its fighters by their damage.</summary>
    public BackAssistBattleItemData Report(World world) => new()
    {
        mBossId = Id,
        mHp = Hp,
        mAssistBattleItemDatas =
        [
            .. Damage.OrderByDescending(fighter => fighter.Value).Select((fighter, index) => new AssistBattleItemData
            {
                mPlayerName = NameOf(world, fighter.Key),
                mRanking = index + 1,
                mTotalDamage = fighter.Value,
            }),
        ],
    };

    public static string NameOf(World world, long roleId) => world.Look(() => Profiles.Record(world.FindPlayer(roleId)!).mRoleName);
}
