namespace Tavoro.Hotfix;

/// <summary>All that the supply draw holds: the featured goods, then the ordinary ones.</summary>
public sealed class PropsDeliveryShowForm(Node root) : UIBaseForm
{
    const string Content = "ContentNode/Scroll View/Viewport/Content";
    const int BestQuality = 5;

    readonly ItemGroup<UIGoodsData> featured = UIGoodsItem.Group(root.Find($"{Content}/Item2/UIGoodsItem"));
    readonly ItemGroup<UIGoodsData> ordinary = UIGoodsItem.Group(root.Find($"{Content}/Item4/UIGoodsItem"));

    /// <summary>The goods that have a frame, by falling quality and then by falling id.</summary>
    public static List<UIGoodsData> SortReward(List<UIGoodsData> list) =>
        [.. list.Where(goods => goods.Quality is >= 0 and <= BestQuality).OrderByDescending(goods => (goods.Quality, goods.Gid))];

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(Constant.Notification.EventId_PropsDeliveryRefreshData, UpdateData);
        UpdateData();
    }

    void UpdateData()
    {
        featured.Show(SortReward(PropsDeliveryDao.Instance.GetGoods(1)));
        ordinary.Show(SortReward(PropsDeliveryDao.Instance.GetGoods(0)));
    }
}
