namespace Tavoro.Hotfix;

/// <summary>The ways to play.</summary>
public enum GameMode { Arcade, Survival }

/// <summary>A game mode, driven by <see cref="ProcedureHotfixMain"/>.</summary>
public abstract class GameBase
{
    public abstract GameMode GameMode { get; }

    /// <summary>Called each time the home screen opens.</summary>
    public virtual void Initialize() { }

    /// <summary>Called on the way back to login and when the game logic stops.</summary>
    public virtual void Shutdown() { }

    /// <summary>Called every frame from the first <see cref="Initialize"/> on, also after <see cref="Shutdown"/>.</summary>
    public virtual void Update(float elapseSeconds, float realElapseSeconds) { }
}
