/*
 * Shows the details of one item and, where giving is enabled, requests a typed amount of it.
 * OnOpen fills the form and keeps the item's id in goodsId, which OnClickGive reads later, so a
 * request concerns the item last opened.
 */
namespace Tavoro.Hotfix;

/// <summary>Tells what an item is: its name, its picture in the light of its quality, and its description.</summary>
public sealed class GoodsInfoForm(Node root) : UIBaseForm
{
    readonly Text mTitle = root.Find<Text>("CommonBg/Bg/Title/Text"), mTip = root.Find<Text>("Content/Info/Text");
    readonly Image mIcon = root.Find<Image>("Content/Icon");
    readonly Node mEffect = root.Find("Content/Bg/Effect"), goGive = root.Find("Content/Give");
    readonly InputField ifCount = root.Find<InputField>("Content/Give/InputField");
    int goodsId;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        goGive.OnClick("Enter", OnClickGive);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        var (given, id) = Link.DataOf<GoodsInFoFormArg>(userData);
        // A link may bring only an id; the argument is then built from it.
        var goods = given ?? new(id, id, "");

        mTitle.Value = goods.Name;
        mTip.Value = StringUtils.ConvertPlaceholderN(goods.Desc);
        // Measured after the text is set: one wider than its box starts at the left, a shorter one
        // is centred.
        mTip.Alignment = mTip.PreferredWidth > mTip.Node.Width ? Alignment.Left : Alignment.Center;
        UIUtils.ReplaceImageInAtlas(mIcon, goods.Icon);
        // Lights are matched by name: quality 3 turns on the child named "3" and turns the others
        // off.
        foreach (var light in mEffect.Children) light.Active = light.Name == $"{goods.Quality}";
        goGive.Active = ArticleDao.Instance.IsShowGiveArticle;
        goodsId = goods.KnownId;
    }

    void OnClickGive()
    {
        if (ifCount.Value == "") UiManager.Instance.ShowTips("未输入参数");
        else if (GMDao.Instance.CheckEnabled()) GMDao.Instance.RequestGoods($"{goodsId}", ifCount.Value);
    }
}
