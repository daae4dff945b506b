namespace Tavoro.Hotfix;

/// <summary>The player's switches. One that is true turns its feature off.</summary>
public sealed class SocialDao : BaseDao<SocialDao>
{
    /// <summary>The switches that have been set, by their key of <see cref="Constant.Setting"/>.</summary>
    public Dictionary<string, bool> SwitchValues { get; } = [];

    /// <summary>A switch; false for one that has never been set.</summary>
    public bool SwitchValue(string key) => SwitchValues.GetValueOrDefault(key);

    /// <summary>Whether damage and gold numbers are hidden.</summary>
    public bool HurtSwitchValue() => SwitchValue(Constant.Setting.HurtValue);

    /// <summary>Whether kills pay at once, without a coin.</summary>
    public bool GoldSwitchValue() => SwitchValue(Constant.Setting.GoldValue);

    /// <summary>Asks for the profile of a role, which then opens; the server has none yet.</summary>
    public void PullPlayerInfo(long roleId)
    {
    }

    public void OpenSettingForm() => UiManager.Instance.ShowForm(UIFormId.SettingForm);

    public override void RstData() => SwitchValues.Clear();
}
