/*
 * Shows the part chosen in StrengthenDao and asks for one level or a run of them. A tap on a row
 * sets the DAO's currPart, and Redraw reads the figures from there again, so no copy of the part's
 * level is kept here. Buttons go through Strengthen to ReqStrengthen; the level changes only when
 * the server has answered, which arrives as EventId_RefreshEquipStrengthen and ends in Celebrate.
 * AddEvent and RemoveEvent mark the time in which the DAO puts off recalculating the power.
 */
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.StrengthenPrices;

namespace Tavoro.Hotfix;

/// <summary>The page on which a part is strengthened: its gear now and a level higher, and the buttons that buy levels.</summary>
sealed class ChildStrengthenForm(Node node) : ChildForm(node, EnumSystemId.EquipStrengthen)
{
    readonly ItemGroup<string> now = TextLine.Group(node.Find("Property/Now/Text")), next = TextLine.Group(node.Find("Property/Next/Text"));

    List<EquipStrengthenPartItem> parts = [];

    static StrengthenDao Forge => StrengthenDao.Instance;

    static GMEquipData.EquipData? Worn => EquipDao.Instance.GetEquipByPart(Forge.currPart);

    public override void OpenForm()
    {
        base.OpenForm();
        Select(EquipDao.Instance.WornOrFirst(Forge.currPart));
    }

    protected override void Init()
    {
        parts = Node.Find("PartList").PartItems(row => new EquipStrengthenPartItem(row), Select);
        _ = new CurrencyCommon(
            Node.Find("Currency"), ArticleType.StrengthenStone, () => UiManager.Instance.ShowForm(UIFormId.EquipStrengthenAdForm));
        Node.OnClick("Buttons/One", () => Strengthen(1));
        // The number of levels does not depend on the discount, so the stones are dropped here. At
        // level 95 it is at most 5: the steps from 95 to 99 count, and the one from 100 is an
        // advance.
        Node.OnClick("Buttons/Ten", () => Strengthen(Forge.GetStrengthen10(out _, discount: false)));
        Node.OnClick("Advance/Enter", () => Strengthen(1));
    }

    protected override void AddEvent()
    {
        // While this is true StrengthenDao only notes that the properties are stale. RemoveEvent
        // must clear it, since that is what runs the postponed EquipDao.UpdatePro.
        Forge.IsPageOpen = true;
        Events.On<EnumPart>(EventId_RefreshEquipStrengthen, Celebrate);
        Events.On(EventId_Article, ArticleEditor, ShowButtons);
    }

    protected override void RemoveEvent()
    {
        Forge.IsPageOpen = false;
        CanSend();
    }

    static bool IsCanStrenthen(bool isShowTips)
    {
        if (Forge.Level < ParamDao.Instance.EquipStrengthenMaxLevel) return true;

        if (isShowTips) UiManager.Instance.ShowTips("已达最大等级");
        return false;
    }

    /// <summary>
    /// The basic property comes first and then the affixes, each scaled by the level passed in, so
    /// one piece yields both the current and the next column.
    /// </summary>
    static IEnumerable<string> LinesOf(GMEquipData.EquipData piece, int level, bool isUp) => piece.mSkills
        .Select(skill => (Id: skill.mProId, skill.Value))
        .Prepend((Id: piece.BasicsProId, Value: piece.BasicsProValue))
        .Select(line => TempPropertyDao.Instance.GetProTips(line.Id, EquipDao.GetStrengthenProValue(level, line.Value), isUp));

    /// <summary>
    /// A bare part is refused and currPart stays as it was. The redraw is needed even then, because
    /// it sets the toggles of the rows back to currPart.
    /// </summary>
    void Select(EnumPart part)
    {
        if (EquipDao.Instance.GetEquipByPart(part) is null) UiManager.Instance.ShowTips(GearLook.NothingWorn);
        else Forge.currPart = part;
        Redraw();
    }

    void Strengthen(int levels)
    {
        // GetStrengthen10 gives 0 at an advance and at the highest level, and no request may go
        // out for that. IsCanSend is asked last, so a tap refused for another reason does not
        // reach it.
        if (IsCanStrenthen(isShowTips: true) && levels > 0 && IsCanSend()) Forge.ReqStrengthen(levels);
    }

    void Celebrate(EnumPart part)
    {
        Redraw();
        CanSend();
        // The answer may belong to a part that was left in the meantime; the effect plays only if
        // its part is still the one on show.
        if (part == Forge.currPart && Worn is { } piece)
            FxDao.Instance.PlayUpgrade(Node.Find("Equip/Border/Icon"), piece.mQuality, swelling: Node.Find("Equip/Border"));
    }

    void Redraw()
    {
        parts.ForEach(row => row.Update());
        if (Worn is not { } piece) return;

        var canRise = IsCanStrenthen(isShowTips: false);
        Node.Find("Equip").ShowGear(piece, "Border", "Border/Icon");
        now.Show(LinesOf(piece, Forge.Level, isUp: false));
        next.Show(canRise ? LinesOf(piece, Forge.Level + 1, isUp: true) : []);
        Node.SetActive("Property/Arrow", canRise);

        // A level at an advance fills the bar instead of emptying it, because that step is still
        // to be bought: 250 shows 50/100, 200 shows 100/100, and 0 shows 0/100, as IsAdvance
        // leaves it out.
        var progress = IsAdvance(Forge.Level) ? LevelsPerAdvance : Forge.Level % LevelsPerAdvance;
        Node.SetText("Level/LevelText", canRise ? "当前等级" : "已达最高等级");
        Node.SetText("Level/Slider/Text", $"{progress}/{LevelsPerAdvance}");
        Node.Find<Slider>("Level/Slider").Value = (float)progress / LevelsPerAdvance;
        ShowButtons();
    }

    void ShowButtons()
    {
        var (canRise, isAdvance) = (IsCanStrenthen(isShowTips: false), IsAdvance(Forge.Level));
        Node.SetActive("Buttons", canRise && !isAdvance);
        Node.SetActive("Advance", canRise && isAdvance);
        Node.SetActive("Top", !canRise);

        var costs = Forge.GetStrengthenCost(Forge.Level, discount: true);
        Node.SetText("Buttons/One/Num", $"{costs[0].Value}");
        Node.SetText("Buttons/Ten/Text", $"强化{Forge.GetStrengthen10(out var stones, discount: true)}次");
        Node.SetText("Buttons/Ten/Num", $"{stones}");
        // The stones come first, and advanced stones follow only at an advance. At level 200
        // without a discount, Cost1 gets 401 and Cost2 gets 4. At other levels Cost2 is not
        // written, but then the Advance group is switched off.
        foreach (var (index, cost) in costs.Index()) ShowCost(Node.Find($"Advance/Cost{index + 1}"), cost);
    }

    static void ShowCost(Node cell, KeyValuePair<int, int> cost)
    {
        var article = HotfixGameEntry.DataTable.Row<GMArticleInfo>(cost.Key);
        cell.SetImage("Icon", article.Icon);
        cell.SetText("Name", article.Name);
        cell.SetText("Num", $"{cost.Value}");
    }
}
