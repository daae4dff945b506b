/*
 * Fills the festival layout from DailyBuffDao at each Show and sets its countdown to the
 * blessing's end.
 */
namespace Tavoro.Hotfix;

/// <summary>The band of a festival's blessing, with the time that it has left.</summary>
sealed class FestivalBuffFormRender(Node node) : ItemRender(node)
{
    readonly Countdown countdown = new(node.Find<Text>("CountDown"), CountdownFormat.Clock with { Frame = "剩余时间:{0}", Over = "祈愿节已结束" });

    static DailyBuffDao Blessing => DailyBuffDao.Instance;

    public void Show()
    {
        DailyBuffForm.ShowTodaysIcon(Node.Find("BuffIcon"));
        Node.SetText("BuffDes", Blessing.GetBuffString(Blessing.Buff, wrap: true));
        var isFestival = Blessing.DailyBuffType == DailyBuffInfo.Festival;
        // DailyBuffForm shows this band for any type but Weekday, so the type is checked again;
        // without a festival the countdown gets null instead of EndTime.
        countdown.Until(isFestival ? GMTimeUtils.DateTimeToMillis(Blessing.EndTime) : null);
    }
}
