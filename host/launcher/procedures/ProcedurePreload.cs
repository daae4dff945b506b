/*
 * Asks for the main font on entering, then polls fontLoaded with each update until the callback
 * has set it. Only then does it load the hot-fix DLL and, after that, shut the procedures down,
 * this one among them.
 */
namespace Tavoro;

/// <summary>The host's last procedure: it waits for the main font, then hands the process over to the game logic.</summary>
public sealed class ProcedurePreload : ProcedureBase
{
    const string MainFont = "SourceHanSansCN-Bold";

    bool fontLoaded;

    protected override void OnEnter(IFsm fsm)
    {
        Announce(UpdateResourceEventType.LoadResource);
        GameEntryBase.Resource.LoadAsset<Typeface>(
            AssetUtility.GetFontAsset(MainFont), OnFontLoaded, OnFontFailed, HostConstant.AssetPriority.FontAsset);
        GameEntryBase.Setting.Save();
    }

    protected override void OnUpdate(IFsm fsm, float elapseSeconds, float realElapseSeconds)
    {
        if (!fontLoaded) return;
        GMDebug.Log("资源加载完成");
        GMDebug.Log("进入热更流程");
        GMDebug.Log("加载热更新DLL");
        GameEntry.ScriptHost.LoadHotfixDLL();
        GMDebug.Log("销毁MainFsm");
        GameEntryBase.Procedure.Shutdown();
    }

    void OnFontLoaded(Typeface font)
    {
        fontLoaded = true;
        Log.Info($"Load font '{font.Name}' OK.");
    }

    /// <summary>
    /// fontLoaded is not set here, so OnUpdate does not get as far as the game logic; the dialog
    /// from StartFailure offers only to quit.
    /// </summary>
    static void OnFontFailed(LoadFailure failure) => StartFailure.Report(
        "缺少字体文件", $"Can not load font '{MainFont}' from '{failure.AssetName}' with error message '{failure.Message}'.");
}
