using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

public sealed partial class UserDao
{
    static readonly string[] AvatarToggles =
    [
        Command_ChangeAvatarBadgeInfo, Command_ChangeAvatarFrameInfo,
        Command_ChangeAvatarLockBadgeInfo, Command_ChangeAvatarLockFrameInfo,
    ];

    readonly UnansweredDeeds avatarChoices = new(() => Instance.GetAvatarInfo(), AvatarToggles);

    /// <summary>The player's badges; none until <see cref="GetAvatarInfo"/> is answered.</summary>
    public List<AllBadgeData> ListAllBadgeData { get; private set; } = [];

    /// <summary>The player's head frames; none until <see cref="GetAvatarInfo"/> is answered.</summary>
    public List<AllFrameData> ListAllFrameData { get; private set; } = [];

    /// <summary>The heads that a player may choose.</summary>
    public List<GMPlayerHeadInfo> GetGMPlayerHeadInfos() =>
        [.. HotfixGameEntry.DataTable.All<GMPlayerHeadInfo>().Where(head => head.IsShow != 0)];

    /// <summary>The head's row, or null.</summary>
    public GMPlayerHeadInfo? GetPlayerHeadInfo(int id) => HotfixGameEntry.DataTable.Find<GMPlayerHeadInfo>(id);

    /// <summary>The medal's row, or null.</summary>
    public GMMedalInfo? GetMedalInfo(int id) => HotfixGameEntry.DataTable.Find<GMMedalInfo>(id);

    /// <summary>The parts of which random names are made.</summary>
    public IReadOnlyList<GMPlayerNameInfo> GetGMPlayerNameInfos() => HotfixGameEntry.DataTable.All<GMPlayerNameInfo>();

    /// <summary>Asks for another name, head or both: an empty name, or head 0, stays as it is. A blocked word gets a tip instead.</summary>
    public void HeroRename(string newName, int iconId)
    {
        if (PlayerService.Instance.CheckFilter(newName, true)) return;

        // Only the answer tells what the next name costs.
        if (newName != "" && IsUnanswered(Command_HeroRename)) return;

        Send(Command_HeroRename, new UserRenameData { mNewName = newName, mNewIconId = iconId });
    }

    /// <summary>Asks for the player's badges and frames.</summary>
    public void GetAvatarInfo() => Query(Command_AvatarInfo);

    /// <summary>Wears a badge in place of any other, or takes it off.</summary>
    public void ChangeBadge(int badgeId)
    {
        foreach (var badge in ListAllBadgeData) Toggle(ref badge.mBadgeStatus, badge.mBadgeId == badgeId);
        TellChoice(Command_ChangeAvatarBadgeInfo, new(mBadgeId: badgeId));
    }

    /// <summary>Wears a frame in place of any other, or takes it off.</summary>
    public void ChangeFrame(int frameId)
    {
        foreach (var frame in ListAllFrameData) Toggle(ref frame.mFrameStatus, frame.mFrameId == frameId);
        TellChoice(Command_ChangeAvatarFrameInfo, new(mFrameId: frameId));
    }

    /// <summary>Locks a badge in place of any other, or unlocks it.</summary>
    public void ChangeBadgeLock(int badgeId)
    {
        foreach (var badge in ListAllBadgeData) Toggle(ref badge.mBadgeLock, badge.mBadgeId == badgeId);
        TellChoice(Command_ChangeAvatarLockBadgeInfo, new(mBadgeId: badgeId));
    }

    /// <summary>Locks a frame in place of any other, or unlocks it.</summary>
    public void ChangeFrameLock(int frameId)
    {
        foreach (var frame in ListAllFrameData) Toggle(ref frame.mFrameLock, frame.mFrameId == frameId);
        TellChoice(Command_ChangeAvatarLockFrameInfo, new(mFrameId: frameId));
    }

    static void Toggle(ref int flag, bool isChosen) => flag = isChosen && flag != 1 ? 1 : 0;

    void TellChoice(string command, mListAllId choice)
    {
        Send(command, choice);
        Push(ChangeAvatarData);
    }

    void ListenForProfile()
    {
        On<UserRenameData>(Command_HeroRename, TakeName);
        On<AvatarData>(Command_AvatarInfo, TakeAvatars);
        On<GMUserData>(Command_UserData, TakeWornAvatar);

        foreach (var toggle in AvatarToggles)
        {
            On(toggle, () => Push(ChangeAvatarData));
            // The lists were changed ahead of the answer: the server's own put them right.
            OnError(toggle, GetAvatarInfo);
        }
    }

    void TakeName(UserRenameData reply)
    {
        if (reply.mValue == NetValue.Refused)
        {
            UiManager.Instance.ShowTips("修改失败");
            return;
        }

        if (reply.mNewName is [_, ..] name && name != UserData.mRoleName)
        {
            UserData.mRoleName = name;
            UserData.mFreeRename = false;
        }

        if (reply.mNewIconId != 0) UserData.mIconID = reply.mNewIconId;
        UiManager.Instance.ShowTips("修改成功");
        Push(EventId_HeroRename, userData: reply.mValue);
    }

    void TakeAvatars(AvatarData avatars)
    {
        if (avatarChoices.PutOff()) return;

        ListAllBadgeData = avatars.AllAvatarData.mBadgeList;
        ListAllFrameData = avatars.AllAvatarData.mFrameList;
        Push(AllAvatarData, userData: avatars);
    }

    void TakeWornAvatar(GMUserData record)
    {
        UserData.mFrame = record.mFrame;
        UserData.mMedal = record.mMedal;
        Push(Constant.Notification.UserData);
    }
}
