namespace Tavoro;

/// <summary>Makes Escape the back key, which asks the platform to leave the game.</summary>
public sealed class GameKeyBack : Component
{
    protected override void Update()
    {
        if (Input.WentDown(Key.Escape)) GameEntry.Platform.exitGame();
    }
}
