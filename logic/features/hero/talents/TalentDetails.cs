/*
 * Fills the card of one talent from its table row and its level, with levels not yet confirmed
 * counted in. Show takes the right column from Outlook, whose empty heading also moves the left
 * column to the middle. The card keeps no talent and hears no events, so its owner must call Show
 * after a change.
 */
namespace Tavoro.Hotfix;

/// <summary>The chosen talent: what it gives, what its next level would give or what it waits for, and the button that adds one.</summary>
sealed class TalentDetails
{
    /// <summary>From the left column to the middle of the card, where it stands when there is no right one.</summary>
    const float ToMiddle = 242;

    readonly Node root;
    readonly Button add;
    readonly ItemGroup<string> now, next;

    public TalentDetails(Node node, Action onAdd)
    {
        (root, add) = (node, node.OnClick("Add", onAdd));
        (now, next) = (TextLine.Group(node.Find("NowProRoot/Pro")), TextLine.Group(node.Find("NextProRoot/ProRoot/Pro")));
    }

    static TalentDao Talents => TalentDao.Instance;

    public void Show(TalentData.TalentItemData talent)
    {
        var (row, level) = (talent.Info, talent.SumLevel);
        root.SetText("NameBg/Name", row.Name);
        root.SetText("Des", row.Desc);
        root.SetImage("Icon", row.Icon);
        root.SetText("Tips", $"{Talents.GetLeftPoint(excludeUpgrade: false)}/{Talents.MaxPoint} 可用天赋点");

        root.SetText("NowTitle", level > 0 ? "现在" : "学会以后");
        // Level 0 is raised to 1, so an unlearned talent shows what its first level would give.
        // Values of zero get no line.
        var values = talent.ValuesAt(Math.Max(level, 1)).Where(entry => entry.Value != BigNum.zero);
        now.Show(values.Select(entry => Describe(entry, isUp: false)));
        var (heading, lines) = Outlook(talent);
        root.SetText("NextProRoot/Tips", heading);
        next.Show(lines);
        root.Find("NowTitle").Nudge = root.Find("NowProRoot").Nudge = new(heading == "" ? ToMiddle : 0, 0);

        add.SetDisable(!Talents.CanAdd(talent));
        root.SetText("Add/Num", level < row.Maxlevel ? $"{talent.NextPrice}天赋点" : "点数已升满");
    }

    /// <summary>
    /// The right column by case: at level 2 of 5, the whole values of level 3; at the highest
    /// level, or at 0 once the page has its points, nothing; at 0 before that, the points the page
    /// needs.
    /// </summary>
    static (string Heading, IEnumerable<string> Lines) Outlook(TalentData.TalentItemData talent)
    {
        var (row, level) = (talent.Info, talent.SumLevel);
        if (level > 0 && level < row.Maxlevel) return ("下次解锁", talent.ValuesAt(level + 1).Select(entry => Describe(entry, isUp: true)));
        if (level > 0 || Talents.GetSumTalentPointByGroup(row.Group, excludeUpgrade: false) >= row.Point) return ("", []);
        return ("解锁条件", [$"{ParamDao.Instance.TalentPageStrs[row.Group - 1]}级 {row.Point}"]);
    }

    static string Describe((int PropertyId, BigNum Value) entry, bool isUp) =>
        TempPropertyDao.Instance.GetProTips(entry.PropertyId, entry.Value, isUp);
}
