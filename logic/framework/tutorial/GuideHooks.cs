namespace Tavoro.Hotfix;

/// <summary>Where the tutorial meets the code below the features, which knows nothing else of it.</summary>
public sealed class GuideHooks : Singleton<GuideHooks>
{
    /// <summary>Raised with the asset of every form that opens.</summary>
    public event Action<string>? FormOpened;

    /// <summary>Whether a step of the tutorial is running: pop-ups and newly opened features wait for its end.</summary>
    public bool Guiding { get; set; }

    /// <summary>While this is set, as it is in most tests, neither the intro nor any guide may start.</summary>
    public bool IsHeldBack { get; set; }

    /// <summary>Tells the tutorial of a form that opens.</summary>
    public void ReportForm(string formAsset) => FormOpened?.Invoke(formAsset);
}
