using System.Collections.Concurrent;
using Tavoro.Desktop;

namespace Tavoro.Driver;

/// <summary>One script from the opening of the window to its closing.</summary>
/// <param name="script">Its lines.</param>
/// <param name="playerName">Who plays, whoever the script names.</param>
sealed class ScriptRun(List<ScriptLine> script, string? playerName)
{
    const int Width = 540, Height = 960;
    const string NoPlayer = "none";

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
        var who = ChoosePlayer();
        var isGm = script.RemoveAll(line => line.Command == ScriptPlayer.GmCommand) > 0;
        var clock = new ScriptClock(who is { } named ? PreparedSaves.NowOf(named) : DateTimeOffset.UtcNow);
        var showsLayouts = script.Any(line => line.Command is ScriptPlayer.LayoutCommand or ScriptPlayer.SheetCommand);
        using var desktop = showsLayouts ? null : OpenGame(profile, who, isGm, clock);
        using var window = DesktopGame.OpenWindow(profile, (Width, Height));
        window.Clock = clock;

        // The corner is out of the way of the real pointer, which rests in the middle of a virtual screen.
        Sdl.SetWindowPosition(window.Surface.Handle, 0, 0);

        // Whether a script reaches its end must not hang on luck.
        Stage.Dice = new(1);
        var hands = new Hands(window);
        var game = desktop is null ? null : new ScriptedGame(desktop, hands);
        var player = new ScriptPlayer(window, hands, game);
        game?.Start(inRealTime: script is [{ Command: ScriptPlayer.SpeedCommand, Words: ["1"] }, ..]);

        // What the head of the script allows holds for the login too.
        var head = script.TakeWhile(line => line.Command is ScriptPlayer.AllowCommand or ScriptPlayer.LinkCommand).Count();
        PlayLines(player, script[..head]);
        place = "on the way in";
        if (who != null) game?.LogIn();
        PlayLines(player, script[head..]);
        place = "at the end";
    }

    PreparedPlayer? ChoosePlayer()
    {
        var name = playerName;
        if (script is [{ Command: ScriptPlayer.PlayerCommand } first, ..])
        {
            name ??= first.Rest;
            script.RemoveAt(0);
        }
        if (name is null or NoPlayer) return null;

        return Enum.TryParse(name, ignoreCase: true, out PreparedPlayer who) && Enum.IsDefined(who)
            ? who
            : throw new ScriptException($"there is no player '{name}'");
    }

    static DesktopGame OpenGame(string profile, PreparedPlayer? who, bool isGm, TimeProvider clock)
    {
        if (who is { } named && !PreparedSave.IsIn(profile) && PreparedSaves.Of(named) is { } save)
        {
            if (Directory.GetFileSystemEntries(profile) is not []) throw new ScriptException("a prepared player needs an empty profile");
            save.Install(profile, DesktopGame.ServerFolderOf(profile));
        }
        if (isGm) File.WriteAllText(Path.Combine(profile, "config.json"), """{ "IsDebugCheat": true, "GmAccounts": ["default"] }""");
        return new(profile, options => options with { Clock = clock, Random = new(1) });
    }

    void PlayLines(ScriptPlayer player, List<ScriptLine> lines)
    {
        foreach (var line in lines)
        {
            place = line.ToString();
            player.Play(line);
            CheckLog();
        }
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
