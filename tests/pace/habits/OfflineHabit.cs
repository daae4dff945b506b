namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Takes what the absence has earned, doubled by an advert.</summary>
sealed class OfflineHabit() : Habit(EnumSystemId.Offline, Daily)
{
    protected override void Act()
    {
        OfflineDao.Instance.ToCaleOfflineProfit();
        Do(() => OfflineDao.Instance.RequestSendOfflineProfit(watchTv: true));
    }
}
