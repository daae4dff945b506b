using System.Globalization;

namespace Tavoro.Hotfix;

/// <summary>Whether this player wants to see the carnival's tip, as this device remembers it.</summary>
static class SevenDayReminder
{
    /// <summary>The tip comes at every login, except on the day on which it was declined.</summary>
    public static bool IsDue => GMDictionaryData.Instance.GetBool(RemindKey, true) || !WasNotedToday;

    static string RemindKey => $"Seven{UserDao.Instance.UserData.mRoleId}";

    static string TimeKey => $"SevenTime{UserDao.Instance.UserData.mRoleId}";

    static bool WasNotedToday =>
        DateTime.TryParse(GMDictionaryData.Instance.GetValue(TimeKey, ""), CultureInfo.InvariantCulture, out var time)
        && GMTimeUtils.IsToday(time);

    /// <summary>Notes the player's choice, and when it was made.</summary>
    public static void Note(bool remindsAgain)
    {
        GMDictionaryData.Instance.SetValue(RemindKey, remindsAgain);
        GMDictionaryData.Instance.SetValue(TimeKey, GMTimeUtils.CurrentTime(showMillis: false));
    }
}
