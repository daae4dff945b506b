namespace Tavoro.Hotfix;

/// <summary>The band of a festival's blessing, with the time that it has left.</summary>
sealed class FestivalBuffFormRender(Node node) : ItemRender(node)
{
    static DailyBuffDao Blessing => DailyBuffDao.Instance;

    public void Show()
    {
        DailyBuffForm.ShowTodaysIcon(Node.Find("BuffIcon"));
        Node.SetText("BuffDes", Blessing.GetBuffString(Blessing.Buff, wrap: true));
        CountDown();
    }

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds) => CountDown();

    void CountDown()
    {
        var left = Blessing.EndTime - GMTimeUtils.CurrentNetTime;
        var isOn = Blessing.DailyBuffType == DailyBuffInfo.Festival && left > TimeSpan.Zero;
        Node.SetText("CountDown", isOn ? $"剩余时间:{Tool.FormatTime((int)left.TotalSeconds)}" : "祈愿节已结束");
    }
}
