namespace Tavoro;

/// <summary>The mute switch and volume of each sound group, kept in the settings; one for the host and the game logic.</summary>
public static class SoundSettings
{
    public const string MusicGroupName = "Music", SoundGroupName = "Sound", UISoundGroupName = "UISound";

    const float DefaultVolume = 0.7f;

    static readonly string[] GroupNames = [MusicGroupName, SoundGroupName, UISoundGroupName];

    /// <summary>Gives every group what the settings hold for it, and writes the defaults into them; saving is left to the caller.</summary>
    public static void RestoreGroups()
    {
        var settings = GameEntryBase.Setting;
        foreach (var group in GroupNames.Select(Sound.Group))
        {
            group.Muted = settings.GetBool(MutedKey(group));
            group.Volume = settings.GetFloat(VolumeKey(group), DefaultVolume);
            Store(group);
        }
    }

    public static bool IsMuted(string soundGroupName) => Find(soundGroupName)?.Muted ?? true;

    public static float GetVolume(string soundGroupName) => Find(soundGroupName)?.Volume ?? 0;

    public static void Mute(string soundGroupName, bool mute)
    {
        if (Find(soundGroupName) is not { } group) return;
        group.Muted = mute;
        GameEntryBase.Setting.SetBool(MutedKey(group), mute);
        GameEntryBase.Setting.Save();
    }

    public static void SetVolume(string soundGroupName, float volume)
    {
        if (Find(soundGroupName) is not { } group) return;
        group.Volume = volume;
        GameEntryBase.Setting.SetFloat(VolumeKey(group), group.Volume);
        GameEntryBase.Setting.Save();
    }

    static void Store(SoundGroup group)
    {
        GameEntryBase.Setting.SetBool(MutedKey(group), group.Muted);
        GameEntryBase.Setting.SetFloat(VolumeKey(group), group.Volume);
    }

    static string MutedKey(SoundGroup group) => $"Setting.{group.Name}Muted";

    static string VolumeKey(SoundGroup group) => $"Setting.{group.Name}Volume";

    static SoundGroup? Find(string name)
    {
        if (GroupNames.Contains(name)) return Sound.Group(name);
        Log.Warning(string.IsNullOrEmpty(name) ? "Sound group is invalid." : $"Sound group '{name}' is invalid.");
        return null;
    }
}
