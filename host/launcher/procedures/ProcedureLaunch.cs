/*
 * Runs the opening step of the start-up: OnEnter sets up language, resource variant, sound,
 * statistics, server address, logging and the platform's SDK, and the first OnUpdate moves on to
 * ProcedureSplash. InitLanguage has to come before InitVariant, which reads the language that it
 * sets. CreateUpdater's result goes into GameEntry.Updater, where the later procedures find it, or
 * null when there are to be no updates.
 */
namespace Tavoro;

/// <summary>Prepares, in one step and without waiting for the network, everything that the later start-up needs.</summary>
public sealed class ProcedureLaunch(Func<bool> isReachable) : ProcedureBase
{
    const string LanguageKey = "Setting.Language";

    static readonly Language[] SupportedLanguages =
        [Language.ChineseSimplified, Language.ChineseTraditional, Language.English, Language.Korean];

    protected override void OnEnter(IFsm fsm)
    {
        GameEntryBase.BuiltinData.InitBuildInfo();
        InitLanguage();
        InitVariant();
        Log.Info("Init quality settings complete.");
        SoundSettings.RestoreGroups();
        Log.Info("Init sound settings complete.");

        StatisticsManager.Instance.Init();
        NetData.SetNewCommand(true);
        GameEntry.GmConfig.ChooseServerUrl();
        CrashReporter.Enable();
        GameEntryBase.DataNode.SetData(HostConstant.Config.GameTypeNode, (int)GameEntry.GmConfig.GameType);
        LogService.Instance.SetLogOptions(logEnable: true, editorCreate: false, localLog: false);
        LogService.Instance.StartTrace();
        GameEntryBase.Platform.InitSdk(0);
        GameEntry.Updater = CreateUpdater(GameEntry.GmConfig);
        // Only the two reports below depend on the network; without it the start goes on just the
        // same, since OnUpdate does not look at this result.
        if (!isReachable()) return;

        StatisticsManager.Instance.SendSuperProperties();
        Guard.Call(CrashReporter.SendEarlierReport);
    }

    protected override void OnUpdate(IFsm fsm, float elapseSeconds, float realElapseSeconds) => ChangeState<ProcedureSplash>(fsm);

    static ResourceUpdater? CreateUpdater(GMConfigComponent config)
    {
        if (!config.Updates) return null;
        // A key that can't be used turns updates off with a warning and does not stop the start,
        // so code that reads GameEntry.Updater must reckon with null.
        if (!Signatures.IsPublicKey(config.ModulePublicKey))
        {
            Log.Warning($"Updates stay off: the setting {nameof(config.ModulePublicKey)} holds no key by which to check them.");
            return null;
        }

        var trust = new ReleaseTrust(config.ModulePublicKey, GameModule.ProgramApi, config.ResourceVersion)
        {
            SignedFile = (GameModule.Asset, GameModule.SignatureAsset),
        };
        return new(new ReleaseStore(FileUtils.GetFileInReadWritePath("Updates"), config.ReleaseServer, trust), GameEntryBase.WebRequest);
    }

    static void InitLanguage()
    {
        var settings = GameEntryBase.Setting;
        // A missing or unreadable setting gives English and is not written back, as English is in
        // the list. TryParse also accepts numbers, even one that no member has, so the list is
        // checked as well, and only a value that fails there is replaced in the settings.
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
