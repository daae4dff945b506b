namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Takes what the absence has earned, doubled by an advert, before anything else.</summary>
sealed class OfflineHabit() : Habit(EnumSystemId.Offline, Often)
{
    bool hasTaken;

    public override void Wake()
    {
        base.Wake();
        hasTaken = false;
    }

    protected override void Act()
    {
        if (hasTaken) return;

        hasTaken = true;
        OfflineDao.Instance.ToCaleOfflineProfit();
        Do(() => OfflineDao.Instance.RequestSendOfflineProfit(watchTv: true));
    }
}
