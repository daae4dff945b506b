namespace Tavoro.Hotfix;

/// <summary>The tabs of the two exchanges are named after the festival that is running.</summary>
static class ExchangeTabs
{
    public static void Init()
    {
        TabNames.Instance.Set(EnumSystemId.FestivalExchangeForm1, () => NameOf(FestivalExchangeDao.Spring));
        TabNames.Instance.Set(EnumSystemId.FestivalExchangeForm2, () => NameOf(FestivalExchangeDao.Lantern));
    }

    // A tab is used again for other features, so an unknown festival must not leave the former name standing.
    static string NameOf(int activityId) => FestivalExchangeDao.Instance.GetFestivalExchangeData(activityId)?.mFestivalType switch
    {
        FestivalType.Spring => "春节兑换",
        FestivalType.Lantern => "元宵兑换",
        _ => "节日兑换",
    };
}
