using System.Runtime.CompilerServices;

namespace Tavoro.Driver;

using Tavoro.Server;

/// <summary>A running game with a player, whether a test steps it or a script.</summary>
interface IPlayedGame
{
    /// <summary>Makes the few steps that a request needs to be answered and shown.</summary>
    void Settle();

    /// <summary>Steps until the condition holds; fails when it still doesn't after so many simulated seconds.</summary>
    void Until(Func<bool> condition, double seconds = 30, [CallerArgumentExpression(nameof(condition))] string what = "");

    /// <summary>Goes from the login screen into the game.</summary>
    void LogIn();

    /// <summary>Changes the player's role as a command would, and lets the pushes arrive.</summary>
    void OnServer(Action<Player> work);
}
