using System.Runtime.CompilerServices;

namespace Tavoro.Engine;

/// <summary>What a motion can change. All rest at 0; distances are canvas units of a figure at its natural size.</summary>
public enum PoseChannel
{
    /// <summary>Towards where it looks.</summary>
    Forward,
    Rise,

    /// <summary>The top bends forward by this part of the height; the feet stay.</summary>
    Lean,

    /// <summary>Taller and thinner by this part; negative squashes.</summary>
    Stretch,

    /// <summary>Degrees forward, around the feet.</summary>
    Turn,

    /// <summary>Larger by this part.</summary>
    Grow,
    Flash,
    Dissolve,
    Fade,
}

/// <summary>A value for every <see cref="PoseChannel"/>.</summary>
public struct Pose
{
    internal const int Count = (int)PoseChannel.Fade + 1;

    Values values;

    public float this[PoseChannel channel] { readonly get => values[(int)channel]; set => values[(int)channel] = value; }

    public static Pose Lerp(Pose from, Pose to, float part)
    {
        for (var i = 0; i < Count; i++) from.values[i] = float.Lerp(from.values[i], to.values[i], part);
        return from;
    }

    [InlineArray(Count)]
    struct Values
    {
        float first;
    }
}
