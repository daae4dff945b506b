/*
 * Draws the chosen box and keeps its count-down current. Update draws the whole stage from Data
 * and ends with SetHoldTime; between updates OnUpdate calls SetHoldTime alone, when the whole
 * seconds left differ from shownSeconds. Row, SecondsLeft and OpenPrice are worked out anew at
 * each read, so Data has to be set before they are used.
 */
using static Tavoro.Hotfix.BattleBoxSlotItemData;

namespace Tavoro.Hotfix;

/// <summary>The chosen battle box on its stage: its chest, contents, time and price, and the buttons that suit its state.</summary>
sealed class BattleBoxDetail(Node node) : ItemRender<BattleBoxSlotItemData>(node)
{
    const string NoTime = "--:--:--";
    /// <summary>
    /// Shine adds the row's quality to BurstEffectBase, so quality 2 plays effect 10902.
    /// </summary>
    const int BurstEffectBase = 10900, ButtonGroups = 3, GoodsInSight = 6;

    static readonly Vector2 BurstScale = new(3);

    readonly ChestModels chest = new(node.Find("Node0/IconImg"));
    readonly Button advertButton = node.Find<Button>("Node2/BtnNode2/BtnGreen1");
    readonly GoodsStrip items = new(node.Find("Node1/GoodsNode/Scroll View"), GoodsInSight) { IsCentred = true };

    long shownSeconds;

    /// <summary>The diamonds that open the box now.</summary>
    public int OpenPrice => Data.OpenPrice(Row, GMTimeUtils.CurrentTimeMillis());

    /// <summary>
    /// The table must have a row for the box's type; the lookup gives null for an unknown one.
    /// </summary>
    GMBattleBoxInfo Row => BattleBoxDao.Instance.GetBoxInfoByType(Data.mBoxType)!;

    long SecondsLeft => Data.MillisecondsLeft(Row, GMTimeUtils.CurrentTimeMillis()) / TimeSpan.MillisecondsPerSecond;

    public override void Update()
    {
        var isReady = Data.mBoxStatus == Ready;
        chest.Show(Row.Quality, isReady);
        Node.SetText("Node0/QualityTxt", Row.QualityTxt);
        Node.SetActive("Node0/EffectImg", isReady);
        Node.SetActive("Node0/BoxButton", isReady);
        Node.SetActive("Node0/StatusImg", Data.mBoxStatus != Waiting);
        Node.SetImage("Node0/StatusImg", isReady ? "BattleBox/bx_kelingqu" : "BattleBox/bx_jiesuozhong");
        Node.SetText("Node0/StatusImg/Text", isReady ? "可领取" : "解锁中");
        items.Show(Tool.GetRewards(Row.RewardData).Select(reward => new UIGoodsData(reward)));

        // A box that must wait for another can only be bought open.
        var mustQueue = Data.mBoxStatus == Waiting && BattleBoxDao.Instance.CheckHaveOpeningBox();
        // A box that must queue borrows the group of Opening, because that group has the diamond
        // button; the advert button beside it is then hidden.
        SetBtnStatus(mustQueue ? Opening : Data.mBoxStatus);
        advertButton.Node.Active = !mustQueue;
        advertButton.SetDisable(Data.mWatchAd);
        SetHoldTime();
    }

    /// <summary>Starts the chest's opening.</summary>
    public void Burst() => chest.Burst();

    /// <summary>Plays the light of the chest's quality.</summary>
    public void Shine() => FxDao.Instance.Play(Node.Find("Node0/IconImg"), BurstEffectBase + Row.Quality)?.Node.Scale = BurstScale;

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        // The pattern also fails on null, so nothing is worked out before there is a box.
        if (Data is { mBoxStatus: Opening } && SecondsLeft != shownSeconds) SetHoldTime();
    }

    void SetBtnStatus(int status)
    {
        // Statuses count from 0 and the nodes from 1: Opening, which is 1, shows BtnNode2.
        for (var group = 0; group < ButtonGroups; group++) Node.SetActive($"Node2/BtnNode{group + 1}", group == status);
    }

    void SetHoldTime()
    {
        shownSeconds = SecondsLeft;
        // A waiting box counts as 0 here, although SecondsLeft gives its full opening time, so it
        // shows NoTime and an empty bar.
        var counted = Data.mBoxStatus == Opening ? (int)shownSeconds : 0;
        Node.SetText("Node2/TimeTxt", counted > 0 ? StringUtils.GetHourAndMinAndSec(counted) : NoTime);
        // The bar empties as time runs: 1800 seconds left of 7200 fill 0.25.
        Node.Find<Image>("Node2/Slider").Fill = (float)counted / Row.OpenTime;
        // The price falls with the time left, so it is written along with it: a row of 600
        // diamonds and 3600 seconds costs 300 with 1800 seconds to go.
        Node.SetText("Node2/BtnNode2/BtnBlue1Cost/Num", $"{OpenPrice}");
    }
}
