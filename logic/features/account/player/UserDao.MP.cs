using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

public sealed partial class UserDao
{
    const float RecoveryTickSeconds = 1;
    const int RecoveryTicksPerSave = 16;

    /// <summary>The game time of the last tick that found the MP below its cap.</summary>
    double? lastRecoveryTime;

    int mpCount;

    /// <summary>What pays for the hero's skills. Setting it neither saves nor announces it.</summary>
    public float MP
    {
        get => UserData.mMP;
        set => UserData.mMP = value;
    }

    public float MaxMP { get; private set; }

    /// <summary>The MP that comes back each second.</summary>
    public float RecoveryMP { get; private set; }

    /// <summary>Whether the MP held pays for <paramref name="num"/> before any discount.</summary>
    public bool IsMoreMP(float num) => MP >= num;

    /// <summary>Adds MP up to the cap, and saves and announces it.</summary>
    public void AddMP(float num)
    {
        MP += num;
        SaveMP();
        Push(EventId_RefreshMP);
    }

    /// <summary>Pays for a skill, less the player's discount and refund. Ask <see cref="IsMoreMP"/> first.</summary>
    public void CostMP(float num)
    {
        var paid = num - num * (float)Total(EnumPropertyType.MPDiscount);
        MP -= paid;
        AddMP(paid * (float)Total(EnumPropertyType.MPRefund));
        SaveMP();
        Push(EventId_RefreshMP);
    }

    /// <summary>Fills the MP to its cap.</summary>
    public void AddMaxMp()
    {
        var wasFull = MP >= MaxMP;
        MP = MaxMP;
        if (wasFull) return;

        SaveMP();
        Push(EventId_RefreshMP);
    }

    /// <summary>Cuts the MP to its cap and tells the server.</summary>
    public void SaveMP()
    {
        MP = Math.Min(MP, MaxMP);
        Send(Command_UpdateMP, new UserSendData { mValue = MP });
    }

    void ListenForMP()
    {
        On(Command_UpdateMP, () => Push(EventId_RefreshMP));
        Events.On(TempPropertyItemUpdate, $"{(int)EnumPropertyType.MaxMP}", OnPropertyChangeHandle);
        Events.On(TempPropertyItemUpdate, $"{(int)EnumPropertyType.MPRecovery}", OnPropertyChangeHandle);
        Events.On(TempPropertyItemUpdate, $"{(int)EnumPropertyType.CrossServerLeagueMPRecover}", OnPropertyChangeHandle);
        Events.On(EventId_CrossServerLeague, OnPropertyChangeHandle);
    }

    void OnPropertyChangeHandle()
    {
        ReadMPLimits();
        Push(EventId_RefreshMP);
    }

    void MPCoroutine()
    {
        ReadMPLimits();
        mpCount = 0;
        Timers.Every(recordScope, RecoveryTickSeconds, RecoverMP);
    }

    void ReadMPLimits()
    {
        MaxMP = ParamDao.Instance.HeroBaseMaxMP + (float)Total(EnumPropertyType.MaxMP);
        var perMinute = ParamDao.Instance.HeroBaseMPPerMinute + (float)Total(EnumPropertyType.MPRecovery);
        var isInLeague = CrossServerLeagueDao.Instance.Status == EnumCrossServerLeagueStatus.Join;
        if (isInLeague) perMinute += (float)Total(EnumPropertyType.CrossServerLeagueMPRecover);
        RecoveryMP = perMinute / TimeSpan.SecondsPerMinute;
    }

    void RecoverMP()
    {
        var wasBelowCap = MP < MaxMP;
        if (wasBelowCap)
        {
            // The time spent at the cap counts too: the first tick after a cast makes up for it.
            MP += (float)(Time.Now - (lastRecoveryTime ?? Time.Now)) * RecoveryMP;
            lastRecoveryTime = Time.Now;
        }

        if (MP > MaxMP) SaveMP();
        else if (wasBelowCap) CountRecoveryTick();
    }

    void CountRecoveryTick()
    {
        Push(EventId_RefreshMP);
        mpCount = (mpCount + 1) % RecoveryTicksPerSave;
        if (mpCount == 0) SaveMP();
    }
}
