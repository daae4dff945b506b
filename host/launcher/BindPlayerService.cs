namespace Tavoro;

/// <summary>What the game logic's account flow asks of the host.</summary>
public static class BindPlayerService
{
    /// <summary>Brings the loading screen back, as the ground of the login form.</summary>
    public static void BackLogin() =>
        GameEntryBase.Event.Fire(GameEntryBase.Event, UpdateResourceEventArgs.Create(UpdateResourceEventType.BackLogin));
}
