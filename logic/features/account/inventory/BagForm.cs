/*
 * Fills a scrolling list with one cell for each configured article and shows how much of it the
 * player holds. OnInit wires the renderer and the currency bars; OnOpen subscribes to article and
 * money events and sets the number of cells. UpdateBag reads the amount afresh at each drawing, so
 * an event only has to redraw the visible cells.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>Every article there is, in the order of the table, with the count that the player holds.</summary>
public sealed class BagForm(Node node) : UIBaseForm
{
    /// <summary>An article of count 0 stands back, so that the eye finds what is held.</summary>
    const float UnheldAlpha = 0.65f;

    static readonly (string Bar, ArticleType Id)[] Currencies =
        [("Gold", ArticleType.Money), ("Diamond", ArticleType.Diamond), ("RelicStone", ArticleType.GodEquipStone)];

    readonly ScrollList list = ScrollList.On(node.Find("Main/Bag/List"));
    readonly Dictionary<Node, UIGoodsItem> items = [];

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        list.onItemRender += UpdateBag;
        foreach (var (bar, id) in Currencies) new CurrencyCommon(Node.Find($"Currencies/{bar}"), id).SetAdd(false);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_Article, ArticleEditor, list.RefreshViewItem);
        Events.On(EventId_RefreshMoney, list.RefreshViewItem);
        list.ChildCount = ArticleDao.Instance.ArticleConfigs.Count;
    }

    void UpdateBag(int index, Node cell)
    {
        // The same cell node can come back for another row or a refresh, so its widget is built
        // once and then looked up.
        if (!items.TryGetValue(cell, out var item)) items[cell] = item = new(cell);

        var id = ArticleDao.Instance.ArticleConfigs[index].Id;
        var held = HotfixGameEntry.Belongings.AmountOf(id);
        item.SetData(new UIGoodsData(id, gid: 0, held.Show(isCurrency: true)) { ShowName = true });
        cell.Alpha = held == BigNum.zero ? UnheldAlpha : 1;
    }
}
