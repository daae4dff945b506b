/*
 * Shows the chest from the counts of BattleBoxDao alone. InitUI runs on opening, on a drop and
 * once a second, so a change that raises no event still appears. Both pictures open the same form.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The chest on the home screen: there while the player holds a battle box, and open while one is ready.</summary>
sealed class HomeBattleBoxForm : HomeDisplay
{
    const float PopStrength = 0.6f, PopSeconds = 0.6f;

    readonly Node node, OpenNode, BoxNode;
    Job? timer;
    int shownBoxes;

    public HomeBattleBoxForm(Node node)
    {
        (this.node, OpenNode, BoxNode) = (node, node.Find("pos"), node.Find("NormalImage"));
        OpenNode.OnClick("Box", OnBox).Node.GetOrAdd<Animator>().Play("beckon");
        BoxNode.OnClick("", OnBox);
    }

    public override void OnOpen(Subscriptions events)
    {
        events.On(EventId_BattleBox, BattleBoxDrop, InitUI);
        timer = Timers.Every(Scope.Session, 1, InitUI);
        InitUI();
    }

    /// <summary>
    /// The timer belongs to the session and not to the form, so it would run on if it were not
    /// cancelled here.
    /// </summary>
    public override void OnClose() => timer?.Cancel();

    static void OnBox() => UiManager.Instance.ShowForm(UIFormId.BattleBoxForm);

    void InitUI()
    {
        var held = BattleBoxDao.Instance.BoxNum();
        node.Active = held > 0;
        OpenNode.Active = BattleBoxDao.Instance.OpenedBoxNum() > 0;
        BoxNode.Active = !OpenNode.Active;
        // Only a rise pops the chest: from 2 to 3 it does, from 3 to 2 it does not.
        if (held > shownBoxes) node.Pulse(PopStrength, PopSeconds);
        shownBoxes = held;
    }
}
