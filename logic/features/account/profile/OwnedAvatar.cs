namespace Tavoro.Hotfix;

/// <summary>A frame or a badge of the player, with what its row of the table says.</summary>
/// <param name="Term">"-1" for one that is kept for good; any other lasts seven days from <paramref name="GrantedAt"/>.</param>
sealed record OwnedAvatar(int Id, string Name, string Picture, string Term, long GrantedAt, bool IsWorn, bool IsLocked)
{
    const string ForGood = "-1";
    const int LimitedDays = 7;

    public static OwnedAvatar Of(AllFrameData frame)
    {
        var row = HotfixGameEntry.DataTable.Row<GMFrameInfo>(frame.mFrameId);
        return new(row.Id, row.Name, row.Resource, row.Time, frame.mFrameTime, frame.mFrameStatus == 1, frame.mFrameLock == 1);
    }

    public static OwnedAvatar Of(AllBadgeData badge)
    {
        var row = HotfixGameEntry.DataTable.Row<GMBadgeInfo>(badge.mBadgeId);
        return new(row.Id, row.Name, row.Resource, row.Time, badge.mBadgeTime, badge.mBadgeStatus == 1, badge.mBadgeLock == 1);
    }

    /// <summary>How long it still lasts at a moment; the minute that is running does not count.</summary>
    public string TimeLeft(long now)
    {
        if (Term == ForGood) return "永久";

        var minutesGone = Math.Max(now - GrantedAt, 0) / TimeSpan.MillisecondsPerMinute + 1;
        var left = TimeSpan.FromMinutes(Math.Max(LimitedDays * TimeSpan.MinutesPerDay - minutesGone, 0));
        return $"{left.Days}天：{left.Hours:D2}时：{left.Minutes:D2}分";
    }
}
