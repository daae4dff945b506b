namespace Tavoro.Hotfix;

/// <summary>The window of a weekday's blessing.</summary>
sealed class DailyBuffFormRender(Node node) : ItemRender(node)
{
    const float CompactHeight = 980, FullHeight = 1470;

    static readonly Color TodayColor = Color.Rgb(0xB15518).Pastel;
    static readonly Color BuffColor = Color.Rgb(0x505A6E).Pastel, DayColor = Color.Rgb(0x484F5C).Pastel;

    readonly Node window = node.Find("CommonBg/Bg"), today = node.Find("CommonBg/Bg/BgLight");

    static DailyBuffDao Blessing => DailyBuffDao.Instance;

    /// <summary>Shows today's blessing under its title, or with <paramref name="isFull"/> above the table of the week.</summary>
    public void Show(bool isFull)
    {
        DailyBuffForm.ShowTodaysIcon(today.Find("BuffIcon"));
        today.SetText("DesBg/ActiveBuffDes", $"◆ {Blessing.GetBuffString(Blessing.Buff, wrap: true).Replace("\n", "\n◆ ")}");
        today.SetText("BuffTitleNode/BuffTitle", Blessing.Title);
        today.SetText("DesBg/DayOfWeekNode/DayOfWeekText", Blessing.GetDayOfWeekText(GMTimeUtils.CurrentNetTime.DayOfWeek));
        today.SetActive("BuffTitleNode", !isFull);
        today.SetActive("DesBg/DayOfWeekNode", !isFull);

        window.Height = isFull ? FullHeight : CompactHeight;
        foreach (var (index, (row, buff)) in window.Find("BuffListRoot").Children.Zip(Blessing.FullList).Index())
        {
            var (isToday, text) = (index == Blessing.TodayIndex, row.Find<Text>("BuffDes"));
            text.Value = Blessing.GetBuffString(buff, wrap: false);
            text.Color = isToday ? TodayColor : BuffColor;
            row.SetActive("Today", isToday);
            row.Find<Text>("BuffTime").Color = isToday ? TodayColor : DayColor;
        }
    }
}
