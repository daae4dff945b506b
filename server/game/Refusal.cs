using System.Diagnostics.CodeAnalysis;

namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Ends a command at any depth: everything that it changed and pushed is taken back, and the refusal is its answer.</summary>
/// <param name="code">A row of the error table, whose tip the player sees; 0 where <paramref name="reply"/> itself says no.</param>
/// <param name="reply">A record to send along, for the commands whose refusal carries data.</param>
public sealed class Refusal(int code, object? reply = null) : Exception($"Refused with code {code}.")
{
    public int Code { get; } = code;

    public object? Reply { get; } = reply;

    /// <summary>Refuses the command when a rule is not met.</summary>
    public static void Unless([DoesNotReturnIf(false)] bool met, int code, object? reply = null)
    {
        if (!met) throw new Refusal(code, reply);
    }
}
