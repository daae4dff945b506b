namespace Tavoro.Hotfix;

/// <summary>Today's blessing: a weekday's, with the whole week when the form is given any data, or a festival's.</summary>
public sealed class DailyBuffForm : UIBaseForm
{
    const int HelpId = 19;

    readonly DailyBuffFormRender weekday;
    readonly FestivalBuffFormRender festival;

    public DailyBuffForm(Node node)
    {
        (weekday, festival) = (new(node.Find("ContentNode/DailyBuff")), new(node.Find("ContentNode/FestivalBuff")));
        _ = new Help(weekday.Node.Find("CommonBg/Bg/BtnHelp"), HelpId);
    }

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("ContentNode/DailyBuff/CommonBg/Bg/Close");
        CloseOnClick("ContentNode/FestivalBuff/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(Constant.Notification.EventId_DailyBuff, () => Show(isFull: userData != null));
        Show(isFull: userData != null);
    }

    /// <summary>Of a node's children, one for each day of the week, shows today's.</summary>
    internal static void ShowTodaysIcon(Node icons)
    {
        foreach (var (index, icon) in icons.Children.Index()) icon.Active = index == DailyBuffDao.Instance.TodayIndex;
    }

    void Show(bool isFull)
    {
        weekday.Node.Active = DailyBuffDao.Instance.DailyBuffType == DailyBuffInfo.Weekday;
        festival.Node.Active = !weekday.Node.Active;
        if (weekday.Node.Active) weekday.Show(isFull);
        else festival.Show();
        DailyBuffDao.Instance.SetCheckTime();
    }
}
