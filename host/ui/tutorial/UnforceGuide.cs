namespace Tavoro;

/// <summary>A hint: a finger on its control that blocks nothing, and tells the game logic when the control is pressed.</summary>
public sealed class UnforceGuide : Component
{
    /// <summary>The event of the tutorial on both buses, and the key that shows or hides the finger.</summary>
    internal const int EventId = 34001;
    internal const string FingerKey = "GuideFinger";

    const string NextKey = "NextUnforceGuide", ShownKey = "UnforceGuideShow";

    /// <summary>Whether a hint waits to be pressed.</summary>
    public static bool ShowFinger { get; private set; }

    /// <summary>The row of the tutorial that it stands for.</summary>
    public int GuideId { get; private set; }

    /// <summary>Recorded only: the finger lies on the middle of the control.</summary>
    public int OffsetX { get; private set; }

    /// <inheritdoc cref="OffsetX"/>
    public int OffsetY { get; private set; }

    public Node? Finger { get; private set; }

    /// <summary>Shows the hint for a row of the tutorial.</summary>
    public void Init(int id, int offsertX, int offsetY)
    {
        GuideId = id;
        OffsetX = offsertX;
        OffsetY = offsetY;
        Show();
    }

    /// <summary>Adds to the offsets.</summary>
    public void InitOffsert(int offsertX, int offsetY)
    {
        OffsetX += offsertX;
        OffsetY += offsetY;
    }

    public void Show()
    {
        Finger ??= GuideFinger.Create(GuideFinger.Hint, Node);
        ShowFinger = Finger.Active = true;
        GameEntryBase.Event.Fire(this, new GuideEventArgs(GuideEventType.GuideFinger, false));
    }

    /// <summary>Ends the hint for good, and asks the game logic for the next.</summary>
    public void Hide()
    {
        GameEntry.ScriptHost.HotfixFire(EventId, NextKey);
        GameEntryBase.Event.Fire(this, new GuideEventArgs(GuideEventType.GuideFinger, true));
        Node.Remove(this);
    }

    protected override void Awake()
    {
        GMNotification.AddNotification(EventId, OnGuideEvent);
        if (Node.Get<Button>() is { } button) button.Clicked += Hide;
        else Node.GetOrAdd<PointerArea>().Pressed += Do;
    }

    protected override void OnDestroy()
    {
        GMNotification.RemoveNotification(EventId, OnGuideEvent);
        Node.Get<Button>()?.Clicked -= Hide;
        Node.Get<PointerArea>()?.Pressed -= Do;
        Finger?.Destroy();
        ShowFinger = false;
    }

    void Do(PointerEvent _) => Hide();

    void OnGuideEvent(object? sender, GameEventArgs e)
    {
        if (e is not GMEventArgs { EventType: FingerKey, UserData: bool isShown }) return;

        Finger?.Active = isShown;
        GameEntry.ScriptHost.HotfixFire(EventId, ShownKey, !isShown);
    }
}
