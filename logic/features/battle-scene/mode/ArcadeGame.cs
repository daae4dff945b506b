/*
 * Runs the home screen's battle by subscribing to battle events and answering them with changes to
 * the rules in BattleDao, to the units, or to both. Initialize starts afresh, InitRole builds the
 * scene the first time and afterwards only replaces the enemy, and ReliveGame cuts off the events
 * and plays the relive until EndRelive resets the level and asks for the home screen.
 * Subscriptions and timers live in events and scope, which Stop ends together.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The idle battle on the home screen: turns the events of the battle into units on the field.</summary>
public sealed partial class ArcadeGame : GameBase
{
    const float DpsReportSeconds = 1;

    /// <summary>The groups that a relive empties at once; hero and enemy are told to leave.</summary>
    static readonly string[] ClearedByRelive = [MercenaryGroup, BattleEffects.Group, "Drop", CoinGroup];

    readonly Subscriptions events = new();
    readonly Scope scope = new(Scope.Battle);
    readonly DamageWindow damage = new();

    /// <summary>The scene has been built since the home screen opened.</summary>
    bool isStart;

    /// <summary>
    /// Set by a relive and cleared only by Initialize; until then a tap touches no drops.
    /// </summary>
    bool isRelive;

    public override GameMode GameMode => GameMode.Arcade;

    static BattleDao Battle => BattleDao.Instance;

    static EntityComponent Entities => GameEntry.Entity;

    public override void Initialize()
    {
        // The home screen can open many times; without this, the handlers and the report timer of
        // the last opening would stay and answer a second time.
        Stop();
        isStart = false;
        isRelive = false;
        loadMercenary.Clear();
        damage.Clear();
        ListenToStages();
        ListenToUnits();
        Timers.Every(scope, DpsReportSeconds, () => GMNotification.Push(this, EventId_Home, UpdateDps, damage.Sum()));
    }

    public override void Shutdown()
    {
        Stop();
        Entities.HideAllLoadingEntities();
        Entities.HideAllLoadedEntities();
        GameEntry.ObjectPool.ReleaseAllUnused();
        HotfixGameEntry.ObjectPool.ReleaseAllUnused();
    }

    public override void Update(float elapseSeconds, float realElapseSeconds)
    {
        if (Input.Pressed && !isRelive) GMNotification.FireNow(this, DropEventArgs.Create(DropEventType.TouchProp));
    }

    void Stop()
    {
        events.Clear();
        scope.End();
    }

    void ListenToStages()
    {
        events.On(BattleEventType.InitRole, InitRole);
        events.On(BattleEventType.CreateEnemy, () => CreateEnemy(EnemyEnd.Falls));
        events.On<EnemyType>(BattleEventType.KillEnemy, Battle.SkipEnemy);
        events.On(BattleEventType.StartBossStage, AnnounceBoss);
        events.On(BattleEventType.BossBattle, ChallengeBoss);
        events.On(BattleEventType.ExitBossBattle, () => LeaveBoss(EnemyEnd.Leaves));
        events.On(BattleEventType.FailStage, LoseToBoss);
        events.On<BigNum>(BattleEventType.DamageEnemy, damage.Add);
        events.On(BattleEventType.ReliveBattle, ReliveGame);
    }

    void InitRole()
    {
        if (isStart) CreateEnemy(EnemyEnd.Leaves);
        else BuildScene();

        if (Battle.mBattleData is { mMapLevel: 1, mMaxMapLevel: 1 }) GuideDao.Instance.CheckStageGuide("1_0");
        Battle.StageStart();
    }

    void BuildScene()
    {
        CreateRole();
        CreateEnemy(EnemyEnd.Leaves);
        Battle.InitBattleData();
        Routines.Start(scope, CreateMercenaries());
        CreatePet();
        CreateAltar(UnionDao.Instance.IsInUnion);
        isStart = true;
    }

    static void AnnounceBoss()
    {
        var isUnwanted = SocialDao.Instance.SwitchValue(Constant.Setting.BossComing) || !Foreground.IsBattleInFront;
        if (isUnwanted || UiManager.Instance.HasForm(UIFormId.BattleCriticalform)) return;

        UiManager.Instance.ShowForm(UIFormId.BattleBossForm);
    }

    void ChallengeBoss()
    {
        // The rules go first, because CreateEnemy reads CurrentEnemyInfo and EnemyHp from them;
        // the other way round would put the old stage's enemy back. LeaveBoss keeps the same
        // order.
        Battle.EntryBossStage();
        CreateEnemy(EnemyEnd.Leaves);
    }

    void LeaveBoss(EnemyEnd end)
    {
        Battle.ExitBossStage();
        CreateEnemy(end);
    }

    void LoseToBoss()
    {
        Battle.ToBattleFail();
        LeaveBoss(EnemyEnd.Wins);
        SoundExtension.PlayBattleSound(UiSound.Failure);
    }

    void ReliveGame()
    {
        const float LateCoinSeconds = 1, ReliveSeconds = 2.8f;
        // Without the handlers, no battle event can bring a new enemy or mercenary onto the field
        // while it is being emptied; Initialize binds them again.
        events.Clear();
        isRelive = true;
        Entities.HideAllLoadingEntities();
        foreach (var group in ClearedByRelive) Entities.HideEntityGroup(group);
        GameEntry.UI.CloseAllLoadingUIForms();
        UiManager.Instance.CloseAllForm();
        HotfixGameEntry.BattleNum.Clear();
        UiManager.Instance.ShowForm(UIFormId.ReliveBgForm);

        // Coins are swept three times, at 0, 1 and 2.8 seconds, as some may still appear after the
        // first sweep.
        Timers.After(scope, LateCoinSeconds, () => Entities.HideEntityGroup(CoinGroup));
        Timers.After(scope, ReliveSeconds, EndRelive);
        // Sent without a value, this is meant for hero and shadow alike, as a root hides on null;
        // StopShadowAttack sends true and so hides only the shadow.
        GMNotification.FireNow(this, HeroEventArgs.Create(HeroEventType.HideHero));
        CreateRevive();
    }

    void EndRelive()
    {
        Entities.HideEntityGroup(CoinGroup);
        GMNotification.Fire(this, LoginEventArgs.Create(LoginEventType.ShowHome));
        UserDao.Instance.ResetLevel();
        Battle.ReliveEnd();
    }
}
