/*
 * Draws one milestone of the road and turns its buttons into a claim or a jump to the quest.
 * Update takes the texts and the side from the table row, the progress and reward state from Data,
 * and the status from AlluviumDao, then fills only the side that the row names. Clicks change
 * nothing here: the claim goes to the server through the store, and the jump is pushed as an
 * event.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>A milestone: its stage on the road, and to the left or the right of that a card with its quest.</summary>
sealed class AlluviumGuideItem : ItemRender<AlluviumGuideInfo>
{
    const string Atlas = "Guide_Allivium/xsyd_";

    /// <summary>
    /// Cards holds one image for each side, in the order of the sides, since ShowCard picks it by
    /// the row's Pos.
    /// </summary>
    static readonly Dictionary<MilestoneStatus, Look> Looks = new()
    {
        [MilestoneStatus.Locked] = new("biaotikuang_02", 0x1E498A, ["dikuang_06", "dikuang_05"], "bt_dikuang_03", 0xBCBCBC, 0xE6E6E6),
        [MilestoneStatus.Passed] = new("biaotikuang_02", 0x1E498A, ["dikuang_04", "dikuang_03"], "bt_dikuang_02", 0xC8E1FF, 0xD2E6FC),
        [MilestoneStatus.Current] = new("biaotikuang_01", 0x5F4222, ["dikuang_01", "dikuang_02"], "bt_dikuang_01", 0xFDD7B3, 0xFFFBF8),
    };

    /// <summary>Left and right.</summary>
    readonly (Node Node, UIGoodsItem Reward)[] sides;

    public AlluviumGuideItem(Node node) : base(node) => sides = [Bind(node.Find("Node1")), Bind(node.Find("Node2"))];

    static AlluviumDao Store => AlluviumDao.Instance;

    public override void Update()
    {
        var row = Store.GetInfo(Data.mId);
        // Without a table row Pos is null and equals neither index, so both sides are hidden.
        foreach (var (place, each) in sides.Index()) each.Node.Active = place == row?.Pos;
        // A Pos other than 0 or 1 yields a default pair whose node is null, so the pattern fails
        // and nothing is drawn.
        if (row is null || sides.ElementAtOrDefault(row.Pos) is not ({ } side, var cell)) return;

        var status = Store.GetStatus(Data.mId);
        // The cell has room for one reward, so only the first is shown.
        if (Tool.GetRewards(Data.mEventReward) is [var reward, ..]) cell.SetData(new(reward));
        else cell.Hide();
        ShowRoad(side, status);
        ShowCard(side, row, Looks[status]);
        // A locked milestone passes null whatever its reward state, so neither button can be
        // pressed before the stage is reached.
        ShowButton(side.Find("Content"), status == MilestoneStatus.Locked ? null : Data.mAllowGetEventReward);
    }

    static void Write(Node side, string path, string words, int color)
    {
        var text = side.Find<Text>(path);
        text.Value = words;
        text.Color = Color.Rgb(color);
    }

    /// <param name="state">That of the quest's reward; null for a milestone that lies ahead.</param>
    static void ShowButton(Node card, int? state)
    {
        // Null fails each comparison below, so a locked card shows only these two nodes.
        card.Find("NotBtn").Active = card.Find("Mask").Active = state is null;
        card.SetActive("GoBtn", state == AlluviumGuideInfo.InProgress);
        card.SetActive("GetBtn", state == AlluviumGuideInfo.Claimable);
        card.SetActive("GetFinish", state >= AlluviumGuideInfo.Claimed);
    }

    (Node, UIGoodsItem) Bind(Node side)
    {
        // Bound once for each side; the handlers read Data at the click, and so act on the
        // milestone shown then.
        side.OnClick("Content/GetBtn", Claim);
        side.OnClick("Content/GoBtn", () => GMNotification.Push(this, EventId_GuideAlluvium, EventId_GuideAlluviumGoForm, Data.mId));
        return (side, new(side.Find("Content/UIGoodsItem")));
    }

    void Claim()
    {
        // The card stays claimable until the server's reply marks the reward as claimed and the
        // store announces it.
        Store.SendData(AlluviumDao.ClaimQuest, Data.mId);
    }

    void ShowRoad(Node side, MilestoneStatus status)
    {
        side.SetActive("Bg1/Line", status != MilestoneStatus.Locked);
        side.SetActive("Bg2", !Store.IsEnd(Data.mId));
        // Passed means that the next milestone has been reached as well, so the stretch towards it
        // is filled only then.
        side.SetActive("Bg2/Line", status == MilestoneStatus.Passed);
    }

    void ShowCard(Node side, GMGuideQuestInfo row, Look look)
    {
        side.SetImage("Title/DescBg", Atlas + look.Plate);
        side.SetText("Title/DescBg/Text", $"到达第{row.Unlock}层");
        side.Find<Text>("Title/DescBg/Text").OutlineColor = Color.Rgb(look.Outline);
        side.SetImage("Content/Bg", Atlas + look.Cards[row.Pos]);
        side.SetImage("Content/TitleBg", Atlas + look.TitleGround);
        Write(side, "Content/TitleBg/Title", $"{row.System}解锁", look.TitleColor);
        Write(side, "Content/SliderBg/Desc", row.Quest, look.WordsColor);
        Write(side, "Content/SliderBg/Data", $"({Data.mEventCurrNum}/{Data.mEventTargetNum})", look.WordsColor);
    }

    sealed record Look(string Plate, int Outline, string[] Cards, string TitleGround, int TitleColor, int WordsColor);
}
