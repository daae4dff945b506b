namespace Tavoro.Engine;

/// <summary>
/// Makes the voices heard. The sound card is asked for when the first one starts, and anew when one is plugged in or pulled out;
/// without one the game is silent.
/// </summary>
sealed class Speaker : IDisposable
{
    bool wasAsked;

    /// <summary>Null while there is none.</summary>
    public SoundCard? Card { get; private set; }

    public void Play(Voice voice)
    {
        if (!wasAsked)
        {
            Card = SoundCard.TryOpen();
            wasAsked = true;
            if (Card is null) Log.Warning("No sound device: the game plays without sound.");
        }

        Card?.Mixer.Add(voice);
    }

    /// <inheritdoc cref="Mixer.Follow"/>
    public void Follow() => Card?.Mixer.Follow();

    /// <summary>A sound card has come: it is used, unless another one is.</summary>
    public void Find()
    {
        if (wasAsked && Card is null) Reopen();
    }

    /// <summary>A sound card has gone: if it was this one, the next takes over, now or when it comes.</summary>
    public void Lose(uint id)
    {
        if (Card?.Id == id) Reopen();
    }

    public void Dispose() => Card?.Dispose();

    // What is short is over before it is missed.
    void Reopen()
    {
        Card?.Dispose();
        Card = SoundCard.TryOpen();
        foreach (var voice in Sound.Voices.Where(voice => voice.Loops)) Card?.Mixer.Add(voice);
    }
}
