/*
 * Draws one owned piece and sells its levels. Update draws the whole row, while BtnShow redraws
 * just the offers, which the form calls for when the stock, the share or the last raised piece
 * changes. Upgrade sends the request without touching the level; the new one arrives with the
 * server's record, and the form then redraws the row.
 */
namespace Tavoro.Hotfix;

/// <summary>An owned divine piece with its two powers. It sells one level, and after that also many at once.</summary>
sealed class GodEquipItem : ItemRender<GodStatusList>
{
    const float ClickValidInterval = 0.5f, DelayResetInterval = 3;

    readonly GodEquipForm MainForm;
    readonly Button Upgradex1Button, UpgradexAllButton;
    /// <summary>
    /// Update opens upgrades again as soon as the row is redrawn; nothing here opens clicks, so it
    /// still spaces the presses.
    /// </summary>
    readonly RequestGate clicks = new(ClickValidInterval), upgrades = new(DelayResetInterval);

    public GodEquipItem(Node node, GodEquipForm mainForm) : base(node)
    {
        MainForm = mainForm;
        Upgradex1Button = node.OnClick("ButtonList/Buttonx1", () => Upgrade(1));
        UpgradexAllButton = node.OnClick("ButtonList/ButtonMax", () => Upgrade(CanLevel));
        node.OnClick("ItemClick", () => UiManager.Instance.ShowForm(UIFormId.GodEquipInfoForm, GodId));
    }

    public int GodId => Data.Info.Id;

    /// <summary>The chosen share of the levels that the stock buys, in whole levels.</summary>
    double CanLevel
    {
        get
        {
            var stock = BigNum.Parse(ArticleDao.Instance.GodEquipStone);
            var levels = GodEquipPrices.CanUpgradeLevel(Data.UpgradeType, Data.CurLevel, stock, Data.MaxLevel);
            // Rounded down after the share is taken: of 57 levels 10% gives 5, and 1% gives 0,
            // which hides the offer.
            return Math.Floor(levels * MainForm.UpPercent / 100);
        }
    }

    public override void Update()
    {
        Node.ShowDivine(Data, "IconImageBg", "IconImageBg/Icon", "NameText", "QualityImg");
        Node.SetText("LevelText", $"lv.{((BigNum)Data.CurLevel).Show(isCurrency: true)}");
        Node.SetText("PropertyNode/Text1", GodStatusList.BaseTips(Data.BaseAt(Data.CurLevel)));
        Node.SetText("PropertyNode/Text2", Data.SpecialTips(Data.CurLevel));
        upgrades.Open();
        BtnShow();
    }

    /// <summary>Holds the offers against the stock.</summary>
    public void BtnShow()
    {
        var isMax = GodEquipDao.Instance.IsMaxLevel(GodId);
        Node.SetActive("ButtonList/ButtonNot", isMax);
        Upgradex1Button.Node.Active = !isMax;
        // Tips are off because this runs at every redraw, not at a press.
        Upgradex1Button.SetDisable(!ArticleDao.Instance.GodEquipStoneIsEnough(CostOf(1), showTips: false));
        ShowOffer(Upgradex1Button.Node, 1, "");

        var many = MainForm.ShowMultiUpgradeId == GodId ? CanLevel : 0;
        // A single level is what the other button sells, so this offer starts at 2.
        UpgradexAllButton.Node.Active = many > 1;
        if (many > 1) ShowOffer(UpgradexAllButton.Node, many, "x");
    }

    /// <summary>Comes with the press; the sound comes with the answer.</summary>
    public void UpgradeEffect() => FxDao.Instance.PlayUpgrade(Node.Find("IconImageBg"), Data.Quality, sound: UiSound.None);

    double CostOf(double levels) => BindGodEquipDao.UpgradeNum(levels, Data.UpgradeType, Data.CurLevel);

    void ShowOffer(Node button, double levels, string sign)
    {
        button.SetText("Text", $"等级x{((BigNum)levels).Show(isCurrency: true)}");
        button.SetText("Num", sign + ((BigNum)CostOf(levels)).Show(isCurrency: true));
    }

    void Upgrade(double levels)
    {
        // A press that clicks turns away never reaches upgrades, and so doesn't use up its pass.
        if (!clicks.TryPass() || !upgrades.TryPass()) return;

        UpgradeEffect();
        GodEquipDao.Instance.UpgradeGodEquip(GodId, levels, CostOf(levels));
    }
}
