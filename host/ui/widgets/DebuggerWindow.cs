/*
 * Opening builds a panel and subscribes to the log. Keep then queues entries on the writer's
 * thread, while a timer joins the queue into the label four times a second, so writers never touch
 * the nodes. Closing unsubscribes, destroys the panel and empties the queue.
 */
using System.Collections.Concurrent;

namespace Tavoro;

/// <summary>The last lines of the log, without their secrets, over the top of the screen. Taps pass through it.</summary>
public sealed class DebuggerWindow : ServiceInstance<DebuggerWindow>
{
    const int MostLines = 14, LongestLine = 80;
    const float FontSize = 24, Height = 520;

    readonly ConcurrentQueue<string> lines = [];
    Node? panel;

    public bool ActiveWindow
    {
        get => panel != null;
        set
        {
            // Setting true twice would otherwise subscribe Keep twice and lose the first panel.
            if (value == ActiveWindow) return;
            if (value) Open();
            else Close();
        }
    }

    public override void InitData() => Stage.Stopping += Close;

    void Open()
    {
        panel = new Node(nameof(DebuggerWindow), Stage.Root) { SortingOrder = Layers.Debugger };
        panel.PlaceInCorner(new(0, 0, Canvas.Width, Height));
        panel.Add(new Image { Sprite = Art.White, Color = Color.Black.WithAlpha(0.6f) });

        var label = new Node("Text", panel);
        label.Stretch();
        var text = label.Add(new Text { FontSize = FontSize, IsRich = false, Alignment = Alignment.TopLeft });
        Timers.Every(panel.Scope, 0.25f, () => text.Value = string.Join('\n', lines), realTime: true);
        Log.Written += Keep;
    }

    void Close()
    {
        // Stopping the stage also comes here with no panel open; removing an absent handler does
        // nothing.
        Log.Written -= Keep;
        panel?.Destroy();
        panel = null;
        lines.Clear();
    }

    // On the writer's thread, which may be any.
    void Keep(LogEntry entry)
    {
        if (entry.IsRepeat) return;

        // Masks before cutting, as half a secret might go unrecognised. A 15th line pushes out the
        // oldest.
        lines.Enqueue(Util.CutString(Secrets.Mask(entry.Message).ReplaceLineEndings(" "), LongestLine, isChnDouble: true, "…"));
        while (lines.Count > MostLines) lines.TryDequeue(out _);
    }
}
