namespace Tavoro;

/// <summary>Prepares, in one step and without the network, everything that the later start-up needs.</summary>
public sealed class ProcedureLaunch : ProcedureBase
{
    const string LanguageKey = "Setting.Language";

    static readonly Language[] SupportedLanguages =
        [Language.ChineseSimplified, Language.ChineseTraditional, Language.English, Language.Korean];

    protected override void OnEnter(IFsm fsm)
    {
        InitLanguage();
        SoundSettings.RestoreGroups();
        Log.Info("Init sound settings complete.");

        NetData.SetNewCommand(true);
        GameEntry.GmConfig.ChooseServerUrl();
        GameEntryBase.DataNode.SetData(HostConstant.Config.GameTypeNode, (int)GameEntry.GmConfig.GameType);
        LogService.Instance.StartTrace();
    }

    protected override void OnUpdate(IFsm fsm, float elapseSeconds, float realElapseSeconds) => ChangeState<ProcedureSplash>(fsm);

    static void InitLanguage()
    {
        var settings = GameEntryBase.Setting;
        if (!Enum.TryParse(settings.GetString(LanguageKey), out Language chosen)) chosen = Language.English;
        if (!SupportedLanguages.Contains(chosen))
        {
            chosen = Language.English;
            settings.SetString(LanguageKey, chosen.ToString());
            settings.Save();
        }

        // There is one set of resources, filed under English, whatever the setting holds.
        GameEntryBase.Localization.Language = Language.English;
        Log.Info($"Init language settings complete, current language is '{chosen}'.");
    }
}
