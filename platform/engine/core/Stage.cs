namespace Tavoro.Engine;

/// <summary>
/// The running engine: its device, its object tree and the step that moves everything. Main thread only, unless a member says so.
/// </summary>
public static class Stage
{
    /// <summary>
    /// After a stall at most so many steps are made up for; the rest of the time is lost to the game, but not to the real clock.
    /// </summary>
    const int MostStepsAtOnce = 8;

    /// <summary>Only a lost answer takes this long: it turns a hang into a failure.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

    static readonly MainThread mainThread = new();
    static IDevice? device;
    static TimeSpan owed;

    /// <summary>Raised with true when the program goes to the background and with false when it returns.</summary>
    public static event Action<bool>? PausedChanged;

    /// <summary>Raised with the length of a stall, such as the machine's sleep, that the game can't make up for.</summary>
    public static event Action<TimeSpan>? Stalled;

    /// <summary>Raised once before the tree is destroyed at the end.</summary>
    public static event Action? Stopping;

    public static IDevice Device => device ?? throw NotStarted();

    public static bool IsRunning => device != null;

    public static bool IsPaused { get; private set; }

    /// <summary>The node that covers the canvas. Only what hangs below it is updated, drawn and hit.</summary>
    public static Node Root { get; private set; } = Node.CreateRoot();

    /// <summary>The key-value store in the device's profile folder.</summary>
    public static Preferences Preferences { get => field ?? throw NotStarted(); private set; }

    /// <summary>The source of every draw that the game makes. Seed it, and the same input plays the same game.</summary>
    public static Random Dice { get; set; } = new();

    public static bool IsMainThread => mainThread.IsCurrent;

    /// <summary>The real time that <see cref="Advance"/> still needs for a step.</summary>
    internal static TimeSpan UntilNextStep => Time.StepLength - owed;

    /// <summary>Begins with an empty tree and clocks at zero; a stage that still runs is stopped first.</summary>
    public static void Start(IDevice on)
    {
        Stop();
        device = on;
        mainThread.Reset();
        Time.Reset();
        Input.Reset();
        Preferences = new(Path.Combine(on.ProfileFolder, "preferences.json"));
    }

    /// <summary>Destroys the tree, ends every scope and saves the preferences.</summary>
    public static void Stop()
    {
        if (device is null) return;
        var listeners = Stopping;
        Stopping = null;
        Guard.Call(listeners);
        Input.Focus = null;
        Root.Destroy();
        Scope.Application.End();
        Jobs.Clear();
        mainThread.Reset();
        Input.Reset();
        Sound.Reset();
        Preferences.Save();
        Root = Node.CreateRoot();
        device = null;
        owed = TimeSpan.Zero;
        IsPaused = false;
        Stopping = null;
        PausedChanged = null;
        Stalled = null;
    }

    /// <summary>Makes the steps that are due after so much real time, and says how many.</summary>
    public static int Advance(TimeSpan elapsed)
    {
        owed += elapsed;
        var due = owed.Ticks / Time.StepLength.Ticks;
        owed -= Time.StepLength * due;
        var steps = (int)Math.Min(due, MostStepsAtOnce);
        if (due > steps)
        {
            Time.Skip(due - steps);
            Guard.Call(Stalled, Time.StepLength * (due - steps));
        }

        for (var i = 0; i < steps && IsRunning; i++) Step();
        return steps;
    }

    /// <summary>One step of the game, a fortieth of a second.</summary>
    public static void Step()
    {
        using var awaitsReturnHere = mainThread.Enter();
        Time.Tick();
        Sound.Step();
        mainThread.RunPosted();
        Input.Dispatch();
        Component.UpdateAll();
        Jobs.Routines.Run();
        Jobs.Timers.Run();
        Jobs.Tweens.Run();
        PhysicsWorld.StepAll();
        LayoutPass.Run(Root);
        Jobs.Routines.RunEndOfFrame();
        LayoutPass.Run(Root);
    }

    /// <summary>Runs an action on the main thread at the start of the next step, in order. Safe on any thread.</summary>
    public static void Post(Action action) => mainThread.Post(action);

    /// <summary>
    /// Says that an answer from outside is under way, until the result is disposed: a simulated clock stands still meanwhile,
    /// and only posted actions run. Post the answer before you let go. Safe on any thread; disposing twice does no harm.
    /// </summary>
    public static IDisposable Hold(string what = "a request") => mainThread.Hold(what);

    /// <summary>For devices: the program went to the background, or came back.</summary>
    public static void SetPaused(bool paused)
    {
        if (paused == IsPaused) return;
        IsPaused = paused;
        Guard.Call(PausedChanged, paused);
    }

    internal static void WaitWhileHeld() => mainThread.WaitWhileHeld(patience);

    static InvalidOperationException NotStarted() => new("The stage has not been started");
}
