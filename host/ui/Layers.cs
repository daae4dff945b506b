namespace Tavoro;

/// <summary>
/// The sorting orders of all that has a layer of its own. Everything else lies between them, in the place that its group gives it:
/// the forms of Default from 0 on, of Middle from 10000, of Top from 20000 and of TopTop from 30000.
/// </summary>
public static class Layers
{
    /// <summary>The stage of a relive, behind the units of the field.</summary>
    public const int Relive = -2000;

    /// <summary>What flies across the field: above its units, behind the buttons of the home screen.</summary>
    public const int Creature = 95;

    /// <summary>The warning of a boss: above the field and its numbers, below the home screen's buttons and its open chat.</summary>
    public const int BossWarning = 95;

    /// <summary>The picture of the start-up: above the home screen and its units, below the login form.</summary>
    public const int Loading = 9000;

    public const int Download = Loading + 1;

    /// <summary>The form of a lost boss: above every panel, whichever was opened last.</summary>
    public const int BattleFail = 19000;

    /// <summary>The damage that a field boss or a guild's boss takes.</summary>
    public const int BossNumbers = 20201;

    /// <summary>The gold that a field boss loses.</summary>
    public const int FieldBossCoins = 30000;

    /// <summary>How its fight has ended, until the last gold has arrived.</summary>
    public const int FieldBossResult = 31000;

    /// <summary>Rewards on their way out of a window that is closing.</summary>
    public const int FlyingRewards = 32000;

    /// <summary>The fights that fill the screen: above every form but those that speak to the player.</summary>
    public const int Fight = 32075;

    /// <summary>Questions and notices.</summary>
    public const int Question = 32500;

    /// <summary>The damage and the marks of a fight that fills the screen.</summary>
    public const int FightNumbers = 32767;

    /// <summary>Holds the game while its connection is rebuilt.</summary>
    public const int Reconnect = 33000;

    /// <summary>The line of text that floats over everything for a moment.</summary>
    public const int Tip = 34000;

    /// <summary>The host's own dialog.</summary>
    public const int HostDialog = 40000;

    public const int Debugger = 45000;
}
