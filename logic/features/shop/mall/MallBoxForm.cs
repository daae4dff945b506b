/*
 * Spreads one GiftPrizesData over the page: the goods become offer cards, the free boxes fill
 * fixed places, and two sets of refresh data drive the advert buttons. After that the page runs by
 * the frame, with OnUpdate ticking the buttons while each box watches its own time. A box that is
 * due calls AskAgain, which requests the page; the answer is drawn when SetData is called with it.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page of the free boxes and of the day's offers for diamonds, each with its advert.</summary>
sealed class MallBoxForm : ItemRender
{
    const int MostBoxes = 3;
    const float SecondsBetweenRequests = 1;

    readonly ItemGroup<PrizesData> offers;
    readonly MallBoxItem[] boxes;
    readonly AdvertButton mFreeBoxBtn, mGiftBtn;
    /// <summary>
    /// Shared by the boxes, so that several at 0 together do not each send requests. It matters
    /// because a due box calls on every frame.
    /// </summary>
    readonly RequestGate dueBoxes = new(SecondsBetweenRequests);

    public MallBoxForm(Node node) : base(node)
    {
        var content = node.Find("Scroll View/Viewport/Content");
        offers = new(content.Find("DiamondBoxNode/MallGiftItem"), cell => new MallGiftItem(cell));
        boxes = [.. Enumerable.Range(1, MostBoxes).Select(n => new MallBoxItem(content.Find($"FreeBoxNode/MallFreeBoxItem{n}"), AskAgain))];
        mFreeBoxBtn = new(content.Find("TitleNode1/BtnYellow2"), GiftPrizesData.SpeedUpAdvert, "广告加速{0}/{1}");
        mGiftBtn = new(content.Find("TitleNode2/BtnYellow2"), GiftPrizesData.RestockAdvert, "广告刷新{0}/{1}");
    }

    public void SetData(GiftPrizesData data)
    {
        Node.Active = true;
        offers.Show(data.mValue);
        foreach (var (place, box) in boxes.Index())
        {
            // Places without an entry in the data are hidden, and only the others get data, since
            // the index would run past the list.
            box.Node.Active = place < data.mFreeBoxData.Count;
            if (box.Node.Active) box.SetData(data.mFreeBoxData[place]);
        }
        mFreeBoxBtn.Show(data.mFreeBoxRefreshData);
        mGiftBtn.Show(data.mRefreshData);
    }

    /// <summary>Asks for the page as it is after a renewal.</summary>
    public static void OnRefreshMall() => MallDao.Instance.RequestRefreshGiftPrizes(GiftPrizesData.BoxPage);

    /// <summary>
    /// A purchase changes what the page should show, so it is asked for again instead of being
    /// adjusted here.
    /// </summary>
    protected override void OnEnable() => Events.On(EventId_GiftEvent, BuyGiftCharge, RequestPage);

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        mFreeBoxBtn.Tick();
        mGiftBtn.Tick();
    }

    static void RequestPage() => MallDao.Instance.RequestGiftPrizes(GiftPrizesData.BoxPage);

    void AskAgain()
    {
        if (dueBoxes.TryPass()) RequestPage();
    }

    /// <summary>The button of an advert: locked while its count-down runs, and gone without a view left.</summary>
    sealed class AdvertButton(Node node, int place, string format)
    {
        readonly Button button = node.OnClick("", () => AdDao.Instance.PlayAd(place));
        /// <summary>
        /// Starts as an empty object so that Tick has something to read before the first Show.
        /// </summary>
        RefreshData data = new();
        int shownSeconds;

        int SecondsLeft => CountdownFormat.SecondsUntil(data.mTime);

        public void Show(RefreshData refresh)
        {
            data = refresh;
            shownSeconds = SecondsLeft;
            var isLocked = shownSeconds > 0;
            node.SetText("Text",
                isLocked ? $"{StringUtils.GetHourAndMinAndSec(shownSeconds)} " : string.Format(format, data.mNum, data.mMaxNum));
            // A running count-down keeps the button in sight even at 0 views; without one, a count
            // of exactly 0 hides it.
            node.Active = isLocked || data.mNum != 0;
            button.SetDisable(isLocked);
        }

        public void Tick()
        {
            // Compares whole seconds, so the text is rebuilt once a second and not on every frame.
            // The change to 0 also goes through Show, which unlocks or hides the button.
            if (SecondsLeft != shownSeconds) Show(data);
        }
    }
}
