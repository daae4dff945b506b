namespace Tavoro.Hotfix;

/// <summary>The three entry points through which the host drives the game logic, and the services that they own.</summary>
public static class HotfixGameEntry
{
    const int BattleNumPoolCapacity = 16;

    public static FsmManager Fsm { get => Started(field); private set; }

    public static ProcedureManager Procedure { get => Started(field); private set; }

    public static EventManager Event { get => Started(field); private set; }

    public static DataTableComponent DataTable { get => Started(field); private set; }

    public static UiManager UI { get => Started(field); private set; }

    public static ObjectPoolComponent ObjectPool { get => Started(field); private set; }

    public static HotfixBattleNumComponent BattleNum { get => Started(field); private set; }

    public static IBelongings Belongings { get; } = new Belongings();

    /// <summary>Builds the services and enters the first procedure.</summary>
    public static void Start()
    {
        Log.Info("热更新层启动!");
        CreateServices(new DataTableComponent());
        UI.Attach(GameEntry.UI);
        BattleNum = new HotfixBattleNumComponent(BattleNumPoolCapacity);
        HotfixStatisticsManager.Instance.Init();

        Procedure.Initialize(
            Fsm, new ProcedureHotfixEntry(), new ProcedureChangeScene(), new ProcedureHotfixMain(), new ProcedureHotfixPreload());
        Procedure.StartProcedure<ProcedureHotfixEntry>();
    }

    /// <summary>The main loop of the game logic. An event queued by a procedure is delivered in the same call.</summary>
    public static void Update(float elapseSeconds, float realElapseSeconds)
    {
        Fsm.Update(elapseSeconds, realElapseSeconds);
        Event.Update(elapseSeconds, realElapseSeconds);
        ObjectPool.Update(elapseSeconds, realElapseSeconds);
    }

    /// <summary>Stops the services; the current procedure leaves while the bus is still alive.</summary>
    public static void Shutdown()
    {
        Guard.Call(PlayerService.Instance.SaveProgress);
        Procedure.Shutdown();
        Fsm.Shutdown();
        SocketManager.Instance.Dispose();
        Event.Shutdown();
        ObjectPool.Shutdown();
    }

    /// <summary>Makes the services that need nothing of the host.</summary>
    internal static void CreateServices(DataTableComponent tables)
    {
        Singletons.ForgetAll();
        Fsm = new FsmManager();
        Procedure = new ProcedureManager();
        Event = new EventManager();
        DataTable = tables;
        UI = UiManager.Instance;
        ObjectPool = new ObjectPoolComponent();
    }

    static T Started<T>(T? service) where T : class => service ?? throw new InvalidOperationException("The game logic has not started.");
}
