namespace Tavoro.Hotfix;

/// <summary>The player's achievements.</summary>
public sealed partial class AchievementDao : SectionDao<AchievementDao, AchievementData>
{
    public override void RstData()
    {
        base.RstData();
        DropCachedEvents();
    }

    /// <summary>Takes the server's word on one task.</summary>
    public void RefreshTaskData(ItemTaskEventInfo data)
    {
    }
}

/// <summary>The section of the login snapshot that <see cref="AchievementDao"/> keeps.</summary>
public sealed class AchievementData;
