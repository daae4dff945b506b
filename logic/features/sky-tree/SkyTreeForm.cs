/*
 * Shows the whole sky tree and keeps it current while the form is open. OnOpen subscribes, draws
 * the record that SkyTreeDao already holds, then asks for a new one, and again every 900 seconds.
 * Answers come back through the refresh event, which runs Refresh over all nodes and lines.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The tree with its nodes, and the lines that lead to those that yield.</summary>
public sealed class SkyTreeForm(Node root) : UIBaseForm
{
    const int Trunk = 2, Crown = 6, UpgradeEffect = 252;
    const float RefreshSeconds = 900;

    readonly Node lines = root.Find("ContentNode/LineNode");

    /// <summary>Node 1 first.</summary>
    readonly SkyTreeItem[] items = [.. root.Find("ContentNode/ItemNode").Children.Select(node => new SkyTreeItem(node))];

    static SkyTreeDao Store => SkyTreeDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        Node.OnClick("ContentNode/Button_Introduce", () => UiManager.Instance.ShowForm(UIFormId.SkyTreeIntroduceForm));
        Node.OnClick("ContentNode/Button_ShowProfit", () => UiManager.Instance.ShowForm(UIFormId.SkyTreeProfitForm));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_SkyTreeRefreshData, Refresh);
        // Ids start at 1 and the array at 0, so node 3 is items[2]. An id outside the array gives
        // a null node instead of an exception.
        Events.On<int>(EventId_SkyTreeUpgradeEffect, id => FxDao.Instance.Play(items.ElementAtOrDefault(id - 1)?.Node, UpgradeEffect));
        Refresh();
        AskAgain();
        Timers.Every(Scope, RefreshSeconds, AskAgain);
    }

    static void AskAgain() => Store.SendData(SkyTreeDao.AskTree);

    void Refresh()
    {
        foreach (var (place, item) in items.Index()) item.SetData(SkyTreeNode.Of(place + 1));

        Light("Image_LineStartBg", Store.ShowLine(Trunk));
        foreach (var branch in SkyTreeDao.Branches)
        {
            Light($"Image_LineBg{branch}_1", Store.ShowLine(branch));
            // The second half of a branch's line leads on to the crown, so it needs both ends to
            // be unlocked and selected.
            Light($"Image_LineBg{branch}_2", Store.ShowLine(branch) && Store.ShowLine(Crown));
        }
    }

    void Light(string line, bool isLit) => lines.Find(line).SetActive("Image_Line", isLit);
}
