using System.Collections.Concurrent;
using Tavoro.Desktop;

namespace Tavoro.Driver;

/// <summary>One script from the opening of the window to its closing.</summary>
sealed class ScriptRun(List<ScriptLine> script)
{
    const int Width = 540, Height = 960;

    readonly ConcurrentQueue<LogEntry> defects = [];
    string place = "at the start";

    /// <summary>Plays up to the first failure, and says what and where that was. Null when all went well.</summary>
    public string? Play(string profile)
    {
        Log.Written += Watch;
        try
        {
            PlayInWindow(profile);
            CheckLog();
            return null;
        }
        catch (Exception fault)
        {
            var isPlain = fault is ScriptException or NoWindowException or IOException or UnauthorizedAccessException;
            return $"{place}: {(isPlain ? fault.Message : fault)}";
        }
        finally
        {
            Log.Written -= Watch;
        }
    }

    void PlayInWindow(string profile)
    {
        using var game = script.Any(line => line.Command is ScriptPlayer.LayoutCommand or ScriptPlayer.SheetCommand)
            ? null
            : new DesktopGame(profile);
        using var window = DesktopGame.OpenWindow(profile, (Width, Height));

        // The corner is out of the way of the real pointer, which rests in the middle of a virtual screen.
        Sdl.SetWindowPosition(window.Surface.Handle, 0, 0);

        // Whether a script reaches its end must not hang on luck.
        Stage.Dice = new(1);
        game?.Start();
        var player = new ScriptPlayer(window);
        foreach (var line in script)
        {
            place = line.ToString();
            player.Play(line);
            CheckLog();
        }
        place = "at the end";
    }

    void Watch(LogEntry entry)
    {
        if (entry.IsDefect) defects.Enqueue(entry);
    }

    void CheckLog()
    {
        if (defects.TryPeek(out var first)) throw new ScriptException(first.Message);
    }
}
