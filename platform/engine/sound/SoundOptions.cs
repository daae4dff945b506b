namespace Tavoro.Engine;

/// <summary>How a sound is played.</summary>
/// <param name="Volume">From 0 to 1, within its group.</param>
/// <param name="Pitch">The speed of the recording: 2 is an octave higher and half as long.</param>
/// <param name="FadeIn">Real seconds from silence to its volume.</param>
/// <param name="Varied">The pitch differs a little each time, so that a frequent sound doesn't tire.</param>
public sealed record SoundOptions(bool Loop = false, float Volume = 1, float Pitch = 1, float FadeIn = 0, bool Varied = false)
{
    /// <summary>Once, as it was recorded.</summary>
    public static SoundOptions Plain { get; } = new();
}
