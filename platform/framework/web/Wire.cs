namespace Tavoro.Framework;

/// <summary>
/// The way that everything takes to a server and back, in order. It has no length: a test or a script that needs a link as long as
/// a real one lays its own. Main thread only.
/// </summary>
public static class Wire
{
    /// <summary>Delivers what the game sends.</summary>
    public static Action<Action> ToServer { get; set; } = AtOnce;

    /// <summary>Delivers what the game receives.</summary>
    public static Action<Action> FromServer { get; set; } = AtOnce;

    public static void AtOnce(Action deliver) => deliver();
}
