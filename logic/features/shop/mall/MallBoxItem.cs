/*
 * Draws a free box either as ready or with its count-down. OnUpdate only moves the clock; the
 * state changes when new data comes, through SetData from the page or through an EventId_FreeBox
 * event of the same kind.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>A free box of the mall. Only the server makes it ready, so it calls <paramref name="due"/> while it stands at 0.</summary>
sealed class MallBoxItem(Node node, Action due) : ItemRender<FreeBoxData>(node)
{
    const float RestSeconds = 1;

    readonly ChestModels mBoxAnis = new(node.Find("Icon"), prefix: "Node");
    readonly Button mButton = node.Find<Button>("");
    readonly Text mTime = node.Find<Text>("TimeNode/Time");
    readonly Image mSliderImg = node.Find<Image>("TimeNode/Slider");
    int time;

    bool IsReady => Data.mStatus != 0;

    /// <summary>
    /// Part seconds are cut off, so 2900 ms gives 2, and 0 is reached up to a second before the
    /// timestamp.
    /// </summary>
    int SecondsLeft => (int)Math.Max(0, (Data.mOpenTimestamp - GMTimeUtils.CurrentTimeMillis()) / TimeSpan.MillisecondsPerSecond);

    public override void Update()
    {
        Node.SetImage("Status", IsReady ? "Mall/sd_kelingqu" : "Mall/sd_jiesuozhong");
        Node.SetText("Status/Text", IsReady ? "可领取" : "解锁中");
        Node.SetActive("Light", IsReady);
        mButton.Interactable = IsReady;

        // The kinds count from the poorest box, the qualities from the best.
        mBoxAnis.Show(quality: ChestModels.Qualities + 1 - Data.mType, IsReady);
        RefreshTime();
    }

    protected override void OnEnable() => Events.On<FreeBoxData>(EventId_FreeBox, RefreshFreeBox, box =>
    {
        if (box.mType == Data.mType) SetData(box);
    });

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (IsReady) return;
        if (SecondsLeft != time) RefreshTime();
        // Repeats on every frame while the time is 0, so the callee has to limit its requests.
        if (time == 0) due();
    }

    protected override void OnClickButton()
    {
        MallDao.Instance.OpenFreeBox(Data.mType);
        mButton.Interactable = false;
        // Blocks repeated taps for a second. IsReady is read when the timer fires, so a box that
        // is no longer ready stays locked.
        Timers.After(Scope, RestSeconds, () => mButton.Interactable = IsReady);
    }

    void RefreshTime()
    {
        time = SecondsLeft;
        mTime.Value = IsReady ? "已达成" : StringUtils.GetHourAndMinAndSec(time);
        // The bar shows the time left: 30 of 120 fills 0.25, and a ready box is full. The cast
        // prevents an integer division.
        mSliderImg.Fill = IsReady ? 1 : (float)time / Data.mOpenTime;
    }
}
