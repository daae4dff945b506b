namespace Tavoro.Hotfix;

/// <summary>The field bosses.</summary>
public sealed class FieldBossDao : SectionDao<FieldBossDao, FieldBossData>
{
    public FieldBossData mFieldBossData => Record;

    /// <summary>Whose boss is fought: 2 for that of another player.</summary>
    public int FieldBossType { get; set; }

    /// <summary>Asks for another player's boss; none can be called yet.</summary>
    public void GetOtherBossData(long bossId)
    {
    }

    /// <summary>Reports damage, or with 0 joins a fight; none can be called yet.</summary>
    public void HurtBoss(long bossId, double damage, int type)
    {
    }
}

/// <summary>The section of the login snapshot that <see cref="FieldBossDao"/> keeps.</summary>
public sealed class FieldBossData
{
    /// <summary>How often the player may still help others today.</summary>
    public int mHelpNum;
}
