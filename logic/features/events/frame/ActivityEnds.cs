namespace Tavoro.Hotfix;

/// <summary>Lets a form that is no page of a hub go with its activity.</summary>
static class ActivityEnds
{
    /// <summary>Hears the server's word that an activity no longer runs.</summary>
    public static void OnActivityEnded(this Subscriptions events, int activityId, Action ended) =>
        events.On<int>(ActivityEventType.RefreshActivityStatus, changedId =>
        {
            if (changedId == activityId && !ActivityDao.Instance.IsOpen(activityId)) ended();
        });
}
