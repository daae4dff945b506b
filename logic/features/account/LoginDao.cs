namespace Tavoro.Hotfix;

/// <summary>Carries an account from the platform's login to a running session.</summary>
public sealed class LoginDao : BaseDao<LoginDao>
{
    /// <summary>The version of the installed package, as every envelope states it; 0 until the platform's login.</summary>
    public int AppVersionCode { get; set; }

    /// <summary>The version of the game logic, as every envelope states it.</summary>
    public int CodeVersion { get; private set; }

    public override void InitData() => CodeVersion = GameEntryBase.Setting.GetInt("CodeVersion", 0);
}
