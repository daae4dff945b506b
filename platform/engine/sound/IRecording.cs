namespace Tavoro.Engine;

/// <summary>Sound as it is read by the mixer: one frame after another, X the left channel and Y the right.</summary>
interface IRecording : IDisposable
{
    /// <summary>Frames a second.</summary>
    int Rate { get; }

    /// <summary>False at the end.</summary>
    bool TryRead(out Vector2 frame);
}
