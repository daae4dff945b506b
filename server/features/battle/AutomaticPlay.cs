namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The two counters that let the client use skills and tap weak points by itself. Several features may grant them.</summary>
static class AutomaticPlay
{
    /// <summary>Asks all features anew, and tells the client what has changed. Call it when a grant begins or ends.</summary>
    public static void Refresh(Player player)
    {
        var rights = new AutomaticPlayAsked();
        player.Raise(rights);
        Set(player, EnumGameData.HeroAutoUseSkill, rights.Skills);
        Set(player, EnumGameData.HeroAutoClickCritical, rights.WeakPoints);
    }

    [On]
    static void AtLogin(Player player, LoggingIn _) => Refresh(player);

    [On]
    static void AtMidnight(Player player, DayPlayed _) => Refresh(player);

    static void Set(Player player, EnumGameData counter, bool isGranted)
    {
        var value = isGranted ? 1 : 0;
        if (Counters.Get(player, counter) != value) Counters.Set(player, counter, value);
    }
}

/// <summary>Raised when a role's rights to automatic play are worked out. A feature sets those that it grants, and clears none.</summary>
sealed record AutomaticPlayAsked
{
    public bool Skills { get; set; }

    public bool WeakPoints { get; set; }
}
