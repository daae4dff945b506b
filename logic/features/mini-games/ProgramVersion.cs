namespace Tavoro.Hotfix;

/// <summary>Keeps a game closed in a program that is too old for it.</summary>
static class ProgramVersion
{
    /// <summary>Whether the program has at least that version; if not, the player is asked to update.</summary>
    public static bool Allows(int firstVersion)
    {
        if (LoginDao.Instance.CodeVersion >= firstVersion) return true;
        UiManager.Instance.ShowTipsForm(null, "当前版本较低\n请更新到最新版本后体验", isShowCancel: false);
        return false;
    }
}
