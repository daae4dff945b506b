using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The player's switches, which change when the server says so. One that is true turns its feature off.</summary>
public sealed partial class SocialDao : BaseDao<SocialDao>
{
    /// <summary>The key of <see cref="EventId_GameSetting"/> that says that a change has not been taken.</summary>
    public const string SettingRefused = nameof(SettingRefused);

    const float RetrySeconds = 3, OpeningDelay = 0.1f;

    /// <summary>Owns the timers of one login.</summary>
    readonly Scope loginScope = new(Scope.Session);

    PlayerSettingData? mSettingData;

    /// <summary>The switches that have been set, by their key of <see cref="Constant.Setting"/>.</summary>
    public Dictionary<string, bool> SwitchValues { get; } = [];

    public override void InitData()
    {
        On<PlayerSettingData>(Command_PullPlayerSetting, RecSettings);
        On<PlayerSetting>(Command_PushPlayerSetting, RecSetting);
        OnError(Command_PushPlayerSetting, () => Push(EventId_GameSetting, SettingRefused));
        ListenForProfiles();
    }

    public override void Init()
    {
        StartUploads();
        InitSettingData();
    }

    public override void RstData()
    {
        loginScope.End();
        mSettingData = null;
        SwitchValues.Clear();
    }

    /// <summary>A switch; false for one that has never been set.</summary>
    public bool SwitchValue(string key) => SwitchValues.GetValueOrDefault(key);

    /// <summary>Whether damage and gold numbers are hidden.</summary>
    public bool HurtSwitchValue() => SwitchValue(Constant.Setting.HurtValue);

    /// <summary>Whether kills pay at once, without a coin.</summary>
    public bool GoldSwitchValue() => SwitchValue(Constant.Setting.GoldValue);

    /// <summary>The switches as the server has sent them; null until it has.</summary>
    public PlayerSettingData? GetPlayerSettings() => mSettingData;

    /// <summary>The record of a switch; one that the server has not named is on.</summary>
    public PlayerSetting GetPlayerSettingByName(string name)
    {
        if (mSettingData?.mSettings.Find(setting => setting.mName == name) is { } held) return held;

        var unset = new PlayerSetting { mName = name };
        mSettingData?.mSettings.Add(unset);
        return unset;
    }

    /// <summary>Asks for the switches.</summary>
    public void PullPlayerSetting() => Query(Command_PullPlayerSetting);

    /// <summary>Asks the server to change a switch.</summary>
    public void PushPlayerSetting(PlayerSetting setting) => Send(Command_PushPlayerSetting, setting);

    /// <summary>Opens the settings as soon as the switches are known.</summary>
    public void OpenSettingForm()
    {
        UiManager.Instance.ShowLoadingOpenForm(UIFormId.SettingForm);
        if (mSettingData is null) PullPlayerSetting();
        else Timers.After(loginScope, OpeningDelay, AnnounceSettings);
    }

    void InitSettingData()
    {
        PullPlayerSetting();
        Timers.After(loginScope, RetrySeconds, () =>
        {
            if (mSettingData is null) PullPlayerSetting();
        });
    }

    void AnnounceSettings() => Push(EventId_LoadingOpenForm, userData: (int)UIFormId.SettingForm);

    void RecSettings(PlayerSettingData settings)
    {
        mSettingData = settings is { mSettings: not null } ? settings : new();
        AnnounceSettings();
        Apply(mSettingData.mSettings);
    }

    void RecSetting(PlayerSetting changed)
    {
        if (changed.mName.IsNullOrEmpty()) return;

        GetPlayerSettingByName(changed.mName).mValue = changed.mValue;
        Push(EventId_GameSetting, changed.mName, changed.mValue);
        Apply([changed]);
    }

    void Apply(List<PlayerSetting> settings)
    {
        var local = GameEntryBase.Setting;
        foreach (var setting in settings) local.SetBool(setting.mName, SwitchValues[setting.mName] = setting.mValue);

        SoundSettings.Mute(SoundSettings.MusicGroupName, local.GetBool(Constant.Setting.MusicMuted));
        SoundSettings.Mute(SoundSettings.SoundGroupName, local.GetBool(Constant.Setting.SoundMuted));
        SoundSettings.Mute(SoundSettings.UISoundGroupName, local.GetBool(Constant.Setting.UISoundMuted));

        // The player has one switch for both. Stored as the other's own, it would silence that one for good.
        Sound.Group(SoundSettings.SoundGroupName).Muted |= local.GetBool(Constant.Setting.UISoundMuted);
    }
}
