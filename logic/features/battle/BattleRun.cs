namespace Tavoro.Hotfix;

/// <summary>One run of the battle: what begins anew with each record that a login or a relive hands out.</summary>
sealed class BattleRun
{
    /// <param name="progress">The record of the run.</param>
    /// <param name="describe">What the server is told of the run with each report of its level.</param>
    /// <param name="before">The run that a relive has ended: what was on its way goes on in this one.</param>
    public BattleRun(BattleData progress, Func<UserSendData> describe, BattleRun? before = null)
    {
        (Progress, Walk, Reports) = (progress, new(progress), new(progress, describe));
        (Health, Roster, Overflow) = (new(Totals), new(Totals), new(Totals));
        (Gold, Hero, Crits) = (new(Totals, Walk, Health), new(Totals), new(Totals));
        (Skills, SSkills) = (new(progress.mSkillItemDatas, Totals), new(progress.mSSkillItemDatas));
        Creatures = new(progress, Scope, before?.Creatures.Last);
        Drops = before?.Drops ?? new();
    }

    /// <summary>The player's progress, which the battle changes in place.</summary>
    public BattleData Progress { get; }

    /// <summary>Owns the timers of the run.</summary>
    public Scope Scope { get; } = new(Scope.Battle);

    public StageWalk Walk { get; }

    public LevelReports Reports { get; }

    public BattleTotals Totals { get; } = new();

    public LevelHealth Health { get; }

    public FieldEnemy Enemy { get; } = new();

    /// <summary>The enemy reacts to hits five times a second at most.</summary>
    public Throttle EnemyReaction { get; } = new(0.2);

    /// <summary>Whether the form of a lost boss has been offered and not closed since.</summary>
    public bool HadBattleFail { get; set; }

    public DamageReports Damage { get; } = new();

    public EnemyRoster Roster { get; }

    public OverflowQueue Overflow { get; }

    public KillGold Gold { get; }

    public HeroPower Hero { get; }

    public HeroCrits Crits { get; }

    public HeroSkills Skills { get; }

    public HeroSSkills SSkills { get; }

    public FlyingCreatures Creatures { get; }

    public Drops Drops { get; }
}
