/*
 * Compares the growing bonuses of MuseumDao.CurSet at two neighbouring levels and sends the
 * request to raise it. Set and IsTop are looked up anew at each use, so they follow the stored
 * record. The answer to the request only brings tips and effects through RefreshQuality; texts,
 * price and button change in UpdateInfo, when EventId_RefreshMuseumData arrives.
 */
namespace Tavoro.Hotfix;

/// <summary>Raises the set that the hall shows: its growing bonuses now and a level higher, and the price.</summary>
public sealed class MuseumSetInfoForm(Node root) : UIBaseForm
{
    const string Cards = "Bg/InfoBg/AttributesBottomBg/AttributesBottomTitle";
    const int SetIncomplete = -1;

    readonly Node pieces = root.Find("Bg/InfoBg/SetListBg"), cards = root.Find(Cards);
    readonly ItemGroup<string> CurPro = TextLine.Group(root.Find($"{Cards}/CurBg/CurTxt"));
    readonly ItemGroup<string> NextPro = TextLine.Group(root.Find($"{Cards}/NextBg/NextTxt"));
    readonly Button UpSetBtn = root.Find<Button>("Bg/InfoBg/SetUpgrade");

    static MuseumItemData Set => MuseumDao.Instance.CurSet;

    static bool IsTop => Set.mLevel >= MuseumRules.MaxSetLevel;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
        UpSetBtn.Node.OnClick("", UpSet);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(Constant.Notification.EventId_RefreshMuseumData, UpdateInfo);
        Events.On<NetIntValue>(Constant.Notification.EventId_RefreshMuseumQualityData, RefreshQuality);
        UpdateInfo();
    }

    static void UpSet()
    {
        // While a request is unanswered, a tap ends here before the jade is checked.
        if (MuseumDao.Instance.IsUp && ArticleDao.Instance.ItemIsEnough(ArticleType.Gouyu, Set.Info.UpgradePrice(Set.mLevel)))
            MuseumDao.Instance.UpgradeSet(Set.mId);
    }

    /// <summary>
    /// A bonus with a single value is left out, since At returns the same number for it at every
    /// level.
    /// </summary>
    static IEnumerable<string> LinesAt(int level) => Set.GetMainPro()
        .Where(bonus => bonus.Values.Length > 1)
        .Select(bonus => TempPropertyDao.Instance.GetProTips(bonus.PropertyId, bonus.At(level), isUp: false));

    void UpdateInfo()
    {
        foreach (var (index, frame) in pieces.Children.Index())
        {
            frame.SetQualityBorder("", Set.Info.Quality);
            frame.SetImage("Image", EquipDao.Instance.GetEquipInfo(Set.Info.GearIds[index])?.Icon ?? "");
            frame.Find("Image").Grey = !Set.IsBuilt(index);
        }

        // At level 9 this gives 10, and at 10 it stays 10, so both columns then read alike.
        var next = Math.Min(MuseumRules.MaxSetLevel, Set.mLevel + 1);
        cards.SetText("CurTitleBg/CurLevel", $"lv.{Set.mLevel}");
        cards.SetText("NextTitleBg/NextLevel", $"lv.{next}");
        CurPro.Show(LinesAt(Set.mLevel));
        NextPro.Show(LinesAt(next));

        UpSetBtn.Node.SetText("Num", $"{Set.Info.UpgradePrice(Set.mLevel)}");
        // An incomplete set keeps its button visible but disabled; at the top level it vanishes.
        UpSetBtn.SetDisable(IsTop || !Set.IsComplete);
        UpSetBtn.Node.Active = !IsTop;
    }

    void RefreshQuality(NetIntValue reply)
    {
        if (reply.Error == SetIncomplete) UiManager.Instance.ShowTips("套装还没存齐");
        // Errors other than SetIncomplete end here without a tip.
        if (reply.Error != 0) return;

        foreach (var frame in pieces.Children)
            FxDao.Instance.PlayUpgrade(frame.Find("Image"), Set.Info.Quality);
        if (IsTop) UiManager.Instance.ShowTips("已经升到最高级了");
    }
}
