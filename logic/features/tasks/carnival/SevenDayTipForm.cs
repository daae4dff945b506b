/*
 * Presents one museum set, with its bonus and its pieces, and lets the player decline the tip for
 * the rest of the day. OnOpen picks the set from the carnival's data and hands its id to
 * ShowProperty and ShowPieces, which look it up separately, so one can fail while the other still
 * draws. The player's choice goes to SevenDayReminder, which the store asks before it queues this
 * form.
 */
namespace Tavoro.Hotfix;

/// <summary>Comes up after a login while the carnival runs, and presents the museum's set that its boxes hold.</summary>
public sealed class SevenDayTipForm(Node root) : UIBaseForm
{
    const string Card = "Content/TitleNode/Image_Content/Image_Bg", PropertyColor = "56EE59";
    const int PieceEffect = 206;
    const float PieceEffectScale = 0.8f;

    readonly UIGoodsItem[] mTopList = IconsOf(root.Find($"{Card}/UIGoodsNode/TopNode"));
    readonly UIGoodsItem[] mBottomList = IconsOf(root.Find($"{Card}/UIGoodsNode/BottomNode"));

    /// <summary>Whether it is to come again today.</summary>
    bool mIsTip;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.OnClick("Content/GoBtn", OnGo);
        Node.OnClick("Content/TipBtn", () => ChangStatus(!mIsTip));
        CloseOnClick("CloseBtn");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // Every opening starts from the wish to be reminded and stores it, so declining takes a
        // new tap each time.
        ChangStatus(isTip: true);

        // Find gives 0 when no id is above 0, and that 0 goes into both lookups.
        var setId = SevenDayTargetDao.Instance.SevenDayAllData.mMuseumListId.Find(id => id > 0);
        GMDebug.Log($"接收到博物馆套装：{setId}");
        ShowProperty(setId);
        ShowPieces(setId);
    }

    static UIGoodsItem[] IconsOf(Node row) => [.. row.Children.Select(cell => new UIGoodsItem(cell))];

    /// <summary>
    /// The mark means that the player declines, hence the negation. The choice is stored at the
    /// tap, so it holds however the form is closed: one tap silences the tip for today, a second
    /// brings it back.
    /// </summary>
    void ChangStatus(bool isTip)
    {
        mIsTip = isTip;
        SevenDayReminder.Note(isTip);
        Node.SetActive("Content/TipBtn/Select", !isTip);
    }

    void ShowProperty(int setId)
    {
        // The last property of the set is the one shown. A missing set and an empty list both fail
        // the pattern, and the text then stays as it was.
        if (MuseumDao.Instance.GetMuseumItemDataByID(setId)?.GetMainPro() is not [.., var bonus])
        {
            GMDebug.LogError("获取到的套装属性为空");
            return;
        }

        var line = TempPropertyDao.Instance.GetProTips(bonus.PropertyId, (BigNum)bonus.At(0), PropertyColor, PropertyColor);
        Node.SetText($"{Card}/DescNode/Text_Attribute", $"套装属性：{line}");
    }

    void ShowPieces(int setId)
    {
        var set = MuseumDao.Instance.GetGMMuseumByID(setId);
        if (set is null) GMDebug.LogError("获取到的套装信息为空");

        var pieces = set?.EquipsId.Split('|') ?? [];
        // The icons are reused, so all are hidden first; those without a piece stay hidden.
        foreach (var icon in mTopList.Concat(mBottomList)) icon.Hide();
        // Places are given out before the ids are checked, so a piece that is unreadable or
        // unknown leaves a gap. If the second of three fails, the middle of the lower row stays
        // empty and the third keeps its place.
        foreach (var (piece, icon) in pieces.Zip(PlacesFor(pieces.Length)))
        {
            if (!int.TryParse(piece, out var id) || ArticleDao.Instance.GetArticleInfo(id) is null) continue;

            icon.SetData(new(id, gid: 0, num: 1));
            icon.SetExternalRect(PieceEffect, PieceEffectScale);
        }
    }

    // Three pieces fill the lower row, and four stand two and two.
    IEnumerable<UIGoodsItem> PlacesFor(int pieces) => pieces switch
    {
        3 => mBottomList,
        4 => mTopList.Concat(mBottomList.Skip(1)),
        _ => mTopList.Concat(mBottomList),
    };

    void OnGo()
    {
        UiManager.Instance.ShowForm(UIFormId.SevenDayForm);
        UiManager.Instance.PassAutoFormOn(UIFormId.SevenDayForm);
        CloseBehind(UIFormId.SevenDayForm);
    }
}
