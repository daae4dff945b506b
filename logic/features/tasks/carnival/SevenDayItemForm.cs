/*
 * Draws the page of one day, whose number is its Data, and reads the day afresh from
 * SevenDayTargetDao at every draw. Update draws the whole page, while RefreshTaskData,
 * RefreshBoxData and RefreshGiftBag redraw a part and are hooked to the store's events by
 * SevenDayTargetForm. The buy button and the boxes send requests and draw nothing themselves; the
 * page changes once the answer has reached the store and its event comes back.
 */
namespace Tavoro.Hotfix;

/// <summary>The page of the day with a number: the carnival's score and boxes, that day's gift bag and its tasks.</summary>
sealed class SevenDayItemForm : ItemRender<int>
{
    readonly ChestBar bar;
    readonly Node bagNode;
    readonly GoodsStrip bagGoods;
    readonly TaskRows rows;

    public SevenDayItemForm(Node node) : base(node)
    {
        bar = new(
            node.Find<Slider>("BoxNode/ScoreProgress/Slider"), node.Find<Text>("BoxNode/MyScore/IconBg/Score"),
            node.Find("BoxNode/ScoreProgress/Grid/SevenDayBoxItem"), box => Store.SevenDaySend(SevenDayTargetDao.ClaimBox, box));
        bagNode = node.Find("GiftBagNode");
        bagGoods = new(bagNode.Find("Scroll View"), room: 4);
        bagNode.OnClick("Btn_Buy", BuyGiftBag);
        rows = new(node.Find("TaskNode/Scroll View"), "SevenDayTaskItem", row => new SevenDayTaskItemForm(row));
    }

    static SevenDayTargetDao Store => SevenDayTargetDao.Instance;

    /// <summary>
    /// An empty day stands in when the store lacks this one, so that a refresh by event, which
    /// skips the check in Update, still finds a bag and a list to read.
    /// </summary>
    SevenDayTargetData Day => Store.GetSevenDayTargetData(Data) ?? new();

    /// <summary>A task that was missed stands with those that are claimed.</summary>
    IEnumerable<ItemTaskEventInfo> SortedTasks => Day.mSevenDayTaskDataList.OrderBy(
        task => TaskLists.RankOf(SevenDayTaskItemForm.IsMissed(task) ? ClaimState.Claimed : task.State));

    public override void Update()
    {
        Node.Active = Store.GetSevenDayTargetData(Data) != null;
        if (!Node.Active)
        {
            GMDebug.Log("七日狂欢没有数据");
            return;
        }

        RefreshGiftBag();
        rows.Show(SortedTasks);
    }

    public void ScrollToTop() => rows.ScrollToTop();

    /// <summary>
    /// Sorts again even for a single task, because its new state can change its rank and so move
    /// its row.
    /// </summary>
    public void RefreshTaskData(int id) => rows.Refresh(SortedTasks, id);

    public void RefreshBoxData() => bar.Show(
        Store.GetCurrScore(), Store.GetTargetScore(),
        Store.SevenDayAllData.mSevenBoxList.ConvertAll(box => new Chest(box.mId, box.mTarget, box.State, box.mReward)));

    /// <summary>Draws the boxes too, as a purchase may score.</summary>
    public void RefreshGiftBag()
    {
        var bag = Day.mSevenCurrDayGiftBag;
        bagNode.SetText("OriginalPrice", $"原价{bag.mOriginalPrice}钻");
        bagNode.SetText("Btn_Buy/Bg/Text", $"{bag.mPrice}");
        bagNode.SetActive("OriginalPrice", !bag.mIsReward);
        bagNode.SetActive("Btn_Buy", !bag.mIsReward);
        bagNode.SetActive("BuyFinish", bag.mIsReward);
        bagGoods.Show(bag.mReward);
        RefreshBoxData();
    }

    void BuyGiftBag()
    {
        var bag = Day.mSevenCurrDayGiftBag;
        // The bag's own id is sent, not the day's number, and the store finds the day by that id
        // when the answer comes.
        if (bag.mIsReward || !ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, bag.mPrice)) return;

        GMDebug.Log("购买每日礼包");
        Store.SevenDaySend(SevenDayTargetDao.BuyBag, bag.mId);
    }
}
