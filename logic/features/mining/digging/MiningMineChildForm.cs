/*
 * Runs the page of the selected queue: drawing a mine, choosing a team, speeding up the dig and
 * collecting the stones. The selection is MiningDao.CurrQueueId, and currData looks that queue up
 * anew at each use. Taps check the queue's status and send requests; mining events then lead to
 * Refresh, which redraws the page and restarts its bouncing animations. Update runs between those
 * events to complete digs that are due and to keep the speed-up price current.
 */
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.EnumMiningQueueStatus;
using QueueData = Tavoro.Hotfix.MiningData.QueueData;

namespace Tavoro.Hotfix;

/// <summary>The mine of one queue, from its search to its stones, above the row of all queues.</summary>
sealed class MiningMineChildForm(Node node) : ChildForm(node, EnumSystemId.MercenaryMiningMine)
{
    const float HopHeight = 25, HopSeconds = 0.5f, BobHeight = 10, BobSeconds = 1;
    const float FindPulse = 0.3f, FindSeconds = 0.3f;

    readonly Node mine = node.Find("Mine"), excavate = node.Find("Mine/Excavate");
    readonly CountedAdvertButton advert = new(node.Find<Button>("Mine/Excavate/AdSpeed"));
    readonly Text speedPrice = node.Find<Text>("Mine/Excavate/Speed/Num");
    readonly ItemList<QueueData> queues = new(node.Find("MiningQueue"), row => new MiningQueueItem(row));
    readonly Node departing = WaitingRing.PlaceIn(node.Find("Mine/Excavate/Departing"));
    readonly List<Tween> tweens = [];
    /// <summary>
    /// The price last written to the speed-up label. ShowMine and Update both set it together with
    /// the label, and Update compares against it.
    /// </summary>
    int shownSpeedCost;

    static MiningDao Store => MiningDao.Instance;

    /// <summary>
    /// The null-forgiving mark relies on CurrQueueId naming a queue that exists. Clicks, Update and
    /// Refresh all read through this property without a null check.
    /// </summary>
    static QueueData currData => Store.GetQueue(Store.CurrQueueId)!;

    /// <summary>
    /// While draws are left their count is shown, such as 3/5; at zero the text changes to the
    /// price in diamonds.
    /// </summary>
    static string DrawTerms => Store.LeftMineRefreshCount < 1
        ? $"消耗 {Store.MineDiamondRefreshCost} 钻石刷新"
        : $"刷新次数：{Store.LeftMineRefreshCount}/{Store.MaxMineRefreshCount}";

    /// <summary>Whole minutes, a part of one counting as one.</summary>
    public static int Minutes(int seconds) => (int)Math.Ceiling(TimeSpan.FromSeconds(seconds).TotalMinutes);

    public override void OpenForm()
    {
        base.OpenForm();
        // Digs that ran out while the page was closed are completed first, so that Refresh draws
        // the resulting status.
        Store.CompleteDueDigs();
        Refresh();
    }

    public override void Update()
    {
        base.Update();
        Store.CompleteDueDigs();
        // The label is written only when the price differs from the one shown, not in each frame.
        // Outside a dig the price is left alone.
        if (currData is { Status: Mining } dig && dig.SpeedCost != shownSpeedCost) speedPrice.Value = $"{shownSpeedCost = dig.SpeedCost}";
    }

    protected override void Init()
    {
        queues.callback = OnClickQueue;
        mine.OnClick("Exploit", Draw);
        excavate.OnClick("Refresh", Draw);
        excavate.OnClick("Select", ChooseTeam);
        excavate.OnClick("Speed", () => AdDao.Instance.UnlessPlaying(SpeedUp));
        excavate.OnClick("AdSpeed", () => AdDao.Instance.PlayAd(MiningRules.SpeedAdPlace, currData.mId));
        mine.OnClick("Unclaimed/GetReward", Collect);
    }

    protected override void AddEvent()
    {
        foreach (var key in (string[])[MiningOpenOrRefresh, MiningStart, MiningComplete, MiningGetReward, MiningUnlock, MiningRenewed])
            Events.On(EventId_Mining, key, Refresh);
        // A second handler for the same event adds the pulse of the mine's icon to the redraw, so
        // only a draw makes it pulse and not the other events.
        Events.On(EventId_Mining, MiningOpenOrRefresh, () => excavate.Find("Icon").Pulse(FindPulse, FindSeconds));
        Events.On(EventId_Ad, UpdateAdCount);
    }

    static bool Holds(int diamonds) => ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, diamonds);

    static void Draw()
    {
        // Only a free queue may draw. Remaining draws are tested first, so the diamond balance
        // matters only once they are used up.
        if (currData.Status == Free && (Store.LeftMineRefreshCount > 0 || Holds(Store.MineDiamondRefreshCost)))
            Store.ReqOpenOrRefresh(currData.mId);
    }

    static void ChooseTeam()
    {
        if (currData.Status == Free)
            UiManager.Instance.SkipForm(new Link(UIFormId.MiningSelect), new(UIFormId.Mining, EnumSystemId.MercenaryMiningMine));
    }

    static void SpeedUp()
    {
        // The price is read from the queue at the tap, not from the label.
        if (Holds(currData.SpeedCost)) Store.ReqSpeed(currData.mId);
    }

    static void Collect()
    {
        if (currData.Status == Unclaimed) Store.ReqMiningGetReward(currData.mId);
    }

    void OnClickQueue(QueueData queue)
    {
        // An open queue is just selected, which needs no event and so redraws here. A locked one
        // is bought only if it is for sale, the diamonds suffice and the player confirms;
        // otherwise the tap does nothing and the selection stays.
        if (queue.Status != EnumMiningQueueStatus.Lock)
        {
            Store.CurrQueueId = queue.mId;
            Refresh();
        }
        else if (Store.IsForSale(queue) && Holds(queue.UnlockCost))
        {
            UiManager.Instance.ShowTipsForm(null, $"是否扩充挖掘队，扩充挖掘队需要消耗钻石{queue.UnlockCost}", () => Store.ReqUnlock(queue.mId));
        }
    }

    void Refresh()
    {
        // The bounces loop without end, so the old ones are cancelled before new ones start;
        // otherwise each redraw would add another tween to the same nodes.
        tweens.ForEach(tween => tween.Cancel());
        tweens.Clear();
        queues.Show(Store.Queues);

        // One of three views is shown: stones to collect, a mine, or the button for a first draw.
        // Unclaimed is decided first, so a finished dig shows its reward even while the queue
        // still has a mine.
        var (queue, isDone) = (currData, currData.Status == Unclaimed);
        mine.SetActive("Unclaimed", isDone);
        mine.SetActive("Exploit", !isDone && queue.Info is null);
        mine.SetText("Exploit/Num", DrawTerms);
        excavate.Active = !isDone && queue.Info != null;

        if (isDone) Bounce(mine.Find("Unclaimed/GetReward"), BobHeight, BobSeconds, delay: 0);
        else if (queue.Info is { } found) ShowMine(queue, found);
    }

    void ShowMine(QueueData queue, GMMiningInfo found)
    {
        // A team that is departing is neither choosing nor digging yet: the choose and refresh
        // buttons are hidden, the waiting ring shows, and the speed-up buttons wait for the Mining
        // status.
        var (isDug, isDeparting) = (queue.Status == Mining, Store.IsDeparting(queue.mId));
        excavate.SetImage("Icon", found.Icon);
        excavate.SetImage("Level2", found.LevelIcon);
        excavate.SetText("Level", $"{queue.mLevel}级金矿");
        // Minutes rounds up, so 601 seconds read as 11 minutes.
        excavate.SetText("Time", $"挖掘总时长：{Minutes(queue.SumTime)}分钟");
        // A running dig shows the count stored in its queue; before that, the figure is the yield
        // of the mine alone.
        excavate.SetText("Count", $"强化石产量：{(isDug ? queue.mCount : Store.GetMineYield(found))}");
        excavate.SetText("Tips", isDug || isDeparting ? "" : DrawTerms);
        excavate.Find("Select").Active = excavate.Find("Refresh").Active = !isDug && !isDeparting;
        departing.Active = isDeparting;
        excavate.Find("Speed").Active = excavate.Find("AdSpeed").Active = excavate.Find("Chips").Active = isDug;
        speedPrice.Value = $"{shownSpeedCost = queue.SpeedCost}";
        UpdateAdCount();
        ShowTeam(queue.mBattles);
    }

    void ShowTeam(int[] team)
    {
        // Slots are filled by position. A place beyond the end of the team yields id 0, and a slot
        // whose id finds no mercenary is hidden and does not hop.
        foreach (var (place, slot) in excavate.Find("Heads").Children.Index())
        {
            var digger = HotfixGameEntry.DataTable.Find<GMMercenaryInfo>(team.ElementAtOrDefault(place));
            slot.Active = digger != null;
            if (digger is null) continue;

            slot.SetImage("Head", digger.Head);
            slot.SetTierRing("Ring", MercenaryDao.Instance.GetMercenary(digger.Id)?.mReincarnation ?? 0);
            // Each head starts half a second after the one before: place 0 at once, place 2 after
            // 1 second.
            Bounce(slot, HopHeight, HopSeconds, delay: place * HopSeconds);
        }
    }

    void Bounce(Node jumper, float height, float seconds, float delay)
    {
        // The offset is cleared at once, because a delayed hop may follow one that was cancelled
        // in mid-air.
        jumper.Nudge = Vector2.Zero;
        var rise = Tween.Start(Scope, seconds, part => jumper.Nudge = new(0, part * height));
        tweens.Add(rise.Eased(Ease.OutQuad).Delayed(delay).Looped(toAndFro: true));
    }

    void UpdateAdCount() => advert.Show(AdDao.Instance.GetLeftCount(MiningRules.SpeedAdPlace));
}
