/*
 * Runs every choice down one path: OnClickQuality picks a group and its first set, OnClickSet
 * stores that set in MuseumDao.CurSetId, and UpdateInfo redraws everything from there. The chosen
 * set lives in MuseumDao, where the list cells and the upgrade window read it too; only the group
 * is kept here. Taps on build send a request, and the hall is redrawn when
 * EventId_RefreshMuseumData reports a new record.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The hall of the museum: the sets of one group, and the chosen set with its pieces, its bonuses and its next step.</summary>
public sealed class MuseumForm : UIBaseForm
{
    readonly Node titles, stage, buttons;
    readonly ItemList<MuseumItemData> SetList;
    readonly ItemGroup<MuseumProItemData> pros;
    readonly List<MuseumEquipItem> equips;
    readonly UIHero hero;

    int currQuality = 1;

    public MuseumForm(Node root)
    {
        (titles, stage, buttons) = (root.Find("Main/TitleList"), root.Find("Main/HeroPos"), root.Find("Main/Pro/BtnList"));
        SetList = new(root.Find("Main/SetList/Scroll View"), cell => new MuseumSetItem(cell)) { callback = OnClickSet };
        pros = new(root.Find("Main/Pro/ProList/ProItem"), row => new MuseumProItem(row));
        // A slot's position among the children is the piece's place, from 0, in both GearIds and
        // the set's record.
        equips = [.. stage.Find("EquipBg").Children.Select((slot, index) => new MuseumEquipItem(slot, index))];
        hero = new(stage.Find("Hero"));
    }

    static MuseumDao Museum => MuseumDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        _ = new CurrencyCommon(Node.Find("Main/Pro/CurrencyCommon"), ArticleType.Gouyu);
        foreach (var (index, tab) in titles.Children.Index()) tab.OnClick("", () => OnClickQuality(index + 1));
        stage.OnClick("Huanhua", () => UiManager.Instance.ShowForm(UIFormId.EquipSetForm));
        buttons.OnClick("BuildBtn", OnClickBulid);
        buttons.OnClick("UpgradeSetBtn", () => UiManager.Instance.ShowForm(UIFormId.MuseumSetInfoForm));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_RefreshMuseumData, UpdateInfo);
        Events.On<NetIntValue>(EventId_BulidMuseumEquip, RefreshBuildEquip);
        // Draws at once from the record at hand; the answer to the query below redraws through
        // UpdateInfo.
        OnClickQuality(1);
        Museum.SendAllMuseumData();
    }

    static void OnClickBulid()
    {
        var set = Museum.CurSet;
        // Each built piece raises the price: with two standing it is Cost + 2 * UpNum.
        if (ArticleDao.Instance.ItemIsEnough(ArticleType.Gouyu, set.Info.BuildPrice(set.GetCount()))) Museum.BulidEquip(set.mId);
    }

    /// <summary>
    /// Only announces completion and redraws nothing. IsComplete is read from the stored record, so
    /// the tip needs that record to count the new piece already.
    /// </summary>
    static void RefreshBuildEquip(NetIntValue reply)
    {
        // The hall may show another set by now.
        if (reply.Error == 0 && Museum.CurSet.IsComplete && Museum.CurSet.Info.GearIds.Contains(reply.Value)) UiManager.Instance.ShowTips("装备已集齐");
    }

    void OnClickQuality(int quality)
    {
        // A group without sets leaves the tab, the group and the chosen set as they were.
        if (Museum.GetMuseumEquipQualityNum(quality) is not [var first, ..])
        {
            UiManager.Instance.ShowTips("敬请期待");
            return;
        }

        currQuality = quality;
        foreach (var (index, tab) in titles.Children.Index())
            tab.SetImage("", index + 1 == quality ? "Common_9Sprite/common_navigationbg_xz" : "Common_9Sprite/common_navigationbg_wxz");
        SetList.ScrollList.BackTop();
        OnClickSet(Museum.GetMuseumItemDataByID(first)!);
    }

    void OnClickSet(MuseumItemData set)
    {
        // Must come before UpdateInfo, which reads CurSet, and whose list cells mark the chosen
        // one by this id.
        Museum.CurSetId = set.mId;
        hero.SetData(new(set.Info.EquipModelId), isFront: true);
        UpdateInfo();
    }

    void UpdateInfo()
    {
        var set = Museum.CurSet;
        SetList.Show(Museum.GetMuseumEquipQualityNum(currQuality).Select(Museum.GetMuseumItemDataByID).OfType<MuseumItemData>());
        // Each slot compares the new record with its previous one, and plays its effect if its
        // piece has been built since.
        equips.ForEach(slot => slot.SetData(set));
        stage.SetImage("Set", set.Info.NamePath);
        stage.SetText("Set/Name", set.Info.Name);
        stage.SetText("Set/Count", $"（{set.GetCount()}/{MuseumRules.PieceCount}）");
        stage.SetText("Set/Level", $"Lv.{set.mLevel}");
        UpdatePro(set);
        ChangeBuildBtnTxt(set);
    }

    /// <summary>
    /// Only the first bonus of a tier carries the piece count. Two bonuses at 2 pieces get counts 2
    /// and 0, and with three pieces built both are active.
    /// </summary>
    void UpdatePro(MuseumItemData set) => pros.Show(
        from tier in set.GetMainPro().GroupBy(bonus => bonus.Pieces)
        from entry in tier.Index()
        select new MuseumProItemData(
            entry.Index == 0 ? tier.Key : 0, new(entry.Item.PropertyId, entry.Item.At(set.mLevel)), set.GetCount() >= tier.Key));

    /// <summary>
    /// Exactly one of the four nodes shows: the top level wins, then completeness, then whether the
    /// set can be built.
    /// </summary>
    void ChangeBuildBtnTxt(MuseumItemData set)
    {
        var isTop = set.mLevel >= MuseumRules.MaxSetLevel;
        buttons.SetActive("BuildBtn", !isTop && !set.IsComplete && set.Info.IsBuildable);
        buttons.SetActive("GetTxt", !isTop && !set.IsComplete && !set.Info.IsBuildable);
        buttons.SetActive("UpgradeSetBtn", !isTop && set.IsComplete);
        buttons.SetActive("Top", isTop);
        buttons.SetText("BuildBtn/Num", $"{set.Info.BuildPrice(set.GetCount())}");
        buttons.SetText("GetTxt/GetWay", set.Info.GetWay);
    }
}
