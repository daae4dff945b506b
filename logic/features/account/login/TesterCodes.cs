namespace Tavoro.Hotfix;

/// <summary>The code field that the configured taps on the legend of the list of areas bring up, and the settings that it opens.</summary>
sealed class TesterCodes
{
    /// <summary>The setting that offers the account switcher outside developer mode.</summary>
    public const string DebugSelectHttp = nameof(DebugSelectHttp);

    /// <summary>The setting that lets the switcher list the production addresses.</summary>
    public const string DebugShowFormalUrl = nameof(DebugShowFormalUrl);

    readonly Node panel;
    string taps = "";

    public TesterCodes(Node content)
    {
        panel = content.Find("NodeDebug");
        panel.OnClick("BtnDebug", () => Enter(panel.Find<InputField>("InputDebug").Value));
        content.Find<Button>("ImgFluent").Clicked += TapFirst;
        content.Find<Button>("ImgHot").Clicked += () => taps += '2';
        content.Find<Button>("ImgMaintain").Clicked += () => taps += '3';
    }

    /// <summary>Hides the field and forgets the taps.</summary>
    public void Lock()
    {
        taps = "";
        panel.Active = false;
    }

    static void Enter(string code)
    {
        if (code == "") return;
        if (code == GameEntry.GmConfig.SelectHttpCode) Grant(DebugSelectHttp, "选择服务器地址开启成功!");
        else if (code == GameEntry.GmConfig.FormalUrlCode) Grant(DebugShowFormalUrl, "显示正式地址!");
    }

    static void Grant(string setting, string tip)
    {
        GameEntryBase.Setting.SetBool(setting, true);
        UiManager.Instance.ShowTips(tip);
    }

    void TapFirst()
    {
        taps += '1';
        if (taps == GameEntry.GmConfig.DebugTaps) panel.Active = true;
    }
}
