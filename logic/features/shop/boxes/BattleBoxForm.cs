/*
 * Shows the slots and, on the stage above, the box chosen by itemId, and turns taps into requests.
 * Answers come back as events: BattleBoxDao stores the slot and pushes its id, and the handlers
 * added in OnOpen redraw through InitContent. Claims and diamond purchases pass through BoxReward,
 * which plays the chest's opening before it sends the request. While IsOpening holds, the stage
 * keeps the box it shows, even if the slots below have changed.
 */
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The battle boxes: all slots below, the chosen box above. It closes when the last box is gone.</summary>
public sealed class BattleBoxForm(Node root) : UIBaseForm
{
    const int HelpId = 3;
    const float clickInterval = 0.5f, SecondsToLight = 0.2f, SecondsToRequest = 0.4f;

    readonly BattleBoxDetail detail = new(root.Find("ContentNode/TopNode/Content"));
    readonly Text dropLine = root.Find<Text>("ContentNode/MiddleNode/Text");
    /// <summary>
    /// Serves as the format of the drop line, so it is read before ShowDrops first overwrites that
    /// text.
    /// </summary>
    readonly string mDropText = root.Find<Text>("ContentNode/MiddleNode/Text").Value;
    readonly ItemGroup<BattleBoxSlotItemData> slots =
        new(root.Find("ContentNode/BottomNode/Scroll View/Viewport/Content/BattleBoxItem"), cell => new BattleBoxItem(cell));

    /// <summary>The chosen slot; 0 for none.</summary>
    int itemId;

    /// <summary>The game time before which the buttons ignore taps.</summary>
    double clickTime;

    /// <summary>
    /// The routine of OpenAni. It covers the time up to the request; from then on AwaitsContents
    /// keeps IsOpening true.
    /// </summary>
    Job? opening;

    static BattleBoxDao Boxes => BattleBoxDao.Instance;

    IEnumerable<BattleBoxItem> Items => slots.Items.Cast<BattleBoxItem>();

    /// <summary>A chest is bursting open, or stands open until its contents come.</summary>
    bool IsOpening => opening is { IsRunning: true } || Boxes.AwaitsContents;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        _ = new Help(Node.Find("ContentNode/TopNode/Help"), HelpId);
        Node.Find<Button>("CommonBg/Bg/Close").Clicked += Throttled(Close);
        detail.Node.OnClick("Node2/BtnNode1/BtnBlue1", Throttled(OnBegin));
        detail.Node.OnClick("Node2/BtnNode2/BtnGreen1", Throttled(OnAd));
        detail.Node.OnClick("Node2/BtnNode2/BtnBlue1Cost", Throttled(OnDiamondOpen));
        detail.Node.OnClick("Node2/BtnNode3/BtnYellow1", Throttled(OnReward));
        detail.Node.OnClick("Node0/BoxButton", Throttled(OnReward));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On<int>(EventId_BattleBox, BattleBoxRefresh, OnRefresh);
        Events.On<int>(EventId_BattleBox, BattleBoxUnlockSlot, OnUnlocked);
        Events.On<int>(EventId_BattleBox, BattleBoxSelectBox, OnSelected);
        Events.On<int>(EventId_BattleBox, BattleBoxDropNum, OnDropNum);
        Events.On<ServerReply>(ServerReply.EventId, ShutAfterRefusal);

        // Forgets the choice of the last visit, so InitContent picks the first box that is held.
        itemId = 0;
        InitContent();
        ShowDrops();
    }

    /// <summary>
    /// Wraps a button's action so that the wrapped buttons share one pause: after a tap at 10.0
    /// each of them drops taps until 10.5. The time is set before the action runs, which lets
    /// OnReward lengthen it.
    /// </summary>
    Action Throttled(Action tap) => () =>
    {
        if (Time.Now < clickTime) return;

        clickTime = Time.Now + clickInterval;
        tap();
    };

    /// <summary>Draws the slots and the chosen box; without one, the first that is held is chosen.</summary>
    void InitContent()
    {
        slots.Show(Boxes.Slots);
        // The choice lasts only while its slot holds a box; once that box is claimed, the first
        // held one in the order of the slots takes over.
        var chosen = Boxes.GetBoxSlotDataById(itemId) is { HoldsBox: true } held ? held : Boxes.Slots.FirstOrDefault(slot => slot.HoldsBox);
        itemId = chosen?.mId ?? 0;
        foreach (var item in Items) item.SetSelect(itemId);

        detail.Node.Active = chosen != null;
        // During an opening itemId may already name another box; the stage takes it at the first
        // redraw after the opening is over.
        if (chosen != null && !IsOpening) detail.SetData(chosen);
    }

    void ShowDrops() => dropLine.Value = string.Format(mDropText, Boxes.GetDropBoxNum());

    void OnDropNum(int count)
    {
        GMDebug.Log($"返回宝箱数:{count}");
        ShowDrops();
    }

    void OnRefresh(int id)
    {
        GMDebug.Log($"刷新宝箱槽数据：{id}");
        InitContent();
        // InitContent must run first: it leaves itemId at 0 when no slot holds a box, and that
        // closes the form. So does an id below 1.
        if (id < 1 || itemId == 0) CloseQuietly();
    }

    void OnUnlocked(int id)
    {
        GMDebug.Log($"解锁宝箱槽：{id}");
        InitContent();
        Items.FirstOrDefault(item => item.Data.mId == id)?.ShowUnlocked();
    }

    // While a chest bursts open the stage is taken.
    void OnSelected(int id)
    {
        if (IsOpening) return;

        GMDebug.Log($"选中宝箱：{id}");
        itemId = id;
        InitContent();
    }

    void ShutAfterRefusal(ServerReply reply)
    {
        // A refusal brings no new slot data, so the redraw is made here to put the unopened box
        // back on the stage. InitContent does so only if the request no longer counts as
        // unanswered.
        if (reply is { Error: not 0, Command: Command_BattleBoxReward or Command_BattleBoxDiamondOpen }) InitContent();
    }

    void OnBegin()
    {
        if (!Boxes.CheckHaveOpeningBox()) Boxes.ReqOpenBox(itemId);
    }

    void OnAd()
    {
        // The slot is copied at the tap, since itemId may change while the advert runs.
        var slotId = itemId;
        AdDao.Instance.ShowAd(BattleBoxDao.SpeedUpPlace, () => Boxes.ReqWatchAdSpeedUp(slotId));
    }

    void OnDiamondOpen()
    {
        // Slot and price are those seen at the tap. The price serves the check and the question;
        // the request carries only the slot.
        var (slotId, price) = (itemId, detail.OpenPrice);
        if (IsOpening || !ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, price)) return;

        UiManager.Instance.ShowTipsForm("提示", $"确定使用{price}钻石打开宝箱？", () => BoxReward(() => Boxes.ReqDiamondOpen(slotId)));
    }

    void OnReward()
    {
        var slotId = itemId;
        // Throttled has just set clickTime half a second ahead, and this doubles it: a tap at 10.0
        // blocks the buttons until 11.0, beyond the 0.6 seconds before the request.
        clickTime += clickInterval;
        BoxReward(() => Boxes.ReqGetReward(slotId));
    }

    /// <summary>Lets the chest burst open and then asks for its contents, unless the form has closed by then.</summary>
    void BoxReward(Action request)
    {
        // Checked again here because the diamond question may be confirmed long after it was
        // asked, with an opening under way or the form closed.
        if (!IsOpening && UIForm.IsOpen) opening = StartRoutine(OpenAni(request));
    }

    /// <summary>
    /// The lid flies open at 0, the light plays at 0.2 seconds and the request leaves at 0.6.
    /// </summary>
    IEnumerator<Wait> OpenAni(Action request)
    {
        detail.Burst();
        yield return Wait.Seconds(SecondsToLight);
        detail.Shine();
        yield return Wait.Seconds(SecondsToRequest);
        request();
    }
}
