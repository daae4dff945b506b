namespace Tavoro;

/// <summary>The framework's components, for the host and the game logic alike. All are absent until the host has started.</summary>
public partial class GameEntryBase : Component
{
    public static BuiltinDataComponent BuiltinData { get; protected set; } = null!;

    public static DataNodeComponent DataNode { get; protected set; } = null!;

    /// <summary>The host's own few tables, which the start-up doesn't load; the game logic has a registry of its own.</summary>
    public static DataTableComponent DataTable { get; protected set; } = null!;

    public static EntityComponent Entity { get; protected set; } = null!;

    public static EventComponent Event { get; protected set; } = null!;

    public static FsmManager Fsm { get; protected set; } = null!;

    public static LocalizationComponent Localization { get; protected set; } = null!;

    /// <summary>The pools of closed forms and hidden entities; the game logic has pools of its own.</summary>
    public static ObjectPoolComponent ObjectPool { get; protected set; } = null!;

    /// <summary>The host's procedures, which end with the hand-over to the game logic.</summary>
    public static ProcedureManager Procedure { get; protected set; } = null!;

    public static ResourceComponent Resource { get; protected set; } = null!;

    public static UIComponent UI { get; protected set; } = null!;
}
