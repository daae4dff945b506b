namespace Tavoro.Driver;

/// <summary>Works the window as a player does: through the system's own queue of events. Points are screen points.</summary>
sealed class Hands(WindowDevice window)
{
    const int DragSteps = 10, RestingSteps = 6, SettlingSteps = 3;

    /// <summary>The steps for each drawn picture. At 1 they keep to the real time; above it they follow each other at once.</summary>
    public int Speed { get; set; } = 1;

    /// <summary>Plays on for so many steps. Counting steps, not seconds, gives the game its due on a busy machine too.</summary>
    public void Pass(int steps)
    {
        for (var end = Time.Frame + steps; Time.Frame < end && !window.HasQuit;)
        {
            if (Speed == 1) window.Frame();
            else window.Hurry(draws: Time.Frame % Speed == 0);
        }
    }

    /// <summary>Taps as soon as that would be heard.</summary>
    public void Tap(Vector2 point)
    {
        while (Input.SwallowsTapAt(point) && !window.HasQuit) Pass(1);
        Point(SdlEventKind.Move, point);
        Point(SdlEventKind.ButtonDown, point);
        Point(SdlEventKind.ButtonUp, point);
        Pass(SettlingSteps);
    }

    /// <summary>Rests before it lets go, so that nothing is flung.</summary>
    public void Drag(Vector2 from, Vector2 to)
    {
        Point(SdlEventKind.ButtonDown, from);
        for (var i = 1; i <= DragSteps; i++)
        {
            Pass(1);
            Point(SdlEventKind.Move, Vector2.Lerp(from, to, (float)i / DragSteps));
        }
        Pass(RestingSteps);
        Point(SdlEventKind.ButtonUp, to);
        Pass(SettlingSteps);
    }

    public void Type(string text)
    {
        if (Input.Focus is null) throw new ScriptException("no field has the focus");
        foreach (var character in text.EnumerateRunes()) Sdl.PushEvent(new() { Kind = SdlEventKind.Text, Text = character.ToString() });
        Pass(SettlingSteps);
    }

    public void Press(Key key)
    {
        Sdl.PushEvent(SdlKeys.EventOf(key));
        Pass(SettlingSteps);
    }

    public void Resize(int width, int height)
    {
        Sdl.SetWindowSize(window.Surface.Handle, width, height);
        Pass(SettlingSteps);
        var got = window.Surface.Letterbox;
        if ((got.WindowWidth, got.WindowHeight) != (width, height))
            throw new ScriptException($"the window became {got.WindowWidth} x {got.WindowHeight}");
    }

    void Point(SdlEventKind kind, Vector2 point)
    {
        var pixel = window.Surface.Letterbox.ToWindow(point);
        Sdl.PushEvent(new() { Kind = kind, Button = SdlEvent.LeftButton, X = (int)MathF.Floor(pixel.X), Y = (int)MathF.Floor(pixel.Y) });
    }
}
