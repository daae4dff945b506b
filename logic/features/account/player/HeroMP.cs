using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>What pays for the hero's skills while one record lasts. It comes back by itself up to a cap, and the server is told of it.</summary>
sealed class HeroMP
{
    const int RecoveryTicksPerSave = 16;

    /// <summary>Whether there is a record. Without one this is nobody's, and must not replace what the server holds.</summary>
    readonly bool isOwned;

    /// <summary>The game time of the last tick that found the MP below its cap.</summary>
    double? lastRecoveryTime;

    int unsavedTicks;

    public HeroMP() { }

    /// <param name="user">The record, with the MP to begin with.</param>
    /// <param name="before">The MP of the record before, whose recovery goes on through a relive.</param>
    public HeroMP(GMUserData user, HeroMP before)
    {
        isOwned = true;
        Held = user.mMP;
        lastRecoveryTime = before.lastRecoveryTime;
        RefreshLimits();
    }

    /// <summary>The MP held. Setting it neither saves nor announces it.</summary>
    public float Held { get; set; }

    public float Cap { get; private set; }

    /// <summary>The MP that comes back each second.</summary>
    public float Recovery { get; private set; }

    /// <summary>Adds MP up to the cap, and saves and announces it.</summary>
    public void Add(float amount)
    {
        Held += amount;
        Save();
        Announce();
    }

    /// <summary>Pays for a skill, less the player's discount and refund.</summary>
    public void Spend(float amount)
    {
        var paid = amount - amount * Total(EnumPropertyType.MPDiscount);
        Held -= paid;
        Add(paid * Total(EnumPropertyType.MPRefund));
        Save();
        Announce();
    }

    /// <summary>Fills the MP to its cap.</summary>
    public void Fill()
    {
        var wasFull = Held >= Cap;
        Held = Cap;
        if (wasFull) return;

        Save();
        Announce();
    }

    /// <summary>Cuts the MP to its cap and tells the server.</summary>
    public void Save()
    {
        Held = Math.Min(Held, Cap);
        if (isOwned) HotfixCommandHandler.Instance.AddCommand(Command_UpdateMP, new UserSendData { mValue = Held });
    }

    /// <summary>Tells the server what has come back since it was last told.</summary>
    public void SaveRecovery()
    {
        if (unsavedTicks > 0) Save();
    }

    /// <summary>Gives back what is due. Called once a second.</summary>
    public void Recover()
    {
        var wasBelowCap = Held < Cap;
        if (wasBelowCap)
        {
            // The time spent at the cap counts too: the first tick after a cast makes up for it.
            Held += (float)(Time.Now - (lastRecoveryTime ?? Time.Now)) * Recovery;
            lastRecoveryTime = Time.Now;
        }

        if (Held > Cap) Save();
        else if (wasBelowCap) CountTick();
    }

    /// <summary>Reads cap and recovery off the player's power.</summary>
    public void RefreshLimits()
    {
        Cap = ParamDao.Instance.HeroBaseMaxMP + Total(EnumPropertyType.MaxMP);
        var perMinute = ParamDao.Instance.HeroBaseMPPerMinute + Total(EnumPropertyType.MPRecovery);
        var isInLeague = CrossServerLeagueDao.Instance.Status == EnumCrossServerLeagueStatus.Join;
        if (isInLeague) perMinute += Total(EnumPropertyType.CrossServerLeagueMPRecover);
        Recovery = perMinute / TimeSpan.SecondsPerMinute;
    }

    public void Announce() => GMNotification.Push(this, EventId_RefreshMP);

    static float Total(EnumPropertyType property) => (float)TempPropertyDao.Instance.GetTempPropertyValueByID(property);

    void CountTick()
    {
        Announce();
        unsavedTicks = (unsavedTicks + 1) % RecoveryTicksPerSave;
        if (unsavedTicks == 0) Save();
    }
}
