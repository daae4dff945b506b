/*
 * Builds the running host, drives it frame by frame and takes it down again. Launch starts the
 * services, creates the components, hooks up the platform events and only then starts the
 * procedures, which carry the game from launch to preload. Update then runs the steps in their
 * listed order, and Shutdown runs the ends before it destroys the root node. The components sit in
 * static properties, so the step and end lists can reach them without an instance.
 */
namespace Tavoro;

/// <summary>The root object of the host: it makes the components, steps them, and ends them in order.</summary>
public sealed partial class GameEntry : GameEntryBase
{
    const int SocketEventId = 99998;

    /// <summary>From below to above.</summary>
    static readonly string[] UIGroups = ["Default", "Middle", "Top", "TopTop"];

    static readonly string[] EntityGroups = ["Enemy", "Hero", "Mercenary", "Drop", "Effect", "UI"];

    /// <summary>What a step does, in order. Each is guarded on its own.</summary>
    static readonly Action[] Steps =
    [
        () => Resource.Update(),
        () => Fsm.Update(Time.Delta, Time.RealDelta),
        () => Event.Update(Time.Delta, Time.RealDelta),
        () => ScriptHost!.Update(Time.Delta, Time.RealDelta),
        () => UI.Update(Time.Delta, Time.RealDelta),
        () => Entity.Update(Time.Delta, Time.RealDelta),
        () => ObjectPool.Update(Time.Delta, Time.RealDelta),
    ];

    /// <summary>Forms and entities go first: their closing still needs the game logic.</summary>
    static readonly Action[] Ends =
    [
        () => UI.Shutdown(),
        () => Entity.Shutdown(),
        () => ScriptHost!.Shutdown(),
        () => Procedure.Shutdown(),
        () => ObjectPool.Shutdown(),
        () => Event.Shutdown(),
        () => Updater?.Dispose(),
        () => LogService.Instance.CloseTrace(),
    ];

    /// <summary>
    /// Null until CreateComponents has run, yet the steps, the ends and the pause handler read it
    /// without a check.
    /// </summary>
    public static ScriptHostComponent ScriptHost { get; private set; } = null!;

    /// <summary>Fetches newer resources; absent in package mode, where the game runs on those that came with it.</summary>
    public static ResourceUpdater? Updater { get; internal set; }

    /// <summary>Watches a fetched release until it has proved itself; absent while the package runs.</summary>
    internal static ReleaseTrial? Trial { get; set; }

    public static BloodNumComponent BloodNum { get; private set; } = null!;

    public static ShadowNumComponent ShadowNum { get; private set; } = null!;

    public static DoubleHitNumComponent DoubleHitNum { get; private set; } = null!;

    internal static LoadingForm LoadingScreen { get; private set; } = null!;

    internal void Launch(HostOptions options)
    {
        StartServices(GMConfigComponent.Load(options.ProfileFolder, options.ServerAddress, options.Overrides));
        CreateComponents(options);
        LoadingScreen = LoadingForm.Show(Node);
        Stage.PausedChanged += OnPausedChanged;
        // Binding takes the instance that ScriptHost holds now, so CreateComponents must come
        // first.
        Platform.EventRaised += ScriptHost.HotfixFire;
        Platform.CallRequested += ScriptHost.CallHotfixJniMethod;

        Procedure.Initialize(
            Fsm, new ProcedureLaunch(IsReachable), new ProcedureSplash(), new ProcedureCheckVersion(IsReachable),
            new ProcedureUpdateResource(), new ProcedurePreload());
        Procedure.StartProcedure<ProcedureLaunch>();

        // A command address on this machine counts as reachable even without a network; for any
        // other the option decides, asked anew at each call.
        bool IsReachable() => new Uri(GmConfig.CommandUrl).IsLoopback || options.IsNetworkAvailable();
    }

    internal void Shutdown()
    {
        // A destroyed root means that the end has already run, so a second call does nothing.
        if (Node.IsDestroyed) return;
        Trial?.Leave();
        // Detached before the ends, so that a late pause change no longer fires into a closed
        // script host.
        Stage.PausedChanged -= OnPausedChanged;
        foreach (var end in Ends) Guard.Call(end);
        Node.Destroy();
        Scope.Session.End();
    }

    protected override void Update()
    {
        // A step that throws does not keep the later ones from running in the same frame.
        foreach (var step in Steps) Guard.Call(step);
    }

    static void OnPausedChanged(bool paused)
    {
        Log.Warning(paused ? "进入后台" : "返回游戏");
        if (!paused) ScriptHost.HotfixFire(SocketEventId, "SocketReConnect");
    }

    /// <summary>
    /// UI and Entity take Resource and ObjectPool as arguments, so those two must be created before
    /// them.
    /// </summary>
    void CreateComponents(HostOptions options)
    {
        DataNode = new();
        Event = new();
        Fsm = new();
        Localization = new();
        ObjectPool = new();
        Procedure = new();
        Resource = new(options.OpenAsset);
        DataTable = new();
        BuiltinData = new(options.OpenAsset);
        ScriptHost = new ScriptHostComponent(Node.Scope);

        UI = new UIComponent(Layer("UI"), Resource, ObjectPool, CreateFormLogic);
        // The place in the list is the depth: Default gets 0 and TopTop 3, so reordering the names
        // restacks the forms.
        foreach (var (depth, name) in UIGroups.Index()) UI.AddUIGroup(name, depth);

        Entity = new EntityComponent(Layer("Entities"), Resource, ObjectPool);
        foreach (var name in EntityGroups) Entity.AddEntityGroup(name);

        var numbers = Layer("Numbers");
        BloodNum = new(numbers);
        ShadowNum = new(numbers);
        DoubleHitNum = new(numbers);
    }

    /// <summary>
    /// Runs when a form is made, not here at start: the form's node must have a layout, which names
    /// the logic to create in the script module.
    /// </summary>
    static HotfixUGuiForm CreateFormLogic(Node form) => new(ScriptHost.Module.Create<IHotfixForm>(Layouts.LogicOf(form.Layout!), form));

    Node Layer(string name)
    {
        var layer = new Node(name, Node);
        layer.Stretch();
        return layer;
    }
}
