namespace Tavoro;

/// <summary>How a form comes into sight. Only its picture moves: the form lies in its place from the first step.</summary>
public enum FormEntrance
{
    /// <summary>It is simply there: a scene, an overlay, a form with a motion of its own.</summary>
    None,

    /// <summary>It swells to its size in front of its backdrop, which stands still.</summary>
    Pop,

    /// <summary>It slides up from below, as the panels of the home screen do.</summary>
    Rise,
}
