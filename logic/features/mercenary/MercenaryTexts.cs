namespace Tavoro.Hotfix;

/// <summary>How all the forms about mercenaries write and show the same things.</summary>
static class MercenaryTexts
{
    public const string Unknown = "未知";

    /// <summary>Follows the name of a third reincarnation's skill at its highest grade.</summary>
    public const string TopGrade = "<color=#d46141>（满值）</color>";

    /// <summary>Colours a text as what belongs to the third reincarnation.</summary>
    public static string OfThirdTier(string text) => $"<color=#2483b3>{text}</color>";

    /// <summary>A grade as the player counts it, from 1.</summary>
    public static string Grade(int grade) => $"（{grade + 1}档）";

    /// <summary>The level of a piece of equipment; empty for a locked one.</summary>
    public static string GearLevel(int level) => level < 1 ? "" : $"lv.{level}";

    public static string Property(EnumPropertyType property, BigNum value, bool isUp = false) =>
        TempPropertyDao.Instance.GetProTips((int)property, value, isUp);

    /// <summary>The name, with the epithet that a third reincarnation's skill of the highest grade brings.</summary>
    public static string FullName(MercenaryItemData mercenary) =>
        mercenary.Info.Parent.Name + (ThreeSkill.Of(mercenary) is { IsTopGrade: true } skill ? skill.Info.Suffix : "");

    public static void ShowProfession(this Image icon, GMMercenaryInfo mercenary) =>
        UIUtils.ReplaceImageInAtlas(icon, ParamDao.Instance.GetMercenaryIcon(mercenary.ProfessionType));

    /// <summary>Writes the price of drawing a mercenary's skill anew on a button, beside the picture of its pieces.</summary>
    public static void ShowResetCost(this Node button, MercenaryItemData mercenary)
    {
        button.SetImage("Icon", ArticleDao.Instance.GetArticleInfo(mercenary.Info.Parent.MercenaryPiece)!.Icon);
        button.SetText("Num", $"{MercenaryThreeSkillDao.Instance.GetResetCost(mercenary)}");
    }
}
