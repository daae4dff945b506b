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
        InitVariant();
        Log.Info("Init quality settings complete.");
        SoundSettings.RestoreGroups();
        Log.Info("Init sound settings complete.");

        NetData.SetNewCommand(true);
        GameEntry.GmConfig.ChooseServerUrl();
        GameEntryBase.DataNode.SetData(HostConstant.Config.GameTypeNode, (int)GameEntry.GmConfig.GameType);
        LogService.Instance.SetLogOptions(logEnable: true, editorCreate: false, localLog: false);
        LogService.Instance.StartTrace();
        GameEntryBase.Platform.InitSdk(0);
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

    static void InitVariant()
    {
        GameEntryBase.Resource.CurrentVariant = GameEntryBase.Localization.Language switch
        {
            Language.English => "en-us",
            Language.ChineseTraditional => "zh-tw",
            Language.Korean => "ko-kr",
            _ => "zh-cn",
        };
        Log.Info("Init current variant complete.");
    }
}
