/*
 * Shows the hourly rates and the gathered goods of the sky tree, and offers a plain claim and one
 * through an advert. OnOpen draws the record that SkyTreeDao holds and asks for a newer one, whose
 * arrival runs Refresh. OnUpdate runs the opening wait, and ShowButtons combines that wait with
 * whether there is anything to claim.
 */
namespace Tavoro.Hotfix;

/// <summary>What the tree yields an hour, what hangs on it, and the two ways to claim that.</summary>
public sealed class SkyTreeProfitForm(Node root) : UIBaseForm
{
    const string Items = "ItemNode/Scroll View/Viewport/Content/";
    const float FirstWaitSeconds = 3;

    readonly Node content = root.Find("ContentNode");
    readonly ItemGroup<UIGoodsData> goods = UIGoodsItem.Group(root.Find($"ContentNode/MiddleNode/Image_TipNode/{Items}UIGoodsItem"));

    readonly ItemGroup<SkyTreeProfitItemData> rates =
        new(root.Find($"ContentNode/TopNode/{Items}SkyTreeProfitItem"), row => new SkyTreeProfitItem(row));

    readonly Button[] buttons =
        [root.Find<Button>("ContentNode/BottomNode/Button_Get"), root.Find<Button>("ContentNode/BottomNode/Button_Ad")];

    /// <summary>Nothing is claimed in the first moments of the form's life.</summary>
    float mCountDownTimer = FirstWaitSeconds;

    static SkyTreeDao Store => SkyTreeDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
        // Sends only the claim. The store asks for a new record after the reply, and that record
        // redraws the goods.
        content.OnClick("BottomNode/Button_Get", () => AdDao.Instance.UnlessPlaying(() => Store.SendData(SkyTreeDao.Claim)));
        content.OnClick("BottomNode/Button_Ad", () => AdDao.Instance.PlayAd(SkyTreeDao.AdPlace));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(Constant.Notification.EventId_SkyTreeRefreshData, Refresh);
        Refresh();
        Store.SendData(SkyTreeDao.AskTree);
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        // The step that brings the timer to 0 or below still reaches ShowButtons, which is what
        // enables the buttons; later frames stop here.
        if (mCountDownTimer <= 0) return;

        mCountDownTimer -= elapseSeconds;
        ShowButtons();
    }

    void Refresh()
    {
        var tree = Store.SkyTreeData ?? new();
        var time = TimeSpan.FromMilliseconds(tree.mOfflineDuration);
        // Total hours are used because the Hours part starts again at each day: 95,400,000 ms is
        // 26.5 hours and reads 26 hours 30 minutes, not 2.
        content.SetText("TopNode/Text_Timer", $"挂机时长：{(int)time.TotalHours}小时{time.Minutes}分钟");
        content.SetActive("TopNode/ItemNode/Empty", tree.mSkyTreeProfitItemList.Count == 0);
        content.SetActive("MiddleNode/Empty", tree.mReward.Count == 0);
        rates.Show(tree.mSkyTreeProfitItemList);
        // False sorts before true and the sort is stable, so unripe goods move to the end while
        // both groups keep the order from SortReward.
        goods.Show(UiManager.Instance.SortReward(tree.mReward, isNormal: false).OrderBy(entry => entry.Num < 1));
        foreach (var cell in goods.Items.Cast<UIGoodsItem>())
        {
            cell.Node.Grey = cell.Data.Num < 1;
            cell.SetExternalRect(cell.Node.Grey ? 0 : UIGoodsItem.GlowByQuality);
        }
        ShowButtons();
    }

    void ShowButtons()
    {
        var waits = mCountDownTimer > 0;
        foreach (var button in buttons)
        {
            button.SetDisable(waits || !Store.GetButtonState());
            var filling = button.Node.Find<Image>("Filling");
            filling.Node.Active = waits && Store.GetButtonState();
            // Runs from empty to full: 3 seconds left give 0, and 1.5 give 0.5.
            filling.Fill = 1 - mCountDownTimer / FirstWaitSeconds;
        }
    }

    sealed class SkyTreeProfitItem(Node node) : ItemRender<SkyTreeProfitItemData>(node)
    {
        const string BonusColor = "A6E061";

        public override void Update()
        {
            var goods = new UIGoodsData(Data.mId, Data.mId, 0);
            if (goods is { GoodsInfo: null, ArticleInfo: null }) GMDebug.LogError("GoodsInfo和ArticleInfo表里没有该道具信息");
            else Node.SetImage("Image_Icon", goods.Icon);

            // The income already includes the bonus, so the percent is only shown beside it: 120
            // with 20 reads +120 and (+20%). Below 1 it is left out.
            var bonus = Data.mAdditiveEffect < 1 ? "" : $"(+{Data.mAdditiveEffect}%)".WrapColor(BonusColor);
            Node.SetText("Text_Info", $"+{Data.mBasicIncome}个/小时{bonus}");
        }
    }
}
