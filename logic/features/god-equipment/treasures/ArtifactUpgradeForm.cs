/*
 * Compares the selected treasure's current level with the next and shows the price between them.
 * RefreshUI reads everything from the form's selection, so the form calls it after each change.
 * Both buttons lead to OnUpgrade, which only sends the request; the new level appears once the
 * store's event reaches the form.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page of the treasury on which the selected treasure is activated or raised.</summary>
sealed class ArtifactUpgradeForm(Node node, ArtifactForm form) : ActivityBase(node)
{
    const string LevelColor = "#D46141";

    readonly ItemList<UIGoodsData> costs = new(node.Find("UpgradeCostNode/CostNode"), cell => new UIGoodsItem(cell));

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        RefreshUI();
    }

    public void RefreshUI()
    {
        var (level, price) = (form.Selected.mLevel, form.Selected.NextPrice);
        // An empty price marks the highest level: the cost area with its buttons gives way to the
        // two marks.
        Node.Find("MaxMark").Active = Node.Find("UpgradeInfo/MaxDes").Active = price.Count == 0;
        Node.Find("UpgradeCostNode").Active = Node.Find("UpgradeInfo/NextInfo").Active = price.Count > 0;
        Node.SetActive("UpgradeCostNode/GetButton", level == 0);
        Node.SetActive("UpgradeCostNode/UpgradeButton", level > 0);
        Node.SetText("UpgradeInfo/CurInfo", Describe("当前等级", level));
        Node.SetText("UpgradeInfo/NextInfo", Describe("下一等级", level + 1));
        costs.Show(price.Select(cost => new UIGoodsData(cost.gid, cost.gid, cost.nums) { ShowCarry = true, ShowName = true }));
    }

    protected override void Init()
    {
        Node.OnClick("UpgradeCostNode/GetButton", OnUpgrade);
        Node.OnClick("UpgradeCostNode/UpgradeButton", OnUpgrade);
    }

    /// <summary>
    /// Owned amounts can change while the page is open, so the cost cells are redrawn without the
    /// rest.
    /// </summary>
    protected override void AddEvent() => Events.On(EventId_Article, ArticleEditor, costs.Refresh);

    string Describe(string heading, int level) =>
        $"{heading} <color={LevelColor}>Lv.{form.Selected.LevelText(level)}</color>\n{form.Selected.PropertyLines(level)}";

    void OnUpgrade()
    {
        // All is also true of an empty price; at the highest level it is the hidden cost area that
        // keeps the buttons out of reach.
        if (form.Selected.NextPrice.All(cost => ArticleDao.Instance.ItemIsEnough(cost.gid, cost.nums)))
            ArtifactDao.Instance.UpgradeArtifact(form.Selected.mId);
    }
}
