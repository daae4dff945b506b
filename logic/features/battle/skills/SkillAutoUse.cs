using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The active skills that start by themselves: this device keeps which, for a player who has the right to that.</summary>
static class SkillAutoUse
{
    static int Right => UserDao.Instance.GetGameData(EnumGameData.HeroAutoUseSkill);

    public static bool IsOn(int id) => id > 0 && Right == 1 && GameEntryBase.Setting.GetBool(KeyOf(id));

    public static void Switch(int id, bool isOn)
    {
        if (id <= 0 || Right == 0) return;

        GameEntryBase.Setting.SetBool(KeyOf(id), isOn);
        GMNotification.Push(null, EventId_Home, UpdateAutoUseSkill, KeyValuePair.Create(id, isOn));
    }

    static string KeyOf(int id) => $"AutoUseSkillSetting_Id{id}_{HotfixNetData.PlayerId}";
}
