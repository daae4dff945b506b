namespace Tavoro.Hotfix;

public abstract partial class BaseDao<T>
{
    /// <summary>The power source that this store pushes under.</summary>
    protected HaveTempPropertySystemType index;

    /// <summary>Hands the store's whole set of properties to the power totals, under its own <see cref="index"/>.</summary>
    public void PushProperty(Dictionary<int, PropertyInfo> dic, bool isPushNow = false) => PushProperty(dic, index, isPushNow);

    /// <summary>Hands the whole set of properties of one source to the power totals. The map is copied, its entries are shared.</summary>
    public void PushProperty(Dictionary<int, PropertyInfo> dic, HaveTempPropertySystemType targetSystem, bool isPushNow = false)
    {
        if (targetSystem == HaveTempPropertySystemType.Null)
        {
            GMDebug.LogWarning("Index is null");
            return;
        }

        // The totals listen only once they exist: a set pushed before their first use would be lost.
        _ = TempPropertyDao.Instance;
        var notice = new TempPropertyNoticeData(targetSystem, new(dic));
        if (isPushNow) PushNow(Constant.Notification.EventId_TempProperty, Constant.Notification.UpdateTempProperty, notice);
        else Push(Constant.Notification.EventId_TempProperty, Constant.Notification.UpdateTempProperty, notice);
    }
}
