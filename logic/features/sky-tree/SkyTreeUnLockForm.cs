/*
 * Shows one tree node in the view that matches its state, and sends the unlock, upgrade or switch
 * request from there. OnOpen takes the node's id, and each new record runs Refresh, which picks
 * the view and hands it the node. Views never change the record themselves: they send through
 * SkyTreeDao and wait for its events. A successful step closes the form, while a failed one leaves
 * it open to be redrawn from the next record.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>One node, with the view that fits its state. Its user data is the node's id.</summary>
public sealed class SkyTreeUnLockForm : UIBaseForm
{
    const float CoolDownSeconds = 3;

    readonly Node info;
    readonly Dictionary<SkyTreeNodeState, ItemRender<SkyTreeNode>> views;
    int mId;

    public SkyTreeUnLockForm(Node root)
    {
        info = root.Find("ContentNode/ProfitInfoNode");
        // Every state needs an entry, because Refresh indexes this map by state. Locked and
        // waiting nodes share one class, as do the two that allow a step; StepText tells unlocking
        // from upgrading.
        views = new()
        {
            [SkyTreeNodeState.Locked] = new NotAllowUnLockNode(info.Find("LockNode/NotAllowUnLockNode")),
            [SkyTreeNodeState.Unlockable] = new AllowStepNode(info.Find("LockNode/AllowUnLockNode")),
            [SkyTreeNodeState.Waiting] = new NotAllowUnLockNode(info.Find("LockNode/NotAllowUpgradeNode")),
            [SkyTreeNodeState.Upgradable] = new AllowStepNode(info.Find("LockNode/AllowUpgradeNode")),
            [SkyTreeNodeState.Finished] = new MaxGradeNode(info.Find("LockNode/MaxGradeNode")),
        };
    }

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
        _ = new CurrencyCommon(Node.Find("ContentNode/CurrencyCommon"), ArticleType.Diamond);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        mId = Link.DataOf<int>(userData);
        Events.On(EventId_SkyTreeRefreshData, Refresh);
        // The id sent with these two events is not taken, so a successful step of any node closes
        // the form.
        Events.On(EventId_SkyTreeUnLockEffect, CloseQuietly);
        Events.On(EventId_SkyTreeUpgradeEffect, CloseQuietly);
        Refresh();
    }

    // Its state too: a button left standing from an older record would buy another step than the one that it names.
    void Refresh()
    {
        var node = SkyTreeNode.Of(mId);
        // Without a node the state is null, which equals no key, so all views are hidden.
        foreach (var (state, view) in views) view.Node.Active = state == node?.State;
        // Also guards the views: they read Data.Current without a null check, and get data only
        // past this line.
        if (node?.Current is not { } level) return;

        Node.SetText("CommonBg1/Bg/Title/Text", level.Title);
        // A locked node reads Lv0, although Current gives it the title of level 1.
        info.SetText("Text_GradeTip", $"Lv{node.Record.mGrade}");
        info.SetImage("ItemNode/Image_Bg", node.Row.BgIcon);
        info.SetImage("ItemNode/Image_Icon", node.Row.Icon);
        views[node.State].SetData(node);
    }

    /// <summary>A view whose button sends one request for each record, or another after a while.</summary>
    abstract class SendingNode : ItemRender<SkyTreeNode>
    {
        readonly RequestGate gate = new(CoolDownSeconds);

        protected SendingNode(Node node, string button, int request) : base(node) => node.OnClick(button, () =>
        {
            // The id is read at the click, so the request is for the node drawn last. Update opens
            // the gate again when the view is given data.
            if (gate.TryPass()) SkyTreeDao.Instance.SendData(request, Data.Row.Id);
        });

        public override void Update() => gate.Open();
    }

    sealed class AllowStepNode(Node node) : SendingNode(node, "Button_Upgrade", SkyTreeDao.Step)
    {
        public override void Update()
        {
            base.Update();
            Node.SetText("Image_TipBg/Text_Tip", Data.Current!.Desc);
            Node.SetText("Text_Tip", Data.StepText);
            // The price belongs to the level being bought: at level 2 it is that of level 3.
            // Without such a row the text is empty.
            Node.SetText("Button_Upgrade/Num", $"{Data.Next?.CostDiamonds}");
        }
    }

    sealed class MaxGradeNode(Node node) : SendingNode(node, "Button_Switch", SkyTreeDao.Switch)
    {
        public override void Update()
        {
            base.Update();
            Node.SetText("Image_TipBg/Text_Tip", Data.FinishedText);
            // Offered only on a branch that is not the chosen one; nodes with levels have nothing
            // to switch.
            Node.SetActive("Button_Switch", !Data.IsLevelled && !Data.Record.mSelect);
        }
    }

    sealed class NotAllowUnLockNode(Node node) : ItemRender<SkyTreeNode>(node)
    {
        readonly ItemGroup<SkyTreeNode.Requirement> lines =
            new(node.Find("Scroll View/Viewport/Content/NotAllowUnLockItem"), line => new NotAllowUnLockItem(line));

        public override void Update()
        {
            // True for an empty list too. A node can meet every line and still be refused by the
            // server, so the title then says "not unlocked yet" or "upgrade effect" instead of
            // naming an unmet requirement.
            var isMet = Data.Requirements().All(requirement => requirement.IsMet);
            lines.Show(Data.Requirements());
            Node.SetActive("Scroll View", !isMet);
            Node.SetActive("Text_Tip", isMet);
            Node.SetText("Text_Tip", Data.StepText);
            Node.SetText("Image_TipBg/Text_Tip", Data.Current!.Desc);
            Node.SetText("Text_Title", Data.Record.mUnlock ? isMet ? "升级效果" : "升级需求不满足" : isMet ? "尚未解锁" : "解锁需求不满足");
            Node.SetText("Button_Upgrade/Num", $"{Data.Next?.CostDiamonds}");
            // The price stays readable, but this view is only for states in which the server
            // allows no step.
            Node.Find<Button>("Button_Upgrade").Disable();
        }
    }

    sealed class NotAllowUnLockItem(Node node) : ItemRender<SkyTreeNode.Requirement>(node)
    {
        public override void Update()
        {
            Node.SetText("Text_Name", Data.Name);
            Node.SetText("Text_Number", Data.Progress);
        }
    }
}
