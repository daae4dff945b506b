/*
 * Update turns one record into a line of texts and an icon. The amount and the icon come from the
 * first reward if there is one, and otherwise stand for diamonds.
 */
namespace Tavoro.Hotfix;

/// <summary>A line of the slot machine's record: when, who, which grade and how much.</summary>
sealed class SlotsRecordItem(Node node) : ItemRender<RecordData>(node)
{
    const string NoPrize = "666";

    /// <summary>By the grade.</summary>
    static readonly string[] Grades =
        ["<color=#3F4C5C>没中奖</color>", "<color=#D65C22>一等奖</color>", "<color=#674DBB>二等奖</color>", "<color=#448847>三等奖</color>"];

    public override void Update()
    {
        var time = GMTimeUtils.GetDateTimeM(Data.mTimer);
        Node.SetText("Timer", $"{time.Year}/{time.Month:D2}/{time.Day:D2} {time.Hour:D2}:{time.Minute:D2}");
        Node.SetText("Name", RichText.Escape(Data.mName));
        // A grade outside 0 to 3 yields null, and the node keeps the text it has.
        if (Grades.ElementAtOrDefault(Data.mGrade) is { } grade) Node.SetText("Grade", grade);

        var prize = Data.mReward is [_, ..] ? Tool.GetRewards(Data.mReward).FirstOrDefault() : null;
        // Without a reward, 50 diamonds show as 50 and a count below 1 as NoPrize, both beside the
        // diamond icon.
        Node.SetText("Award", prize != null ? $"{prize.nums}" : Data.mDamionds >= 1 ? $"{Data.mDamionds}" : NoPrize);
        Node.SetImage("Icon", prize != null ? new UIGoodsData(prize).Icon : PriceIcons.Diamond);
    }
}
