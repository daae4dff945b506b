namespace Tavoro.Hotfix;

/// <summary>The box by which a player chooses to watch the draws of a game or to skip them; the device remembers it.</summary>
sealed class AnimationSwitch
{
    readonly Node skipMark;
    readonly string setting;

    /// <param name="markPath">The tick below the button, shown while draws are skipped.</param>
    public AnimationSwitch(Node button, string markPath, string setting)
    {
        (skipMark, this.setting) = (button.Find(markPath), setting);
        button.OnClick("", ShowAnim);
    }

    public bool IsOn => GMDictionaryData.Instance.GetBool(setting);

    public void Update() => skipMark.Active = !IsOn;

    void ShowAnim()
    {
        GMDictionaryData.Instance.SetValue(setting, !IsOn);
        Update();
    }
}
