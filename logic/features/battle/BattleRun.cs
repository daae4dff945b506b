namespace Tavoro.Hotfix;

/// <summary>One run of the battle: what begins anew with each record that a login or a relive hands out.</summary>
sealed class BattleRun
{
    /// <summary>The time that the other stores of a login get to hand in their power.</summary>
    const float StartDelaySeconds = 0.1f;

    const float TickSeconds = 1, SaveOfferSeconds = 10;

    readonly Subscriptions events = new();

    /// <param name="progress">The record of the run.</param>
    /// <param name="rebirth">The way to the next run.</param>
    /// <param name="before">The run that a relive has ended: what was on its way goes on in this one.</param>
    public BattleRun(BattleData progress, Rebirth rebirth, BattleRun? before = null)
    {
        Progress = progress;
        Rebirth = rebirth;
        Walk = new(progress);
        Health = new(Totals, Walk);
        Roster = new(Totals, Walk);
        Enemy = new(Walk, Health, Roster);
        Overflow = new(Totals);
        Gold = new(Totals, Walk, Health);
        Hero = new(Totals);
        Crits = new(Totals);
        Skills = new(progress.mSkillItemDatas, Totals);
        SSkills = new(progress.mSSkillItemDatas);
        Creatures = new(progress, Scope, before?.Creatures.Last);
        Drops = before?.Drops ?? new();
        Reports = new(this);
        Combat = new(this);
    }

    /// <summary>The player's progress, which the battle changes in place.</summary>
    public BattleData Progress { get; }

    public Rebirth Rebirth { get; }

    /// <summary>Owns the timers of the run.</summary>
    public Scope Scope { get; } = new(Scope.Battle);

    public Combat Combat { get; }

    public StageWalk Walk { get; }

    public LevelReports Reports { get; }

    public BattleTotals Totals { get; } = new();

    public LevelHealth Health { get; }

    public EnemyRoster Roster { get; }

    public FieldEnemy Enemy { get; }

    public DamageReports Damage { get; } = new();

    public OverflowQueue Overflow { get; }

    public KillGold Gold { get; }

    public HeroPower Hero { get; }

    public HeroCrits Crits { get; }

    public HeroSkills Skills { get; }

    public HeroSSkills SSkills { get; }

    public FlyingCreatures Creatures { get; }

    public Drops Drops { get; }

    /// <summary>Whether the form of a lost boss has been offered and not closed since.</summary>
    public bool HadBattleFail { get; set; }

    /// <summary>Starts the run. It can be played at once, and stands when all have handed in their power.</summary>
    public void Start()
    {
        new PowerWatch(this).Listen(events);
        SSkills.AddLacking();
        TakePosition();
        Creatures.Await();
        Timers.After(Scope, StartDelaySeconds, DelayInit);
        Timers.Every(Scope, TickSeconds, SendCreature);
        Timers.Every(Scope, SaveOfferSeconds, () => Reports.Save(must: false), onStep: _ => Combat.BattleUpdate());
    }

    /// <summary>Ends all that works for the run.</summary>
    public void End()
    {
        Scope.End();
        events.Clear();
        Skills.End();
        SSkills.End();
    }

    void DelayInit()
    {
        TakePosition();
        Hero.Refresh();
        Gold.RefreshEnci();
        Crits.RefreshChances();
        Crits.RefreshFactors();
        SSkills.Resume();
        Timers.Every(Scope, TickSeconds, SSkills.CountDown);
        Rebirth.Fight();
    }

    /// <summary>Lays the level out for the power as it stands, with a fresh enemy. Play never starts at the boss.</summary>
    void TakePosition()
    {
        Totals.InitPropertyValue();
        Gold.Forget();
        Walk.Begin();
        Enemy.Refill();
    }

    void SendCreature()
    {
        if (Rebirth.IsFighting) Creatures.SendDue();
    }
}
