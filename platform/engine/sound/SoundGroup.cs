namespace Tavoro.Engine;

/// <summary>Sounds that the player turns up, down or off together. Changes reach those that are playing.</summary>
public sealed class SoundGroup
{
    internal SoundGroup(string name) => Name = name;

    public string Name { get; }

    /// <summary>From 0 to 1.</summary>
    public float Volume { get; set => field = Sound.ToVolume(value); } = 1;

    /// <summary>Its sounds go on, unheard.</summary>
    public bool Muted { get; set; }
}
