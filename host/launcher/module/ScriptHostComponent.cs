namespace Tavoro;

/// <summary>Loads the game-logic module and drives it: three entry points, classes by name, and events.</summary>
/// <param name="scope">Ends what is still under way when the host ends.</param>
public sealed class ScriptHostComponent(Scope scope)
{
    const string ModuleFile = $"{GameModule.Name}.dll";
    const string EntryClass = "HotfixGameEntry";

    GameModule? module;
    EntryPoints? running;

    public GameModule Module => module ?? throw new FrameworkException($"{ModuleFile} is not loaded.");

    /// <summary>True from the return of the module's start until its shut-down.</summary>
    public bool IsRunning => running != null;

    /// <summary>Loads the module and starts it one step later. If that fails, the player is told and can quit.</summary>
    public void LoadHotfixDLL()
    {
        var resources = GameEntryBase.Resource;
        byte[]? signature = null;

        // Loads answer in order, and only a module of another build needs to have a signature.
        resources.LoadAsset<byte[]>(GameModule.SignatureAsset, bytes => signature = bytes, _ => { });
        resources.LoadAsset<byte[]>(
            GameModule.Asset,
            image => Attempt(() => Load(image, signature), "游戏模块未通过校验"),
            failure => StartFailure.Report("缺少游戏模块", failure.Message));
    }

    /// <summary>Pushes an event on the game logic's bus one step from now; before the module runs it is lost.</summary>
    public void HotfixFire(int eventId, string eventType, object? userData = null) =>
        Timers.After(scope, 0, () => running?.Push(null, eventId, eventType, userData), realTime: true);

    /// <summary>Calls a static method of the module that is marked <see cref="CallableFromOutsideAttribute"/>.</summary>
    public void CallHotfixJniMethod(string className, string methodName, string parameters) =>
        OutsideCall.Invoke(Module, className, methodName, parameters);

    /// <summary>The module's class of that full name; it must exist.</summary>
    public Type GetHotfixType(string fullName) => Module.GetClass(fullName);

    /// <summary>A new list of all classes of the module.</summary>
    public List<Type> GetHotfixTypes() => [.. Module.Classes];

    internal void Update(float elapseSeconds, float realElapseSeconds) => running?.Update(elapseSeconds, realElapseSeconds);

    internal void Shutdown()
    {
        var ending = running;
        running = null;
        ending?.Shutdown();
    }

    void Load(byte[] image, byte[]? signature)
    {
        Log.Info("hotfix dll加载完毕");
        module = GameModule.Load(image, signature, GameEntry.GmConfig.ModulePublicKey);
        Timers.After(scope, 0, () => Attempt(HotfixStart, "游戏模块启动失败"), realTime: true);
    }

    void HotfixStart()
    {
        var entryPoints = new EntryPoints(
            Module.Bind<Action<float, float>>(EntryClass, "Update"),
            Module.Bind<Action>(EntryClass, "Shutdown"),
            Module.Bind<Action<object?, int, string, object?>>("GMNotification", "Push"));
        Module.Bind<Action>(EntryClass, "Start")();
        running = entryPoints;
    }

    static void Attempt(Action stage, string reasonForPlayer)
    {
        try { stage(); }
        catch (Exception exception) { StartFailure.Report(reasonForPlayer, $"{ModuleFile} has not started", exception); }
    }

    sealed record EntryPoints(Action<float, float> Update, Action Shutdown, Action<object?, int, string, object?> Push);
}
