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

/// <summary>The row of a frame or a badge, with its buttons to wear and to lock it.</summary>
sealed class AvatarInfoItem : ItemRender<OwnedAvatar>
{
    public AvatarInfoItem(Node node, Action<int> wear, Action<int> toggleLock) : base(node)
    {
        node.OnClick("Wear", () => wear(Data.Id));
        node.OnClick("Lock", () => toggleLock(Data.Id));
    }

    public override void Update()
    {
        Node.SetText("Info/Name", Data.Name);
        Node.SetText("Info/Time", Data.TimeLeft(GMTimeUtils.CurrentTimeMillis()));
        Node.SetText("Wear/Text", Data.IsWorn ? "已佩戴" : "未佩戴");
        Node.SetActive("Wear/Mark", Data.IsWorn);
        Node.Find<Image>("IconImg").Load(Data.Picture);
        Node.Find<Image>("Lock/Image").Load(Data.IsLocked ? "Common_Other/common_icon_lock1" : "Common_Other/common_icon_lock2");
    }
}
