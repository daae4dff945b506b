/*
 * Runs the daily search and the table of targets that can be pillaged. OnClickStart sends the
 * request and starts a sweep that repeats until a list has come or the store no longer searches;
 * then EndSearch shows the table. A list that arrives with no sweep running, as after a refresh,
 * clears the old targets first and then drops the new ones. ShowAtOnce skips all animation and
 * draws the stored state, on opening and after a renewal. The timers decide which path an arriving
 * list takes.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>Once a day the search begins; then the mines of other players lie on the table, one tap from being pillaged.</summary>
sealed class MiningPillageChildForm(Node node) : ChildForm(node, EnumSystemId.MercenaryMiningPillage)
{
    const float SearchSeconds = 1.2f, ClearingSeconds = 1.1f, RefreshLockSeconds = 4;

    readonly Node info = node.Find("Now/Info"), search = node.Find("Animation");
    readonly MiningPillageItem[] pillages = [.. node.Find("Now/Pillage").Children.Select(slot => new MiningPillageItem(slot))];
    Job? fxTimer, hidePillageTimer, rerefreshTimer;

    /// <summary>A list has arrived since the search began.</summary>
    bool backData;

    static MiningDao Store => MiningDao.Instance;

    /// <summary>
    /// The mark is kept per role id, so two roles on one device each have their own daily search.
    /// </summary>
    static DayMark Searched => new($"MiningPilageDate_{UserDao.Instance.UserData.mRoleId}");

    // The server forgets its list at midnight: one that is held was sought today, if on another device.
    static bool HasSearchedToday => Store.PillageDatasCount > 0 || Searched.IsToday;

    bool fxPlaying => fxTimer is { IsRunning: true };

    public override void OpenForm()
    {
        base.OpenForm();
        var user = UserDao.Instance.UserData;
        info.SetImage("Bg/Head/Head", ParamDao.Instance.GetRoleHead(user.mIconID));
        info.SetText("Bg/Name", RichText.Escape(user.mRoleName));
        ShowAtOnce();
    }

    protected override void Init()
    {
        Node.OnClick("Start", OnClickStart);
        info.OnClick("Bg/Refresh", OnClickRefresh);
    }

    protected override void AddEvent()
    {
        Events.On(EventId_Mining, MiningBattlePillageData, OnListArrived);
        Events.On(EventId_Mining, MiningBattlePillage, ShowPillaged);
        Events.On(EventId_Mining, MiningRenewed, ShowAtOnce);
    }

    void ShowAtOnce()
    {
        // Both timers are stopped first; otherwise a sweep or clearing begun earlier would end
        // later and replay the arrival over the table drawn here.
        fxTimer?.Cancel();
        hidePillageTimer?.Cancel();
        search.Active = false;
        Node.SetActive("Start", !HasSearchedToday);
        ShowTable(HasSearchedToday);
        foreach (var (place, slot) in pillages.Index()) slot.SetData(Store.GetPillageByIndex(place));
    }

    void ShowTable(bool isShown)
    {
        info.Active = isShown;
        Node.SetActive("Now/Tips", isShown && Store.PillageDatasCount > 0);
        ShowCounts();
    }

    void ShowCounts()
    {
        info.SetText("Bg/Pillage/Text", $"本日掠夺次数：{Store.LeftPillageCount}/{Store.MaxPillageCount}");
        info.SetText("Bg/Strengthen/Text", $"强化石数量：{ArticleDao.Instance.GetArticleCount(ArticleType.StrengthenStone)}");
        info.SetText("Bg/Refresh/Count", $"{Store.LeftPillageRefreshCount}/{Store.MaxPillageRefreshCount}");
    }

    // A record that has come between a tap and its answer has drawn the mine as full.
    void ShowPillaged()
    {
        ShowCounts();
        // Every slot is asked, but ShowEmpty acts only where a visible bubble no longer has stones
        // behind it.
        foreach (var slot in pillages) slot.ShowEmpty();
    }

    void OnClickStart()
    {
        Searched.Set(true);
        Store.ReqPillageData();

        Node.SetActive("Start", false);
        search.Active = true;
        // Cleared for the new search, so that a list from an earlier one cannot end the sweep.
        backData = false;
        Sweep();
    }

    void Sweep()
    {
        search.Find<Animator>("Glass").Play("sweep");
        // The answer is looked at only when a sweep ends. A list that comes after 2 seconds is
        // shown at 2.4, at the end of the second sweep.
        fxTimer = Timers.After(Scope, SearchSeconds, EndSearch);
    }

    // The bar shows even if no list comes: its button is the way to ask again.
    void EndSearch()
    {
        // Another sweep needs both: no list yet and a search still under way. A search that ended
        // without a list stops here and shows the table without dropping any targets.
        if (!backData && Store.IsSearching)
        {
            Sweep();
            return;
        }

        search.Active = false;
        ShowTable(true);
        if (backData) ShowPillage();
    }

    void OnListArrived()
    {
        backData = true;
        // During a sweep the list is only noted; EndSearch shows it when the sweep is over.
        if (fxPlaying) return;

        ShowTable(true);
        foreach (var slot in pillages) slot.PlayHide();
        SoundExtension.PlaySound(MiningPillageItem.PopSound);
        hidePillageTimer?.Cancel();
        // Leaving takes 0.3 seconds for the burst and 0.5 for the fade, so 1.1 seconds let the old
        // targets vanish before the new ones drop. A second list within that time restarts the
        // wait.
        hidePillageTimer = Timers.After(Scope, ClearingSeconds, ShowPillage);
    }

    void ShowPillage()
    {
        // The number of targets really shown sets the common rise of the bubbles: a target at
        // place p lands after (p + 1) steps and waits (count - p) more. With 8 targets of 0.3
        // seconds a step, all rise after 2.7 seconds.
        var count = Math.Min(pillages.Length, Store.PillageDatasCount);
        foreach (var (place, slot) in pillages.Index())
        {
            // The data is set first, because PlayShow starts only for a place that holds a target.
            slot.SetData(Store.GetPillageByIndex(place));
            slot.PlayShow(place, count);
        }
    }

    void OnClickRefresh()
    {
        // Taps are ignored for 4 seconds after a request. The lock starts in AskAgain, so
        // declining the diamond dialog does not start it.
        if (rerefreshTimer is { IsRunning: true }) return;

        var price = ParamDao.Instance.MinePillageRefreshCost;
        // Free refreshes are used up first; only then does the price apply, and only after the
        // player confirms.
        if (Store.LeftPillageRefreshCount > 0) AskAgain();
        else if (ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, price))
            UiManager.Instance.ShowTipsForm(null, $"是否花费{price}钻石刷新列表", AskAgain);
    }

    void AskAgain()
    {
        // The timer has no callback: it serves only as a lock, read through IsRunning.
        rerefreshTimer = Timers.After(Scope, RefreshLockSeconds, null);
        Store.ReqPillageData();
    }
}
