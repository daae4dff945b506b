using static Tavoro.SoundSettings;

namespace Tavoro.Hotfix;

/// <summary>Plays music and sounds by their row of the sound table. Each call gives its voice, or null when nothing plays.</summary>
public static class SoundExtension
{
    const int MusicType = 1, GameSoundType = 2, UISoundType = 3;
    const float FadeVolumeDuration = 1;

    static readonly SoundOptions MusicOptions = new(Loop: true, FadeIn: FadeVolumeDuration);

    /// <summary>Plays a row as what it is: music, a sound of the game or one of the interface.</summary>
    public static Voice? PlaySound(int soundId) => HotfixGameEntry.DataTable.Find<GMSoundInfo>(soundId) switch
    {
        { Type: MusicType } => PlayMusic(soundId),
        { Type: GameSoundType } row => PlaySoundById(soundId, row.Loop, SoundGroupName),
        { Type: UISoundType } row => PlayUISound(soundId, row.Loop),
        _ => null,
    };

    /// <summary>Plays a row only while the battle is in front.</summary>
    public static Voice? PlayBattleSound(int soundId) => Foreground.IsBattleInFront ? PlaySound(soundId) : null;

    public static Voice? PlayUISound(int soundId, bool isLoop = false) => PlaySoundById(soundId, isLoop, UISoundGroupName);

    /// <summary>
    /// Plays a row in a group. The player has one switch for the sounds of the game and of the interface.
    /// Those of the game come by the thousand, so their pitch varies. A name starts once a step: two at once would only be louder.
    /// </summary>
    public static Voice? PlaySoundById(int soundId, bool isLoop, string groupName)
    {
        if (groupName is SoundGroupName or UISoundGroupName && IsMuted(UISoundGroupName)) return null;

        var isVaried = groupName == SoundGroupName && !isLoop;
        if (HotfixGameEntry.DataTable.Find<GMSoundInfo>(soundId) is not { } row)
        {
            Log.Warning($"Can not load UI sound '{soundId}' from data table.");
            return null;
        }

        var hasJustStarted = Sound.Voices.Any(voice => voice.Name == row.AssetName && voice.Elapsed == 0);
        return hasJustStarted ? null : Sound.Play(row.AssetName, Sound.Group(groupName), new(isLoop, row.Volume, Varied: isVaried));
    }

    /// <summary>Plays a recording by its name among the sounds of the game, without a look at the player's switch.</summary>
    public static Voice? PlaySpecialSound(string assetName, float pitch, float volume, bool isLoop) =>
        Sound.Play(assetName, Sound.Group(SoundGroupName), new(isLoop, volume, pitch));

    /// <summary>Ends a sound and forgets it; false when it was over already.</summary>
    public static bool StopSound(ref Voice? voice)
    {
        var wasPlaying = voice is { IsPlaying: true };
        voice?.Stop();
        voice = null;
        return wasPlaying;
    }

    /// <summary>Fades from the music that is playing to another. With the music switched off, nothing changes.</summary>
    public static Voice? PlayMusic(int musicId)
    {
        if (IsMuted(MusicGroupName)) return null;

        Music.Instance.Voice?.Stop(FadeVolumeDuration);
        Music.Instance.Voice = null;
        Music.Instance.InfoId = musicId;
        if (HotfixGameEntry.DataTable.Find<GMSoundInfo>(musicId) is { } row)
            return Music.Instance.Voice = Sound.Play(row.AssetName, Sound.Group(MusicGroupName), MusicOptions);

        Log.Warning($"Can not load music '{musicId}' from data table.");
        return null;
    }

    /// <summary>Starts the present music from its beginning.</summary>
    public static Voice? RestPlayMusic() => PlayMusic(Music.Instance.InfoId);

    public static bool IsPlayingMusic() => Music.Instance.Voice != null;

    /// <summary>Ends the music, at once or fading over so many real seconds.</summary>
    public static void StopMusic(float fadeOut = 0)
    {
        if (Music.Instance.Voice is not { } voice) return;

        voice.Stop(fadeOut);
        Music.Instance.Voice = null;
        Music.Instance.InfoId = 0;
    }

    /// <summary>The one place for music.</summary>
    sealed class Music : Singleton<Music>
    {
        public Voice? Voice;
        public int InfoId;
    }
}
