/*
 * Lists gear pieces in one of two modes: browsing a single part, or ticking pieces for a bulk
 * sale. SetSell switches the mode, and RefreshEquip refills the list from EquipDao by isSelling,
 * currPart and the sort type. EquipDao holds the sort type and the ticked ids, so this form and
 * its EquipItem rows work on the same selection. Events subscribed in OnOpen refresh the tabs,
 * counts, buttons and rows.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The gear panel under the battle: the pieces of one part, or the whole bag while pieces are ticked for sale.</summary>
public sealed class EquipForm : UIBaseForm
{
    /// <summary>
    /// Indexed by the number of the sort type, so the order must match EnumEquipSortType; the
    /// length decides where OnClickSort wraps.
    /// </summary>
    static readonly string[] sortStrs = ["类型排序", "品阶排序", "等级排序"];

    readonly Node content;
    readonly HomePanel panel;
    readonly CurrencyCommon diamond;
    readonly List<EquipPosItem> posItems;
    readonly List<Toggle> tgQualitys;
    readonly ItemList<GMEquipData.EquipData> equips;

    EnumPart currPart = EnumPart.Weapon;

    public EquipForm(Node node)
    {
        content = node.Find("BottomNode");
        panel = new(content, this);
        _ = new CurrencyCommon(content.Find("Top/Money"), ArticleType.Money);
        diamond = new(content.Find("Top/Diamond"), ArticleType.Diamond);
        posItems = content.Find("PartList").PartItems(tab => new EquipPosItem(tab), OnClickPart);
        tgQualitys = [.. content.Find("SellRoot/QualityList").Children.Select(tick => tick.Find<Toggle>(""))];
        equips = new(content.Find("EquipList"), row => new EquipItem(row, this));
    }

    /// <summary>Whether the rows offer their tick boxes.</summary>
    public bool isSelling { get; private set; }

    public override float PanelHeight => panel.Height;

    protected override FormEntrance Entrance => FormEntrance.Rise;

    static EquipDao Gear => EquipDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        tgQualitys.ForEach(tick => tick.Node.OnToggle("", _ => OnValueChangedQuality()));
        content.OnClick("SellRoot/SureSell", OnClickSureSell);
        content.OnClick("Buttons/Sort", OnClickSort);
        content.OnClick("Buttons/Sell", () => SetSell(!isSelling));
        content.OnClick("Buttons/Gem", OnClickGem);
        content.OnClick("Buttons/Strengthen", OnClickStrengthen);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_RefreshEquipEditor, RefreshEquipEditor);
        Events.On<EnumPart>(EventId_RefreshEquipStrengthen, RefreshEquipStrengthen);
        Events.On(EventId_Equip, EquipSell, () => SetSell(true));
        Events.On(EventId_System, SystemOpen, UpdateButton);

        panel.UpdateSize();
        posItems.ForEach(tab => tab.RefreshStrengthen());
        UpdateSort();
        UpdateBubble();
        UpdateButton();
        // Gear.IsSell asks for sell mode once: it is read here and dropped on the next line, so a
        // later open starts in browsing unless it is set again.
        SetSell(Gear.IsSell);
        Gear.IsSell = false;
    }

    /// <summary>
    /// Leaving sell mode unticks the qualities and clears the shared selection, so no tick is
    /// carried into the next sale. The refill comes last, because the rows read isSelling and
    /// SelectData as they draw.
    /// </summary>
    void SetSell(bool set)
    {
        isSelling = set;
        content.SetText("Buttons/Sell/Text", set ? "取消" : "批量出售");
        content.SetActive("PartList", !set);
        content.SetActive("SellRoot", set);
        if (!set)
        {
            tgQualitys.ForEach(tick => tick.SetQuietly(false));
            Gear.SelectData.Clear();
        }
        RefreshEquip(fromTop: true);
    }

    void RefreshEquip(bool fromTop = false)
    {
        var equipDatas = isSelling ? Gear.GetSortEquipsBySort(Gear.currType) : Gear.GetSortEquipsByPart(Gear.currType, currPart);
        content.SetActive("Empty", equipDatas.Count == 0);
        if (fromTop) equips.ShowFromTop(equipDatas);
        else equips.Show(equipDatas);
    }

    void UpdateSort() => content.SetText("Buttons/Sort/Text", sortStrs[(int)Gear.currType]);

    void UpdateBubble()
    {
        content.SetText("Top/CountBg/Count", $"{Gear.EquipCount}/{ParamDao.Instance.EquipMaxCount}装备");
        // Marking the current tab as chosen also clears its new pieces, so those that arrive for
        // the part on view count as seen.
        posItems.ForEach(tab => tab.SetChosen(tab.Part == currPart));
    }

    void UpdateButton()
    {
        diamond.SetAddByMall();
        UIUtils.SetGray(content.Find("Buttons/Gem"), !SystemDao.Instance.SystemIsOpen(EnumSystemId.EquipGemForm));
        UIUtils.SetGray(content.Find("Buttons/Strengthen"), !SystemDao.Instance.SystemIsOpen(EnumSystemId.EquipForge));
    }

    void RefreshEquipEditor()
    {
        UpdateBubble();
        RefreshEquip();
    }

    void RefreshEquipStrengthen(EnumPart part)
    {
        posItems.ForEach(tab => tab.RefreshStrengthen());
        // In sell mode the list is not filtered by part, so a change to any part may concern its
        // rows.
        if (isSelling || part == currPart) RefreshEquip();
    }

    void OnClickPart(EnumPart part)
    {
        currPart = part;
        RefreshEquip(fromTop: true);
    }

    void OnValueChangedQuality()
    {
        // Ticks are indexed from 0 and qualities from 1, so the first and third ticks give [1, 3].
        List<int> selectQuality = [.. tgQualitys.Index().Where(tick => tick.Item.IsOn).Select(tick => tick.Index + 1)];
        Gear.SetEquipSelect(selectQuality, equips.Entries);
        equips.Refresh();
    }

    void OnClickSureSell()
    {
        // The request must come before SetSell, which clears SelectData.
        Gear.ReqSellEquip(Gear.SelectData);
        SetSell(false);
    }

    void OnClickSort()
    {
        // With three captions, 0 goes to 1, 1 to 2, and 2 back to 0.
        Gear.currType = (EnumEquipSortType)(((int)Gear.currType + 1) % sortStrs.Length);
        UpdateSort();
        RefreshEquip(fromTop: true);
    }

    void OnClickGem()
    {
        if (!MayOpen(EnumSystemId.EquipGemForm)) return;

        // EquipGemForm reads its part from GemDao when it opens, so this must be set first.
        GemDao.Instance.currPart = currPart;
        UiManager.Instance.ShowForm(UIFormId.EquipGemForm);
    }

    static void OnClickStrengthen()
    {
        if (MayOpen(EnumSystemId.EquipStrengthen)) UiManager.Instance.ShowForm(UIFormId.EquipStrengthenForm);
    }

    static bool MayOpen(EnumSystemId feature)
    {
        if (!SystemDao.Instance.SystemIsOpen(feature, showTips: true)) return false;
        if (!Gear.HasEquipOfPart()) UiManager.Instance.ShowTips(GearLook.NothingWorn);
        return Gear.HasEquipOfPart();
    }
}
