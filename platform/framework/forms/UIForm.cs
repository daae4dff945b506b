namespace Tavoro.Framework;

/// <summary>One opening of a form. The next opening gets a new record, even where it reuses the logic.</summary>
public sealed class UIForm
{
    internal UIForm(int serialId, string assetName, UIGroup group, bool pauseCoveredUIForm) =>
        (SerialId, UIFormAssetName, UIGroup, PauseCoveredUIForm) = (serialId, assetName, group, pauseCoveredUIForm);

    /// <summary>Above 0 and never reused.</summary>
    public int SerialId { get; }

    public string UIFormAssetName { get; }

    public UIGroup UIGroup { get; }

    /// <summary>Whether the forms below it in its group rest while it is open.</summary>
    public bool PauseCoveredUIForm { get; }

    /// <summary>Whether it opened by itself, and not because the player wanted it.</summary>
    public bool IsUnasked { get; internal init; }

    public UIFormLogic Logic { get; internal set; } = null!;

    public bool IsOpen { get; internal set; }

    /// <summary>Another form of its group lies on top of it.</summary>
    public bool IsCovered { get; private set; }

    public bool IsPaused { get; private set; }

    internal void SetCovered(bool covered)
    {
        if (covered == IsCovered) return;
        IsCovered = covered;
        Guard.Call(covered ? static logic => logic.OnCover() : static logic => logic.OnReveal(), Logic);
    }

    internal void SetPaused(bool paused)
    {
        if (paused == IsPaused) return;
        IsPaused = paused;
        Guard.Call(paused ? static logic => logic.OnPause() : static logic => logic.OnResume(), Logic);
    }
}
