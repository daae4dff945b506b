/*
 * Shows the start-up's background, tip and bar, driven by the stage events on the host's bus, to
 * which Awake subscribes. The stages up to UpdateResource change only the tip; LoadResource shows
 * the bar and starts Creep, and ShowVideo replaces that with Finish, which fills the bar and then
 * hides it. Both motions write loadSlider.Fill, so they go through Run, and filling holds the one
 * that was started last.
 */
namespace Tavoro;

/// <summary>The first picture of the game. It follows the start-up, and stays as the ground of the login form until that closes.</summary>
public sealed class LoadingForm : Component
{
    /// <summary>While nobody knows how long the loading takes, the bar goes ever more slowly and stops short of its end.</summary>
    static readonly (float UpTo, float PerSecond)[] WaitingPace = [(0.5f, 0.5f), (0.8f, 1 / 7f), (0.9f, 1 / 20f)];

    Node loadNode = null!;
    Image loadSlider = null!;
    Text tipText = null!;
    Job? filling;

    public static LoadingForm Show(Node parent)
    {
        var node = Layouts.Instantiate("Host/LoadingForm", parent);
        node.SortingOrder = Layers.Loading;
        return node.Add<LoadingForm>();
    }

    public void SetVisible(bool visible) => Node.Active = visible;

    public void ShowTip(string tip)
    {
        tipText.Value = tip;
        tipText.Node.Active = true;
    }

    /// <summary>Stops the bar, and hides it and the tip.</summary>
    internal void HideProgress()
    {
        // Finish gets here from within its own job, so the cancel then falls on the very job that
        // is running; that is why this call is the last thing Finish does.
        filling?.Cancel();
        loadNode.Active = false;
        tipText.Node.Active = false;
    }

    protected override void Awake()
    {
        loadNode = Node.Find("LoadResourceNode");
        loadSlider = loadNode.Find<Image>("ImageBg/Image");
        tipText = Node.Find<Text>("LoadingNode/Text");
        loadSlider.Fill = 0;
        HideProgress();

        var config = GameEntry.GmConfig;
        Node.Find("Text/Text").Active =
            config.Trusqen || config.GameType is GameTypeId.Peltriske_AS or GameTypeId.Brastel_IOS or GameTypeId.Brastel_AS_Morlet;
        GameEntryBase.Setting.SetInt("CodeVersion", config.CodeVersion);
        GameEntryBase.Event.Subscribe(UpdateResourceEventArgs.EventId, (_, e) => OnUpdateResourceHandle((UpdateResourceEventArgs)e));
    }

    void OnUpdateResourceHandle(UpdateResourceEventArgs e)
    {
        // CloseForm, ShowVideo and BackLogin have no tip of their own, and the old text is left as
        // it is.
        if (TipOf(e.EventType) is { } tip) ShowTip(tip);
        switch (e.EventType)
        {
            case UpdateResourceEventType.LoadResource:
                loadNode.Active = true;
                Run(Creep());
                break;
            case UpdateResourceEventType.ShowVideo:
                Run(Finish());
                break;
            case UpdateResourceEventType.CloseForm:
                // Hidden unless the data is the boolean true; null, which Create passes by
                // default, hides it too.
                SetVisible(e.UserData is true);
                break;
            case UpdateResourceEventType.BackLogin:
                HideProgress();
                SetVisible(true);
                break;
        }
    }

    static string? TipOf(UpdateResourceEventType stage) => stage switch
    {
        UpdateResourceEventType.UpdateBuildInfo => "获取更新配置",
        UpdateResourceEventType.UpdateResourceFile => "获取资源列表",
        UpdateResourceEventType.CheckResourceFile => "检查资源列表",
        UpdateResourceEventType.UpdateResource => "更新资源",
        UpdateResourceEventType.LoadResource => "资源加载中，此过程不消耗流量",
        _ => null,
    };

    void Run(IEnumerator<Wait> motion)
    {
        // Without the cancel, an unfinished Creep would go on adding to the fill beside Finish.
        filling?.Cancel();
        filling = Routines.Start(Node.Scope, motion);
    }

    IEnumerator<Wait> Creep()
    {
        // From 0 the bar takes 0.5 / 0.5 = 1 s to reach 0.5, then 0.3 * 7 = 2.1 s to 0.8 and 0.1 *
        // 20 = 2 s to 0.9, about 5 s in all, and stands there until Finish. A stretch that is
        // already filled is skipped.
        foreach (var (upTo, perSecond) in WaitingPace)
        {
            while (loadSlider.Fill < upTo)
            {
                yield return Wait.NextFrame;
                loadSlider.Fill += Time.Delta * perSecond;
            }
        }
    }

    IEnumerator<Wait> Finish()
    {
        while (loadSlider.Fill < 1)
        {
            yield return Wait.NextFrame;
            loadSlider.Fill += Time.Delta;
        }
        SetVisible(true);
        HideProgress();
    }
}
