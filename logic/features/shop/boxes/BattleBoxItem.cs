/*
 * Draws one slot and runs the count-down of its box on the client. OnUpdate compares the time left
 * with shownSeconds and calls Update only when the whole second has changed. Update sets the box
 * to Ready near its end, and OnUpdate then pushes the events on which BattleBoxForm redraws. A tap
 * selects a held box through an event, or offers to unlock a locked slot for diamonds.
 */
using static Tavoro.Hotfix.BattleBoxSlotItemData;
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>A slot of the battle boxes: locked, empty, or with a box, which it makes ready when its count-down ends.</summary>
sealed class BattleBoxItem : ItemRender<BattleBoxSlotItemData>
{
    /// <summary>By the status of the slot, and by that of its box.</summary>
    static readonly string[] SlotLooks = ["Node3", "Node2", "Node1"], BoxLooks = ["Node1/Node1", "Node1/Node2", "Node1/Node3"];

    bool selected;
    /// <summary>
    /// Written by ShowBox and compared in OnUpdate, so both must round to seconds in the same way.
    /// </summary>
    long shownSeconds;

    public BattleBoxItem(Node node) : base(node) => node.OnClick("Button", OnClick);

    long MillisecondsToEnd => Data.mEndTimestamp - GMTimeUtils.CurrentTimeMillis();

    bool IsCounting => Data is { HoldsBox: true, mBoxStatus: Opening };

    public override void Update()
    {
        // Comes before the looks are set, so that they already show the new status. A box with 999
        // milliseconds left turns ready, one with 1000 still counts.
        if (IsCounting && MillisecondsToEnd < LastMilliseconds)
        {
            GMDebug.Log("宝箱打开时间为负数，宝箱打开完成");
            Data.mBoxStatus = Ready;
        }

        // The index in each array is the status: Filled, which is 2, shows Node1, and Locked,
        // which is 0, shows Node3.
        foreach (var (status, look) in SlotLooks.Index()) Node.SetActive(look, status == Data.mSlotStatus);
        foreach (var (status, look) in BoxLooks.Index()) Node.SetActive(look, status == Data.mBoxStatus);
        Node.SetText("Node3/PriceTxt", $"{Data.mPrice}钻石");
        if (Data.HoldsBox && BattleBoxDao.Instance.GetBoxInfoByType(Data.mBoxType) is { } row) ShowBox(row);
    }

    /// <summary>Marks the slot if it is the one of this id.</summary>
    public void SetSelect(int itemId)
    {
        selected = Data.mId == itemId;
        Node.SetActive("Node1/Bg1", selected);
        Node.SetActive("Node1/Bg2", !selected);
    }

    /// <summary>Plays the light of a slot that has just been unlocked.</summary>
    public void ShowUnlocked()
    {
        var light = Node.Find("Effect");
        light.Active = true;
        light.PlayFx(order: 0, autoHide: true);
    }

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        // Whole division makes 5999 and 5000 milliseconds the same second, so the slot is not
        // redrawn in between.
        if (!IsCounting || MillisecondsToEnd / TimeSpan.MillisecondsPerSecond == shownSeconds) return;

        Update();
        // Read a second time because Update may have ended the count-down. If it has, the events
        // below go out once, as the first check stops later frames.
        if (IsCounting) return;

        GMNotification.Push(this, EventId_BattleBox, BattleBoxDrop, Data.mId);
        GMNotification.Push(this, EventId_BattleBox, BattleBoxRefresh, Data.mId);
    }

    void ShowBox(GMBattleBoxInfo row)
    {
        // For a waiting box this is the full opening time, less the hour of an advert already
        // watched: 5400 seconds read as 1.5 hours below.
        shownSeconds = Data.MillisecondsLeft(row, GMTimeUtils.CurrentTimeMillis()) / TimeSpan.MillisecondsPerSecond;
        UIUtils.ReplaceImageInAtlas(Node.Find("Node1/IconImg"), row.IconImg, setNativeSize: true);
        Node.SetText("Node1/QualityTxt", row.QualityTxt);
        Node.SetText("Node1/Node1/Image/TimeTxt", $"{(float)shownSeconds / TimeSpan.SecondsPerHour}小时");
        Node.SetText("Node1/Node2/TimeTxt", StringUtils.GetHourAndMinAndSec((int)shownSeconds));
    }

    void OnClick()
    {
        // Held in a local so that the confirmation unlocks the slot that was tapped, even if Data
        // has been replaced by then.
        var slot = Data;
        if (slot.HoldsBox && !selected) GMNotification.Push(this, EventId_BattleBox, BattleBoxSelectBox, slot.mId);
        if (slot.mSlotStatus == Locked && ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, slot.mPrice))
            UiManager.Instance.ShowTipsForm("提示", $"确定使用{slot.mPrice}钻石解锁宝箱栏?", () => BattleBoxDao.Instance.ReqUnlcokSlot(slot.mId));
    }
}
