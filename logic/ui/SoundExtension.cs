namespace Tavoro.Hotfix;

/// <summary>Plays sounds by their row of the sound table.</summary>
public static class SoundExtension
{
    /// <summary>Plays a sound of the interface.</summary>
    public static void PlaySound(int soundId)
    {
        if (HotfixGameEntry.DataTable.Find<GMSoundInfo>(soundId) is { } row)
            Sound.Play(row.AssetName, Sound.Group(SoundSettings.UISoundGroupName), new(Volume: row.Volume));
    }

    /// <summary>Replaces the music that is playing. With the music switched off, nothing changes.</summary>
    public static void PlayMusic(int musicId)
    {
        var music = Sound.Group(SoundSettings.MusicGroupName);
        if (music.Muted) return;

        foreach (var voice in Sound.Voices.Where(voice => voice.Group == music)) voice.Stop();
        if (HotfixGameEntry.DataTable.Find<GMSoundInfo>(musicId) is { } row) Sound.Play(row.AssetName, music, new(Loop: true));
        else Log.Warning($"Can not load music '{musicId}' from data table.");
    }
}
