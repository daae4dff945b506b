namespace Tavoro.Hotfix;

/// <summary>Something that holds for the rest of the server's day, remembered on this device under a key of the local settings.</summary>
public readonly struct DayMark(string key)
{
    /// <summary>Whether it was set today.</summary>
    public bool IsToday =>
        GameEntryBase.Setting.GetString(key, "") is [_, ..] time && GMTimeUtils.IsToday(GMTimeUtils.GetConvertIntDateTime(time));

    /// <summary>Sets it for today, or takes it back; either is saved at once.</summary>
    public void Set(bool isSet)
    {
        GameEntryBase.Setting.SetString(key, isSet ? GMTimeUtils.CurrentTime(showMillis: false) : "");
        GameEntryBase.Setting.Save();
    }
}
