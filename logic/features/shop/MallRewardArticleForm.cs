/*
 * Handles one list of goods at a time. Init fills the grid and, if a find deserves its own moment,
 * hides the grid and runs the unveiling first; Present then brings the goods into sight in the way
 * that the list's RewardShow names. Taps on the background reach OnCloseForm, which ends the
 * unveiling, goes on to the next queued list, cuts a reveal short or closes, in that order. These
 * steps share mCanClick, which shuts out taps while the view changes.
 */
namespace Tavoro.Hotfix;

/// <summary>Shows the goods that the player has just received. Lists that arrive meanwhile follow, one for each tap.</summary>
public sealed class MallRewardArticleForm(Node node) : UIBaseForm
{
    const int Columns = 3, RowsInView = 3;
    const float ViewMargin = 100;
    const float TapGuardSeconds = 0.2f, ListPause = 0.1f;

    /// <summary>Who still taps as in the fight before wants to go on; only later does a tap on goods ask what they are.</summary>
    const float DetailsAfterSeconds = 1;

    const string GridPath = "Root/Scroll View/Viewport/Content";

    readonly Node root = node.Find("Root");
    readonly ScrollView scroll = node.Find<ScrollView>("Root/Scroll View");
    readonly GridGroup grid = node.Find<GridGroup>(GridPath);
    readonly ItemGroup<MallRspData> items = new(node.Find($"{GridPath}/Item"), cell => new MallRewardArticleItemForm(cell));
    readonly Unveiling unveiling = new(node.Find("Unveiling"));
    readonly Queue<NetArray<MallRspData>> rewards = [];
    Job? reveal, details;
    bool mCanClick;

    IEnumerable<MallRewardArticleItemForm> Items => items.Items.Cast<MallRewardArticleItemForm>();

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        AddExit(Node.OnClick("BgImage", OnCloseForm));
        Node.OnClick("BgImage/GuideButton", OnCloseForm);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (UIForm.IsUnasked) AwaitPause(Node);
        // MallDao pushes a list before it checks whether this window exists, so a list is either
        // queued here or handed over as userData, not both.
        Events.On<NetArray<MallRspData>>(Constant.Notification.EventId_ShowMall, rewards.Enqueue);
        Init(Link.DataOf<NetArray<MallRspData>>(userData) ?? new([]));
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        if (!isShutdown) UiManager.Instance.ShowAuto();
    }

    void Init(NetArray<MallRspData> goods)
    {
        var type = (RewardShow)goods.mType;
        root.Active = true;
        Node.SetActive("Root/NoMoney", goods is MallRspOrderData { mOrderList.Count: > 0 });
        items.Show(UiManager.Instance.SortReward(goods, isNormal: false).Items);
        FitView(showsAll: type == RewardShow.TenDraw);
        foreach (var (index, item) in Items.Index()) item.Crown(isFirst: index == 0, isAlone: items.Count == 1);
        unveiling.Drop();
        if (Items.FirstOrDefault(item => item.HasMoment) is { } best)
        {
            GuardTaps();
            root.Active = false;
            unveiling.Start(best.Precious, stays: items.Count == 1, () => Present(type));
        }
        else Present(type);
    }

    void GuardTaps()
    {
        mCanClick = false;
        Timers.After(Scope, TapGuardSeconds, () => mCanClick = true);
    }

    void HoldBackDetails()
    {
        // Otherwise the timer of the list before would free the grid early: a list presented 0.6
        // seconds later would be guarded for only 0.4.
        details?.Cancel();
        grid.Node.IgnoresPointer = true;
        details = Timers.After(Scope, DetailsAfterSeconds, () => grid.Node.IgnoresPointer = false);
    }

    void Present(RewardShow type)
    {
        GuardTaps();
        HoldBackDetails();
        root.Active = true;
        SoundExtension.PlaySound(UiSound.Fanfare);
        if (type == RewardShow.TenDraw) reveal = Routines.Start(root.Scope, Reveal());
        if (type != RewardShow.Popup) return;

        foreach (var (index, item) in Items.Index()) item.PopIn(index);
    }

    void FitView(bool showsAll)
    {
        // Rounds up, with one row even for an empty list: 7 goods make 3 rows and fit, 10 make 4
        // and scroll, unless a ten-draw shows them all.
        var rows = Math.Max(1, (items.Count + Columns - 1) / Columns);
        grid.PerLine = Math.Clamp(items.Count, 1, Columns);

        // A view that does not scroll leaves the taps between the goods to the background.
        scroll.Vertical = scroll.Node.TakesPointer = rows > RowsInView && !showsAll;
        scroll.Viewport.Clips = !showsAll;

        // Half a row more tells that there is something to scroll to.
        var (shown, peek) = scroll.Vertical ? (RowsInView, 0.5f) : (rows, 0);
        scroll.Node.Height = grid.Spacing.Y * (shown - 1) + grid.CellSize.Y * (shown + peek) + ViewMargin;
        scroll.JumpTo(Vector2.Zero);
    }

    IEnumerator<Wait> Reveal()
    {
        // All vanish first, since they come one after another at 0.1 + 0.3 seconds each; ten goods
        // take about 4 seconds.
        foreach (var item in Items) item.Node.Alpha = 0;
        foreach (var wait in Items.SelectMany(item => item.Reveal())) yield return wait;
        EndReveal();
    }

    /// <summary>
    /// Runs when the reveal is through and when a tap cuts it short; items not yet reached still
    /// have alpha 0 and become visible here.
    /// </summary>
    void EndReveal()
    {
        reveal?.Cancel();
        foreach (var item in Items) item.EndReveal();
    }

    void OnCloseForm()
    {
        if (!mCanClick) return;

        // Of a single find that has been seen, the grid would say no more.
        if (unveiling.IsRunning && !(unveiling.IsRevealed && items.Count == 1))
        {
            unveiling.End();
            if (reveal is { IsRunning: true }) EndReveal();
        }
        else if (rewards.Count > 0)
        {
            // Keeps a second tap during the pause from dequeuing another list; Init allows taps
            // again through GuardTaps on both its paths.
            mCanClick = false;
            root.Active = false;
            Timers.After(Scope, ListPause, () => Init(rewards.Dequeue()));
        }
        else if (reveal is { IsRunning: true }) EndReveal();
        else
        {
            Close();
            // RewardFlight sends nothing while a form covers the home screen, so the window closes
            // first. At most nine pictures fly, those of the first three rows, wherever the player
            // has scrolled.
            RewardFlight.Start(Items.Take(Columns * RowsInView).Select(item => item.Parcel));
        }
    }
}
