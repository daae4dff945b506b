namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The player record, the name and head in it, and the small messages between a player and the game.</summary>
[Saved<GMUserData>("profile")]
static class Profiles
{
    const int MaxFeedbackLength = 500;
    const int KeptFeedback = 20;

    /// <summary>The saved record, for any feature to read and change. A resident's level follows from its figures.</summary>
    public static GMUserData Record(Player player)
    {
        var record = player.State<GMUserData>();
        if (player.IsResident) record.mRoleLevel = Residents.Figures(player).HeroLevel;
        return record;
    }

    /// <summary>When a role was last there, in milliseconds since 1970. Residents never leave.</summary>
    public static long LastSeen(Player player) =>
        player.IsOnline || player.IsResident ? player.Now : Math.Max(player.Role.LastSeen, player.Role.CreatedAt);

    /// <summary>The record for a login or a relive: the client sets its clock by it.</summary>
    [Snapshot(nameof(AllData.mGMUserData))]
    public static GMUserData Section(Player player)
    {
        var record = Record(player);
        record.mLoginTime = player.Now;
        record.mLastOfflineTime = OfflineEarnings.AwaySince(player);
        record.mUnclaimedTime = OfflineEarnings.CarriedOver(player);
        record.mServerAreaName = Areas.NameOf(player);
        return record;
    }

    [Start]
    static GMUserData Newcomer(Player player) => new()
    {
        mRoleId = player.RoleId,
        mRoleName = RoleNames.ClaimRandom(player),
        mIconID = player.Tables.All<GMPlayerHeadInfo>().First(IsOffered).Id,
        mRoleLevel = 1,
        mMP = player.Params.HeroBaseMaxMP,
        mRoleAniPartData = new(),
        mFreeRename = true,
    };

    [On]
    static void NoteLogin(Player player, LoggingIn _)
    {
        var login = player.State<Login>();
        Record(player).mLastLoginTime = login.Time;
        login.Time = player.Now;
    }

    [On]
    static void AnnounceDay(Player player, NewDay _) => player.PushAfterReply(Command_SystemRefresh, new NetIntValue(1));

    [Command(Command_HeroRename)]
    static UserRenameData Rename(Player player, UserRenameData request)
    {
        var record = Record(player);
        if (request.mNewName is [_, ..] name && name != record.mRoleName) ChangeName(player, record, name);
        if (request.mNewIconId != 0)
        {
            Refusal.Unless(IsOffered(player.Tables.Find<GMPlayerHeadInfo>(request.mNewIconId)), ErrorCode.NoSuchRow);
            record.mIconID = request.mNewIconId;
        }

        return new() { mNewName = record.mRoleName, mNewIconId = record.mIconID };
    }

    // Nothing waits for it: all that the home screen shows, its client asks for.
    [Command(Command_EnterHome, ReadOnly = true)]
    static void EnterHome(Player _)
    {
    }

    [Command(Command_SettingFeedback)]
    static void KeepFeedback(Player player, NetStringValue text)
    {
        Refusal.Unless(!string.IsNullOrWhiteSpace(text.Value), ErrorCode.TextEmpty);
        Refusal.Unless(text.Value.Length <= MaxFeedbackLength, ErrorCode.TextTooLong);

        var feedback = player.State<Feedback>();
        feedback.Texts = [.. feedback.Texts.Append(text.Value).TakeLast(KeptFeedback)];
    }

    static void ChangeName(Player player, GMUserData record, string name)
    {
        // A ban may go by the old name, and not have reached the player yet.
        player.Raise(new Admitting());
        RoleNames.Release(player.World, record.mRoleName);
        RoleNames.Claim(player, name);
        if (!record.mFreeRename) Inventory.Take(player, ArticleType.Diamond, player.Params.RenameCost);
        record.mRoleName = name;
        record.mFreeRename = false;
    }

    static bool IsOffered(GMPlayerHeadInfo? head) => head is { IsShow: not 0 };

    [Saved("last-login")]
    sealed class Login
    {
        public long Time;
    }

    [Saved("feedback")]
    sealed class Feedback
    {
        public List<string> Texts = [];
    }
}
