namespace Tavoro.Engine;

/// <summary>One recording of a sound, or one piece of music.</summary>
/// <param name="File">Path within the resources: Ogg Vorbis, or WAV of 16-bit PCM.</param>
/// <param name="Gain">The factor that levels it with its like; it may exceed 1.</param>
/// <param name="Start">Seconds of silence to skip.</param>
/// <param name="End">The second at which it ends or loops.</param>
/// <param name="IsMusic">It is long, and streamed.</param>
public sealed record SoundTake(string File, float Gain, float Start, float End, bool IsMusic);
