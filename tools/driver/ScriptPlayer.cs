/*
 * Turns each line of a script into an act on the window, the input or the game. Play picks one
 * action by the command and its words and runs it; repeat and toward come back to Play for their
 * inner lines. Whatever has to wait goes through Await, which tries a search again and again while
 * steps pass. Pictures come from Capture and are written by Save, for single shots and the contact
 * sheet alike. What can't be done is thrown as a ScriptException, which Await also takes as "not
 * yet".
 */
using System.Diagnostics;
using SkiaSharp;
using static Tavoro.Driver.ScriptWords;

namespace Tavoro.Driver;

using Tavoro.Hotfix;

/// <summary>Carries out the commands of a script in a window.</summary>
sealed class ScriptPlayer(WindowDevice window, Hands hands, ScriptedGame? game)
{
    /// <summary>
    /// These are constants because the patterns in Play and in ScriptLine accept nothing else.
    /// player and gm have no case in Play, which refuses them like an unknown command.
    /// </summary>
    public const string LayoutCommand = "layout", SheetCommand = "sheet", PlayerCommand = "player", AllowCommand = "allow";
    public const string GmCommand = "gm", SpeedCommand = "speed", LinkCommand = "link";

    /// <summary>
    /// Shown with the usage and whenever Play knows no such command, so it has to change along with
    /// the cases there.
    /// </summary>
    public const string Commands = """
          player NAME           the first line: begin on the home screen as new, evening, week or month; none: on the login screen
          gm                    the next line: play in developer mode, with the GM right
          allow popups|tutorial let the pop-ups, or the intro and the guides, come as they do for a player
          link MS[-MS]          let each message take so long, either way, or an uneven time; 0 is the quick link again
          speed N               make N steps for each drawn picture, without waiting for the clock; 1 is the real time
          wait SECONDS          play on
          sleep MINUTES         let the clock of client and server jump
          suspend MINUTES       let the machine sleep with the game open
          until NODE-PATH       play on until the node is shown, for a minute at most
          tap NODE-PATH         tap a node; the end of its path is enough, and a number means that shown child (List/0/Claim)
          tap X Y               tap a point of the 1080 x 1920 canvas, counted from its upper left corner
          drag X Y X Y          drag from one point to another
          type TEXT             type into the field that has the focus
          key NAME              Escape, Enter, Tab, Backspace, Delete, Left, Right, Home, End, SelectAll, Copy, Cut, Paste
          repeat N A; B         play the commands A, B, ... so many times; a repeat among them takes the rest of the line
          toward NODE-PATH A; B play the commands A, B, ... until the node is shown, for a minute at most
          guide STEP-ID         close the forms and start the guide of a row of GuideInfo, even one that was seen; it needs allow tutorial
          follow [FOLDER]       follow the running guide to its end, tapping only where it points; save a picture of each step
          open FORM-ID [DATA]   open a form by its number or name; its data is a number, a JSON list of rewards or a text
          forms FOLDER [WORD..] save a picture of every form that has a class, and of its tabs; or of those with a word in their id
          tour                  open and draw the same forms and tabs, and save nothing
          layout PATH [STATE]   show one layout file alone, with its samples (no path: nothing); a script with this command starts no game
          sheet FILE.png        save a contact sheet of all layouts with their samples; it starts no game either
          size W H              resize the window, which starts at 540 x 960
          shot FILE.png         save what the window shows
          tree [NODE-PATH]      print the shown nodes with their boxes
          texts                 print the shown texts that are too small, overflow their box or are cut off; forms does so for each picture
          memory                draw all that is shown, and print the working set with its largest parts
        """;

    /// <summary>A node that is on its way, or under a form that fades, gets so many seconds before a tap gives up.</summary>
    public const int TapPatience = 5, UntilPatience = 60;

    /// <summary>
    /// Fails on use, not at the start, so that layout and sheet can run without a game. forms, tour
    /// and follow pass through here.
    /// </summary>
    ScriptedGame Game => game ?? throw new ScriptException("a script that shows layouts has no game");

    public void Play(ScriptLine line)
    {
        // Checked for the inner lines of repeat and toward too, so a closed window ends them at
        // their next command.
        if (window.HasQuit) throw new ScriptException("the program has ended");
        // The first case that fits wins, so the narrow ones stand above the wide ones: "tap 540
        // 960" is a point, while "tap Some Node" falls through to the path, because "Some" is no
        // number. Paths, texts and file names are taken from line.Rest, which keeps the spaces
        // that Words splits at.
        Action command = (line.Command, line.Words) switch
        {
            (AllowCommand, ["popups"]) => () => UiManager.Instance.HoldsAutoFormsBack = false,
            (AllowCommand, ["tutorial"]) => () => GuideHooks.Instance.IsHeldBack = false,
            (LinkCommand, [var milliseconds]) => () => SlowLink.Lay(Latency.Parse(milliseconds)),
            (SpeedCommand, [var steps]) => () => hands.Speed = Count(steps),
            ("sleep", [var minutes]) => () => Sleep(Amount(minutes)),
            ("suspend", [var minutes]) => () => Stage.Advance(TimeSpan.FromMinutes(Amount(minutes))),
            ("forms", [var folder, .. var words]) => () => new FormPictures(Game, hands, Shoot).Take(folder, words),
            ("tour", []) => Tour,
            ("wait", [var seconds]) => () => Wait(Amount(seconds)),
            ("until", [_, ..]) => () => Await(() => NodeSearch.Shown(line.Rest), UntilPatience),
            ("tap", [var x, var y]) when float.TryParse(x, out _) => () => hands.Tap(OnCanvas(x, y)),
            ("tap", [_, ..]) => () => hands.Tap(Await(() => NodeSearch.TapPoint(line.Rest), TapPatience)),
            ("drag", [var x, var y, var toX, var toY]) => () => hands.Drag(OnCanvas(x, y), Point(toX, toY)),
            ("type", [_, ..]) => () => hands.Type(line.Rest),
            ("key", [var name]) => () => hands.Press(Named<Key>(name)),
            ("repeat", [var times, _, ..]) => () => Repeat(Count(times), [.. line.Repeated()]),
            ("toward", [var path, _, ..]) => () => Toward(path, [.. line.Repeated()]),
            ("guide", [var step]) => () => StartGuide(Count(step)),
            ("follow", [] or [_]) => () => Follow(line.Words.FirstOrDefault()),
            ("open", [var form]) => () => Open(Named<UIFormId>(form)),
            ("open", [var form, ..]) => () => Open(Named<UIFormId>(form), line.Rest[form.Length..].Trim()),
            (LayoutCommand, []) => Stage.Root.DestroyChildren,
            (LayoutCommand, [var path]) => () => ShowLayout(path, NodeBuilder.StartState),
            (LayoutCommand, [var path, var state]) => () => ShowLayout(path, state),
            (SheetCommand, [_, ..]) => () => MakeSheet(line.Rest),
            ("size", [var width, var height]) => () => hands.Resize(Side(width), Side(height)),
            ("shot", [_, ..]) => () => Shoot(line.Rest),
            ("texts", []) => () => TextFlaws.Below(Stage.Root).ForEach(Console.WriteLine),
            ("memory", []) => PrintMemory,
            ("tree", []) => () => Print(Stage.Root, ""),
            ("tree", _) => () => NodeSearch.Shown(line.Rest).ForEach(node => Print(node, "")),
            _ => throw new ScriptException($"no such command, or not with these words; there are:\n{Commands}"),
        };
        // Up to here the action was only chosen; nothing has happened yet.
        command();
    }

    /// <summary>
    /// Null means that the table or the row isn't there; a game that hasn't started throws instead.
    /// Open treats both as a reason to try again.
    /// </summary>
    static GMUIFormInfo? FindRow(UIFormId form) => GameEntry.ScriptHost.IsRunning
        ? HotfixGameEntry.DataTable.GetDataTable<GMUIFormInfo>()?.GetDataRow((int)form)
        : throw new ScriptException("the game has not started");

    /// <summary>
    /// The forms with data of their own come first, so a text for MsgDialog may begin with '['. For
    /// other forms '[' marks a list of rewards, and the rest goes into a Link: "7" as a number,
    /// "7a" as a text.
    /// </summary>
    static object UserData(UIFormId form, string data) => form switch
    {
        UIFormId.MsgDialog => data,
        UIFormId.TipsForm => new TipsParam(null, data, isShowCancel: true),
        UIFormId.GoodsInfoForm => new GoodsInFoFormArg(null, (int)Number(data)),
        _ when data.StartsWith('[') => Tool.GetRewards(data),
        _ => new Link(form, data: int.TryParse(data, out var number) ? number : data),
    };

    /// <summary>
    /// An inactive node hides all that is below it. A nameless one prints nothing and adds no
    /// indent, so its children appear one level up, just as paths skip it in NodeSearch.
    /// </summary>
    static void Print(Node node, string indent)
    {
        if (!node.Active) return;
        if (node.Name != "")
        {
            var (box, parts) = (node.ScreenRect, node.Components.Select(component => component.GetType().Name));
            Console.WriteLine($"{indent}{node.Name} [{box.X:0} {box.Y:0} {box.Width:0} {box.Height:0}] {string.Join(' ', parts)}");
            indent += "  ";
        }
        foreach (var child in node.Children) Print(child, indent);
    }

    /// <summary>Plays on until a search succeeds; when the time is up, its failure stands.</summary>
    T Await<T>(Func<T> search, int seconds, Action? betweenTries = null)
    {
        const int StepsBetweenTries = 2;
        betweenTries ??= () => hands.Pass(StepsBetweenTries);
        // The time is counted in steps, so betweenTries must move Time.Frame on, or the end never
        // comes. The search runs at least once, even with no time left.
        for (var end = Time.Frame + seconds * Time.StepsPerSecond; ; betweenTries())
        {
            // Once the time is up or the window has quit, the filter no longer holds and the last
            // failure leaves with its own message. Exceptions of other types leave at once.
            try { return search(); }
            catch (ScriptException) when (Time.Frame < end && !window.HasQuit) { }
        }
    }

    void Wait(float seconds)
    {
        // Rounded to the nearest whole step, so a wait of less than half a step plays none.
        hands.Pass((int)MathF.Round(seconds * Time.StepsPerSecond));
        // Pass returns early and silently when the window quits; without this check, a wait on the
        // last line would count as done.
        if (window.HasQuit) throw new ScriptException("the program has ended");
    }

    /// <summary>
    /// The callback ignores the file name and only draws, which is why nothing is saved.
    /// </summary>
    void Tour() => new FormPictures(Game, hands, _ => Linger()) { PrintsFlaws = false }.Take("", []);

    /// <summary>The graphics library frees a texture two pictures after it was given up, and a player sees far more than that.</summary>
    void Linger()
    {
        // One more than the two pictures that a texture outlives its release.
        const int Pictures = 3;
        for (var i = 0; i < Pictures; i++) window.Renderer.ShowWhole();
    }

    void PrintMemory()
    {
        window.Renderer.ShowWhole();
        var (heap, textures) = (WindowDevice.HeapBytes, window.Renderer.Textures.Bytes);
        using var process = Process.GetCurrentProcess();
        var (now, peak) = (process.WorkingSet64, process.PeakWorkingSet64);
        // Shifting by 20 bits divides by 1,048,576 and rounds down: 314,572,800 bytes show as 300
        // MB.
        Console.WriteLine($"{now >> 20} MB (managed heap {heap >> 20}, textures {textures >> 20}), at most {peak >> 20} MB so far");
    }

    void Sleep(float minutes)
    {
        // The time is jumped over, not played; the one step after it lets the game run with the
        // new time.
        Time.Skip(TimeSpan.FromMinutes(minutes));
        hands.Pass(1);
    }

    void Repeat(int times, List<ScriptLine> lines)
    {
        // The lines were parsed once and are played anew each round. A failure in one of them ends
        // all rounds.
        for (var round = 0; round < times; round++) lines.ForEach(Play);
    }

    // Each round takes a step, so that the minute runs out whatever the commands are.
    void Toward(string path, List<ScriptLine> lines) => Await(() => NodeSearch.Shown(path), UntilPatience, () =>
    {
        // The node is looked for first, so if it is already shown, no command runs. These calls
        // stand outside the try in Await: a command that fails here ends the wait at once instead
        // of being tried again.
        lines.ForEach(Play);
        hands.Pass(1);
    });

    static void StartGuide(int stepId)
    {
        var step = GuideDao.GetGuideInfo(stepId) ?? throw new ScriptException("the table of guides has no such row");
        var guides = GuideDao.Instance;
        // Must come before the start below, so that a guide marked as complete can run again. A
        // guide without a record has no mark to clear.
        guides.Record.mGuideItemData.Find(guide => guide.mID == step.GuideType)?.mComplete = false;
        UiManager.Instance.CloseAllFormOutsideDefaultGroup();
        guides.CheckSpecialGuide(stepId);
        // Compares the guide, not the step, as the running step may be another one of the same
        // guide.
        if (guides.CurrentStep?.GuideType != step.GuideType) throw new ScriptException("the guide did not start");
    }

    void Follow(string? folder)
    {
        const float ReadingSeconds = 0.6f;
        var taps = 0;
        // The pupil calls Look before each tap, so a picture shows the step as it waits for that
        // tap.
        new Pupil(Game, hands.Tap) { Looks = Look }.Follow();

        void Look(GMGuideInfo step)
        {
            Wait(ReadingSeconds);
            // The counter runs on through the whole guide and keeps the names apart when one step
            // takes several taps: guide-01001-1.png, then guide-01001-2.png.
            if (folder != null) Shoot(Path.Combine(folder, $"guide-{step.Id:00000}-{++taps}.png"));
        }
    }

    void ShowLayout(string path, string state)
    {
        Stage.Root.DestroyChildren();
        // A ground behind everything else. Being nameless, it stays out of the printed tree and of
        // node paths.
        var ground = new Node("", Stage.Root) { SortingOrder = int.MinValue };
        ground.Stretch();
        ground.Add(new Image { Sprite = Art.White, Color = Color.Rgb(0x241b45) });
        // A wrong state is a mistake in the script, so it is turned into the exception that
        // scripts fail with.
        try { LayoutSamples.Show(path, Stage.Root, state); }
        catch (ArgumentException unknownState) { throw new ScriptException(unknownState.Message); }
        hands.Pass(1);
    }

    void Open(UIFormId form, string? data = null)
    {
        // The game may still be loading, so the row gets a minute to appear. For the same reason,
        // a form without a row fails only when that minute is over.
        var row = Await(() => FindRow(form) ?? throw new ScriptException("the game's table of forms has no such row"), UntilPatience);
        Stage.Post(() => UiManager.Instance.OldShowForm(form, data is null ? new Link(form) : UserData(form, data)));
        hands.Pass(1);
        var asset = AssetUtility.GetUIFormAsset(row.AssetName);
        // Waits until the form exists, so that the next command finds it. Without this, a tap
        // straight after could come too early.
        Await(() => GameEntry.UI.GetUIForm(asset) ?? throw new ScriptException("the form did not open"), TapPatience);
    }

    void MakeSheet(string file)
    {
        // Listed beforehand, because the sheet needs the count to set its height.
        var paths = Layouts.All.ToList();
        using var sheet = new ContactSheet(paths.Count);
        foreach (var path in paths)
        {
            ShowLayout(path, NodeBuilder.StartState);
            // Disposed of in each round, so the full-sized shots don't pile up in memory.
            using var shot = Capture();
            sheet.Add(shot);
        }
        using var whole = sheet.Picture();
        Save(whole, file);
    }

    void Shoot(string file)
    {
        using var shot = Capture();
        Save(shot, file);
    }

    SKImage Capture()
    {
        var pixels = window.Renderer.Capture();
        // The size is the window's, not the canvas's, and has to match the buffer at four bytes a
        // pixel: 540 x 960 makes 2,073,600 bytes. The image holds its own copy, which the caller
        // must dispose of.
        var size = window.Surface.Letterbox;
        return SKImage.FromPixelCopy(new(size.WindowWidth, size.WindowHeight, SKColorType.Rgba8888, SKAlphaType.Opaque), pixels);
    }

    static void Save(SKImage image, string file)
    {
        using var pixmap = image.PeekPixels();
        // A low compression level, which gives up some file size for speed.
        using var png = pixmap.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 3));
        // The full path is worked out first, since a bare "a.png" has an empty folder name, which
        // CreateDirectory rejects. A folder that exists is left as it is, and a file of the same
        // name is overwritten.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        File.WriteAllBytes(file, png!.AsSpan());
    }
}
