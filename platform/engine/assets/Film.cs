namespace Tavoro.Engine;

/// <summary>Pictures shown one after another around one centre: an effect, or one move of a small unit.</summary>
/// <param name="Name">As "Effect/fire-puff" or "Unit/cave-bat/attack".</param>
/// <param name="Additive">It is light: added to what lies below.</param>
public sealed record Film(string Name, IReadOnlyList<FilmFrame> Frames, bool Additive)
{
    /// <summary>The length in seconds; 0 for a single still picture.</summary>
    public float Duration { get; } = Frames.Sum(frame => frame.Seconds);

    /// <summary>The picture at a moment; the last one from the end on.</summary>
    public Sprite At(float seconds)
    {
        for (var i = 0; i < Frames.Count - 1; i++)
        {
            seconds -= Frames[i].Seconds;
            if (seconds < 0) return Frames[i].Sprite;
        }
        return Frames[^1].Sprite;
    }
}

/// <summary>One picture of a film and how long it stays.</summary>
public readonly record struct FilmFrame(Sprite Sprite, float Seconds);
