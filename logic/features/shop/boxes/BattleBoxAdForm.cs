/*
 * Shows a sample of the box's prizes beside a button that plays the advert through AdDao. The
 * prizes are filled once per opening, while the count of adverts left is read again at each
 * EventId_Ad.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The box that an advert opens, with all that may lie in it.</summary>
public sealed class BattleBoxAdForm(Node root) : UIBaseForm
{
    const int placeId = BattleBoxDao.AdvertBoxPlace;
    const string Content = "ContentNode/TopNode/ContentNode";

    readonly CountedAdvertButton advert = new(root.Find<Button>($"{Content}/Ad"));
    readonly ItemGroup<UIGoodsData> prizes = UIGoodsItem.Group(root.Find($"{Content}/GoodsNode/Scroll View/Viewport/Content/UIGoodsItem"));

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        Node.OnClick($"{Content}/Ad", () => AdDao.Instance.PlayAd(placeId));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_Ad, UpdateAdCount);

        // One prize stands for each table row, the first that its text yields; a row without
        // prizes adds nothing, where First would throw.
        var firstOfEach = HotfixGameEntry.DataTable.All<GMBattleBoxAdInfo>().SelectMany(row => Tool.GetRewards(row.Prizes).Take(1));
        prizes.Show(UiManager.Instance.SortReward([.. firstOfEach], isNormal: false));
        UIGoodsItem.PopIn(prizes);
        UpdateAdCount();
    }

    void UpdateAdCount() => advert.Show(AdDao.Instance.GetLeftCount(placeId));
}
