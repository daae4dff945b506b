/*
 * Lists the owned pieces, sells digs, and sets what the rows offer. OnOpen binds the events, asks
 * for the whole record and draws what is known meanwhile; the record's arrival then redraws
 * everything through UpdateUI. ShowButtons is the lighter path, for changes that touch only the
 * offers. The rows read UpPercent and ShowMultiUpgradeId back from here, so both must be set
 * before ShowButtons runs.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The panel of the divine pieces under the battle: new ones are dug up here, and the owned ones raised.</summary>
public sealed class GodEquipForm : UIBaseForm
{
    /// <summary>
    /// Relies on no piece having this id; no row then offers many levels.
    /// </summary>
    const int NoPiece = -1;

    /// <summary>The shares of the levels that the stock buys, in percent, among which the player chooses.</summary>
    static readonly int[] Shares = [1, 10, 100];

    readonly Node content;
    readonly HomePanel panel;
    readonly CurrencyCommon diamond;
    readonly Button GetButton;
    readonly ItemList<GodStatusList> GodList;

    int shareIndex;

    public GodEquipForm(Node root)
    {
        content = root.Find("Image");
        panel = new(content, this);
        _ = new CurrencyCommon(content.Find("Node1/GodStone"), ArticleType.GodEquipStone);
        diamond = new(content.Find("Node1/Diamond"), ArticleType.Diamond);
        GetButton = content.Find<Button>("Node2/Button3");
        GodList = new(content.Find("GodEquipList"), row => new GodEquipItem(row, this));
    }

    /// <summary>The piece whose row offers many levels at once: the one that was last raised.</summary>
    public int ShowMultiUpgradeId { get; set; } = NoPiece;

    /// <summary>The share of the levels within reach that such an offer holds, in percent.</summary>
    public int UpPercent => Shares[shareIndex];

    public override float PanelHeight => panel.Height;

    protected override FormEntrance Entrance => FormEntrance.Rise;

    static GodEquipDao Divine => GodEquipDao.Instance;

    IEnumerable<GodEquipItem> Rows => GodList.Items.Cast<GodEquipItem>();

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        content.OnClick("Node2/Button1", () => UiManager.Instance.ShowForm(UIFormId.GodEquipIllustratedForm));
        content.OnClick("Node2/Button2", () => UiManager.Instance.ShowForm(UIFormId.GodEquipRecoveryForm));
        content.OnClick("Node2/Button3", OnGain);
        content.OnClick("Node2/ChangeLevelBtn", ChangeLevel);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_SetGodRandomData, UpdateUI);
        Events.On(EventId_Article, ArticleEditor, ShowButtons);
        Events.On<int>(EventId_UpgradeGodEquip, RefreshGodItem);
        Events.On<int>(EventId_GainGod, Unveil);

        ShowMultiUpgradeId = NoPiece;
        RedDotDao.Instance.RedClaer((int)EnumSystemId.GodEquip);
        Divine.BackAllGodData();
        diamond.SetAddByMall();
        panel.UpdateSize();
        UpdateUI();
    }

    static void OnGain()
    {
        // The fraction is dropped before the test: outside the test group the price after one dig
        // is 2^1.1, about 2.14, so 2 is enough.
        if (Divine.DigPrice is { } price && ArticleDao.Instance.GodEquipStoneIsEnough(price)) Divine.GainGodEquip();
    }

    void UpdateUI()
    {
        // Smashed pieces count as found, so the dig button can give way to ButtonMax while some
        // are in the furnace.
        var isComplete = Divine.GetBreakOwnNum() >= Divine.GetTotalNum();
        content.SetText("Node1/Text", $"+{((BigNum)Divine.mMaxGodHurt).Show()}%神器伤害(主角,佣兵伤害)");
        content.SetText("Node2/SliderText", $"发现神器：{Divine.GetBreakOwnNum()}/{Divine.GetTotalNum()}");
        content.SetActive("Node2/ButtonMax", isComplete);
        GetButton.Node.Active = !isComplete;
        GetButton.ShowDigPrice("CostText");

        GodList.Show(Divine.PiecesThatAre(GodEquipState.Owned));
        content.SetActive("Empty", GodList.Entries.Count == 0);
        ShowButtons();
    }

    void ShowButtons()
    {
        content.SetText("Node2/ChangeLevelBtn/Text", $"升级{UpPercent}%");
        foreach (var row in Rows) row.BtnShow();
    }

    void ChangeLevel()
    {
        // Goes round 1, 10, 100 and back to 1: (2 + 1) % 3 is 0.
        shareIndex = (shareIndex + 1) % Shares.Length;
        ShowButtons();
    }

    void RefreshGodItem(int id)
    {
        // The level and powers were redrawn with the whole record that came ahead of this answer,
        // so just the offers are left.
        ShowMultiUpgradeId = id;
        ShowButtons();
    }

    void Unveil(int id)
    {
        // The list must hold the new piece before its place is looked up; with two rows ahead of
        // it the position is 2.
        UpdateUI();
        GodList.ScrollList.SetPosition(GodList.Entries.TakeWhile(shown => shown.Info.Id != id).Count());
        var piece = Divine.GodData[id];
        GodEquipGetFrom.Show(new(piece.Info.Name, piece.Info.Icon, piece.Quality), () => ShowFound(id));
    }

    void ShowFound(int id)
    {
        // Found by id only now, as the list may have been redrawn during the unveiling; without a
        // row there is no effect, just the sound.
        Rows.FirstOrDefault(row => row.GodId == id)?.UpgradeEffect();
        SoundExtension.PlaySound(UiSound.Upgrade);
    }
}
