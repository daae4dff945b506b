using static Tavoro.Hotfix.Constant.Setting;

namespace Tavoro.Hotfix;

/// <summary>The switches that the server keeps for a role.</summary>
public sealed class PlayerSettingData : NetValue
{
    /// <summary>The key and the label of every switch, in the order of the settings' rows.</summary>
    public static readonly IReadOnlyList<(string Key, string Label)> Switches =
    [
        (MusicMuted, "音乐"), (UISoundMuted, "音效"), (Vibrate, "震动"), (SwitchAnimation, "场景预告"),
        (BossComing, "BOSS来袭"), (HurtValue, "伤害展示"), (GoldValue, "金币效果"),
    ];

    public List<PlayerSetting> mSettings = [];
}

/// <summary>One switch.</summary>
public sealed class PlayerSetting : NetValue
{
    public string mName = "";

    /// <summary>True turns its feature off.</summary>
    public bool mValue;
}
