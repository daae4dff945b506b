namespace Tavoro;

public partial class GameEntryBase
{
    /// <summary>The configuration of this run; absent until the host has started.</summary>
    public static GMConfigComponentBase GmConfig { get; set; } = null!;
}
