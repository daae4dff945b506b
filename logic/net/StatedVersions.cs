namespace Tavoro.Hotfix;

/// <summary>The versions that every envelope states.</summary>
public sealed class StatedVersions : Singleton<StatedVersions>
{
    /// <summary>The key of the local setting in which the host notes the version.</summary>
    public const string CodeVersionSetting = "CodeVersion";

    /// <summary>The version of the installed package; 0 until the platform's login.</summary>
    public int Package { get; set; } = GameEntry.GmConfig.IsEditor ? int.MaxValue : 0;

    /// <summary>The version of the game logic.</summary>
    public int Code { get; internal set; } = GameEntryBase.Setting.GetInt(CodeVersionSetting);
}
