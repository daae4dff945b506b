using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>How the floating ball stands at its edge: alone, with its panel out, or half beyond the edge.</summary>
public enum EnumFloatingBallShowStatus { Normal, Show, Adsorb }

/// <summary>A ball that can be dragged to either edge of the home screen. Its panel names the next milestone and opens the road.</summary>
public sealed class AlluviumFloatingBallForm(Node root) : UIBaseForm
{
    const int Left = 0, Right = 1;

    /// <summary>How far a panel slides to be gone, and in how many seconds.</summary>
    const float maskWidth = 279, fxTime = 0.2f;

    /// <summary>Left alone for so long, the ball docks: its panel lies over the mercenaries.</summary>
    const float RestSeconds = 10;

    readonly Node ball = root.Find("Main");

    /// <summary>Both by the side.</summary>
    readonly IReadOnlyList<Node> iconBubbles = root.Find("Main/Icon/RedDot").Children,
        panels = [.. root.Find("Main/Content").Children.Select(window => window.Find("Root"))];

    int dir;
    EnumFloatingBallShowStatus showStatus;
    GMGuideQuestInfo? currInfo;
    Tween? slide;
    Job? rest;
    bool isDragged, isClick;

    /// <summary>A new next milestone has not been looked at; a quest's reward waits.</summary>
    bool isShowBubble, isRewardBubble;

    static AlluviumDao Store => AlluviumDao.Instance;

    /// <summary>From the middle of the screen to the ball in a corner.</summary>
    Vector2 Reach => (Node.Size - ball.Size) / 2;

    bool IsOut => showStatus == EnumFloatingBallShowStatus.Show;

    int Sign => dir == Right ? 1 : -1;

    Vector2 HiddenPosition => new(Sign * maskWidth, 0);

    Vector2 EdgePosition => ball.AnchoredPosition with { X = Sign * Reach.X };

    Vector2 DockedPosition => ball.AnchoredPosition with { X = Sign * (Reach.X + ball.Width / 2) };

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        foreach (var panel in panels) panel.OnClick("", OpenRoad);

        var touches = ball.Find("Icon").Add<PointerArea>();
        touches.Pressed += _ => isClick = true;
        touches.DragBegan += _ => BeginDrag();
        touches.Dragged += pointer => ball.AnchoredPosition = Node.ToLocal(pointer.Position);
        touches.DragEnded += _ => Snap();
        touches.Clicked += _ => Toggle();
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (!Store.GetCurrStatus())
        {
            CloseQuietly();
            return;
        }

        Events.On(EventId_BattleMaxLevelUpdate, RefreshContent);
        Events.On<bool>(EventId_GuideAlluviumShowRedPoint, ShowReward);
        RefreshContent();
        Snap();
        SetShowStatus(EnumFloatingBallShowStatus.Show);
        Store.IsShowRedPoint();
    }

    /// <summary>Slides the panel in or out, or docks the ball.</summary>
    public void SetShowStatus(EnumFloatingBallShowStatus status)
    {
        var isDocked = status == EnumFloatingBallShowStatus.Adsorb;
        slide?.Cancel();
        if (isDocked) panels[dir].AnchoredPosition = HiddenPosition;
        else slide = panels[dir].MoveTo(status == EnumFloatingBallShowStatus.Show ? Vector2.Zero : HiddenPosition, fxTime);

        ball.AnchoredPosition = isDocked ? DockedPosition : EdgePosition;
        showStatus = status;
        RefreshBubbles();
        AwaitRest();
    }

    void AwaitRest()
    {
        rest?.Cancel();
        if (showStatus != EnumFloatingBallShowStatus.Adsorb) rest = Timers.Every(Scope, RestSeconds, Dock);
    }

    // News that came in the dark of a guide has not been read yet.
    void Dock()
    {
        if (isDragged || GuideDao.Instance.Guiding) return;

        SetShowStatus(EnumFloatingBallShowStatus.Normal);
        slide!.Then(() => slide = ball.MoveTo(DockedPosition, fxTime).Then(() => SetShowStatus(EnumFloatingBallShowStatus.Adsorb)));
    }

    void RefreshContent()
    {
        var next = Store.GetNextInfo();
        if (next == currInfo) return;

        isShowBubble = currInfo != null;
        currInfo = next;
        foreach (var panel in panels)
        {
            panel.SetText("Title", next.System);
            panel.SetText("Desc", $"到达{next.Unlock}层解锁");
        }
        if (isDragged) RefreshBubbles();
        else SetShowStatus(EnumFloatingBallShowStatus.Show);
    }

    void ShowReward(bool waits)
    {
        isRewardBubble = waits;
        RefreshBubbles();
    }

    void RefreshBubbles()
    {
        var hasNews = isShowBubble || isRewardBubble;
        foreach (var side in (int[])[Left, Right])
        {
            iconBubbles[side].Active = hasNews && side == dir && !IsOut;
            panels[side].SetActive("RedDot", hasNews && side == dir && IsOut);
        }
    }

    void Toggle()
    {
        if (isClick) SetShowStatus(IsOut ? EnumFloatingBallShowStatus.Normal : EnumFloatingBallShowStatus.Show);
    }

    void BeginDrag()
    {
        slide?.Cancel();
        isClick = false;
        isDragged = true;
        showStatus = EnumFloatingBallShowStatus.Normal;
        panels[dir].AnchoredPosition = HiddenPosition;
        RefreshBubbles();
    }

    // The lower half of the screen belongs to the hero's controls.
    void Snap()
    {
        dir = ball.AnchoredPosition.X > 0 ? Right : Left;
        isDragged = false;
        ball.AnchoredPosition = new(Sign * Reach.X, Math.Clamp(ball.AnchoredPosition.Y, 0, Reach.Y));
        RefreshBubbles();
        AwaitRest();
    }

    void OpenRoad()
    {
        isShowBubble = false;
        RefreshBubbles();
        UiManager.Instance.ShowForm(UIFormId.AlluviumGuideForm, false);
    }
}
