namespace Tavoro.Engine;

/// <summary>The engine without window, graphics card or sound, on a simulated clock that runs as fast as it is stepped.</summary>
public sealed class HeadlessDevice : IDevice, IDisposable
{
    readonly DateTime startedAt;

    /// <summary>Starts the stage with seeded dice. The wall clock begins at <paramref name="utcNow"/>, or at the real time.</summary>
    public HeadlessDevice(string profileFolder, DateTime? utcNow = null)
    {
        ProfileFolder = profileFolder;
        startedAt = utcNow ?? DateTime.UtcNow;
        Stage.Start(this);
        Stage.Dice = new(1);
    }

    public string ProfileFolder { get; }
    public DateTime UtcNow => startedAt + TimeSpan.FromSeconds(Time.Real);
    public string Clipboard { get; set; } = "";

    /// <summary>The pages that a browser would have shown.</summary>
    public List<Uri> BrowsedPages { get; } = [];

    public bool TakesText { get; private set; }
    public bool HasQuit { get; private set; }

    /// <summary>Makes steps, each after the answers that are under way have come.</summary>
    public void Step(int count = 1)
    {
        for (var i = 0; i < count; i++)
        {
            Stage.WaitWhileHeld();
            Stage.Step();
        }
    }

    /// <summary>Steps through so much real time.</summary>
    public void Wait(double seconds) => Step((int)Math.Round(seconds * Time.StepsPerSecond));

    /// <summary>Puts all clocks forward, which the game doesn't notice: for what a test needs to be later.</summary>
    public void Sleep(TimeSpan span) => Time.Skip(span);

    /// <summary>Lets the machine sleep with the game open, which then goes on as in a window.</summary>
    public void Suspend(TimeSpan span)
    {
        Stage.WaitWhileHeld();
        Stage.Advance(span);
    }

    /// <summary>Presses and releases within one step, as soon as that would be heard at the screen point where the place is by then.</summary>
    public void Tap(Func<Vector2> place)
    {
        while (Input.SwallowsTapAt(place())) Step();
        var screenPoint = place();
        Input.Push(InputEvent.Down(screenPoint));
        Input.Push(InputEvent.Up(screenPoint));
        Step();
    }

    public void Tap(Vector2 screenPoint) => Tap(() => screenPoint);

    /// <summary>Taps the middle of a node; whatever lies on top there gets the tap.</summary>
    public void Tap(Node node) => Tap(() => node.ScreenRect.Center);

    /// <summary>Drags between two screen points, and rests before it lets go.</summary>
    public void Drag(Vector2 from, Vector2 to, int steps = 8)
    {
        const int RestingSteps = 6;
        Input.Push(InputEvent.Down(from));
        for (var i = 1; i <= steps; i++)
        {
            Input.Push(InputEvent.Move(Vector2.Lerp(from, to, (float)i / steps)));
            Step();
        }
        Step(RestingSteps);
        Input.Push(InputEvent.Up(to));
        Step();
    }

    public void Type(string text)
    {
        Input.Push(InputEvent.Typed(text));
        Step();
    }

    public void Press(Key key)
    {
        Input.Push(InputEvent.KeyDown(key));
        Step();
    }

    public void Dispose() => Stage.Stop();

    bool IDevice.Browse(Uri page)
    {
        BrowsedPages.Add(page);
        return true;
    }

    void IDevice.BeginTextInput(Rect caret) => TakesText = true;

    void IDevice.EndTextInput() => TakesText = false;

    void IDevice.Preload(TexturePage page) { }

    void IDevice.ReturnUnusedMemory() { }

    Picture? IDevice.Capture() => null;

    void IDevice.Quit() => HasQuit = true;
}
