namespace Tavoro.Hotfix;

/// <summary>The tabs of the two exchanges are named after the festival that is running.</summary>
static class ExchangeTabs
{
    const int FirstActivity = 35, SecondActivity = 36, SpringFestival = 6, LanternFestival = 7;

    public static void Init()
    {
        TabNames.Instance.Set(EnumSystemId.FestivalExchangeForm1, () => NameOf(FirstActivity));
        TabNames.Instance.Set(EnumSystemId.FestivalExchangeForm2, () => NameOf(SecondActivity));
    }

    // A tab is used again for other features, so an unknown festival must not leave the former name standing.
    static string NameOf(int activityId) => FestivalExchangeDao.Instance.GetFestivalExchangeData(activityId)?.mFestivalType switch
    {
        SpringFestival => "春节兑换",
        LanternFestival => "元宵兑换",
        _ => "节日兑换",
    };
}
