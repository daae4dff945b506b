/*
 * Fills four bars of entrance buttons from the groups that ActivityDao lists, and folds or unfolds
 * the two sides of the screen. Most notifications only mark the bars stale, and the next OnUpdate
 * rebuilds all four at once. The fold state is kept in UiManager rather than here; a rebuild reads
 * it back and applies it again once the bars are filled. The middle bar folds along with the left
 * side, while the top right one has no fold.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The four bars of entrances around the battle. The side columns fold, and stay as the player has left them.</summary>
sealed class HomeFormButtonController : HomeDisplay
{
    const int SmallPrefab = 2;

    /// <summary>What the reduced package leaves out of the right column; it has no left one.</summary>
    static readonly EnumHomeFormButton[] NotInReducedPackage =
        [EnumHomeFormButton.ActivityButton, EnumHomeFormButton.WelfareButton, EnumHomeFormButton.FieldBossButton];

    readonly EntranceBar mLeftList, mMiddleList, mRightList, mRightTopList;
    readonly FoldArrow mLeftArrow, mRightArrow;

    /// <summary>Set by any news, so that a burst of it costs one rebuilding.</summary>
    bool isStale;

    public HomeFormButtonController(Node home)
    {
        var (mTemplate1, mTemplate2) = (home.Find("TopNode/PrefabList/ActivityButton"), home.Find("TopNode/PrefabList/ActivityButtonTop"));
        mLeftList = new(home.Find("TopNode/LeftNode"), (_, bar) => mTemplate1.Clone(bar));
        mMiddleList = new(home.Find("TopNode/MiddleNode"), (_, bar) => mTemplate1.Clone(bar));
        mRightList = new(home.Find("TopNode/RightNode"), (_, bar) => mTemplate1.Clone(bar));
        // Only this bar looks at its rows: Prefab 2 takes the top template, any other value the
        // common one.
        mRightTopList = new(home.Find("TopNode/RightTopNode"),
            (row, bar) => (row.Prefab == SmallPrefab ? mTemplate2 : mTemplate1).Clone(bar));
        // The state is read at the tap, so the arrow flips whatever was set last, by a tap or by
        // the guide.
        mLeftArrow = new(mLeftList.Node.Find("Arrow"), () => ChangeLeftBtnStatus(!Forms.HomeLeftBtnStatus));
        mRightArrow = new(mRightList.Node.Find("Arrow"), () => ChangeRightBtnStatus(!Forms.HomeRightBtnStatus));
    }

    static UiManager Forms => UiManager.Instance;

    public override void OnOpen(Subscriptions events)
    {
        events.On(ActivityEventType.RefreshActivityEnter, MarkStale);
        events.On(ActivityEventType.ChangeGiftBagButtonStatus, MarkStale);
        events.On(ActivityEventType.ChangeFirstRearchStatus, MarkStale);
        events.On(ActivityEventType.AdBoxRefreshStatus, MarkStale);
        events.On(EventId_System, SystemOpen, MarkStale);
        events.On(EventId_CrossServerLeague, CrossServerLeagueInfo, MarkStale);
        events.On(EventId_MiniGame, MiniGameRefresh, MarkStale);
        events.On(EventId_Ad, AdInfo, MarkStale);
        // Acts at once instead of waiting for a rebuild, and the column stays unfolded afterwards
        // because the state is stored.
        events.On(GuideEventType.OpenRightBtnStatus, () => ChangeRightBtnStatus(true));

        // Must come before the refresh, which reads the two flags that this may set.
        UnfoldAtFirstVisit();
        RefreshAllEnter();
    }

    public override void OnUpdate(float elapseSeconds)
    {
        if (isStale) RefreshAllEnter();
    }

    public override void OnClose()
    {
        foreach (var bar in (EntranceBar[])[mLeftList, mMiddleList, mRightList, mRightTopList]) bar.Show([]);
    }

    static void UnfoldAtFirstVisit()
    {
        // The role id is part of the key, so each role has a first visit of its own.
        var key = $"FirstLogin-{UserDao.Instance.UserData.mRoleId}";
        if (GMDictionaryData.Instance.GetBool(key)) return;

        GMDictionaryData.Instance.SetValue(key, true);
        Forms.HomeLeftBtnStatus = Forms.HomeRightBtnStatus = true;
    }

    void MarkStale() => isStale = true;

    void RefreshAllEnter()
    {
        // Cleared before the work, so that news arriving during it asks for another rebuilding
        // instead of being lost.
        isStale = false;
        var (activities, isReduced) = (ActivityDao.Instance, GameEntry.GmConfig.IsBanhaoPack);
        var right = activities.GetActivityEnter(ActivityDao.RightGroup);
        if (isReduced) right.RemoveAll(id => NotInReducedPackage.Contains((EnumHomeFormButton)id));

        // The left arrow sits inside this node and disappears with it.
        mLeftList.Node.Active = !isReduced;
        mLeftList.Show(activities.GetActivityEnter(ActivityDao.LeftGroup));
        mMiddleList.Show(activities.GetActivityEnter(ActivityDao.MiddleGroup));
        mRightList.Show(right);
        mRightTopList.Show(activities.GetActivityEnter(ActivityDao.RightTopGroup));
        // The flags go back unchanged; the calls are needed because the arrows and the middle bar
        // depend on what the bars now hold.
        ChangeLeftBtnStatus(Forms.HomeLeftBtnStatus);
        ChangeRightBtnStatus(Forms.HomeRightBtnStatus);
    }

    void ChangeLeftBtnStatus(bool isUnfolded)
    {
        Forms.HomeLeftBtnStatus = isUnfolded;
        mLeftList.ChangeStatus(isUnfolded);
        // An empty middle bar stays hidden even when its side is unfolded.
        mMiddleList.Node.Active = isUnfolded && !mMiddleList.IsEmpty;
        // The arrow is also of use when only the middle bar has something to hide: with two middle
        // entrances and a left column that can't fold, it still shows.
        mLeftArrow.Show(isUnfolded, hasUse: mLeftList.CanFold || !mMiddleList.IsEmpty);
    }

    void ChangeRightBtnStatus(bool isUnfolded)
    {
        Forms.HomeRightBtnStatus = isUnfolded;
        mRightList.ChangeStatus(isUnfolded);
        mRightArrow.Show(isUnfolded, hasUse: mRightList.CanFold);
    }

    /// <summary>The button below the last entrance of a column.</summary>
    sealed class FoldArrow(Node node, Action toggle)
    {
        const float HalfTurn = 180;

        /// <summary>
        /// The outer node takes the tap and only the picture inside it turns.
        /// </summary>
        readonly Node arrow = node.OnClick("", toggle).Node.Find("Arrow");

        public void Show(bool isUnfolded, bool hasUse)
        {
            node.Active = hasUse;
            arrow.Rotation = isUnfolded ? HalfTurn : 0;
            // Entrances are cloned into the bar that holds this node, so it is brought to the
            // front again after each refill.
            node.BringToFront();
        }
    }
}
