namespace Tavoro.Engine;

/// <summary>What the engine needs of the machine around it: a window, or none.</summary>
public interface IDevice
{
    /// <summary>The folder that holds this player's files.</summary>
    string ProfileFolder { get; }

    /// <summary>The wall clock. Safe on any thread.</summary>
    DateTime UtcNow { get; }

    string Clipboard { get; set; }

    /// <summary>Shows a page in the player's browser. Callers come through <see cref="WebPage.Open"/>, which checks the address.</summary>
    bool Browse(Uri page);

    /// <summary>Typed text is wanted; an input method may show its candidates at the caret, given in screen points.</summary>
    void BeginTextInput(Rect caret);

    void EndTextInput();

    /// <summary>A page will soon be drawn, and may be loaded ahead.</summary>
    void Preload(TexturePage page);

    /// <summary>Gives the system back what closed forms and the like have left behind. It may cost a picture or two.</summary>
    void ReturnUnusedMemory();

    /// <summary>The canvas as it is now, in the window's pixels; null where nothing is drawn.</summary>
    Picture? Capture();

    /// <summary>Ends the program after this step.</summary>
    void Quit();
}
