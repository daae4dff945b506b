/*
 * Answers a client's questions about its own or another role. Both queries resolve the id through
 * Named and build the profile with Of, which lets other features add to it through ProfileAsked;
 * the statistics query then joins two of the profile's values to the stored ones. Those come from
 * Upload, which replaces the saved set each time, or for a resident from its figures.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>What anybody may know of a role: its profile, and the statistics that its client has uploaded.</summary>
static class PublicProfiles
{
    [Command(Command_PullPlayerInfo, ReadOnly = true)]
    static RspHeroData Show(Player player, SocialRoleData named)
    {
        var shown = Named(player, named.mRoleId);
        var profile = Of(shown, player);
        profile.mIsSelf = shown.RoleId == player.RoleId;
        profile.mIsFriend = Friends.Standing(player, shown);
        return new() { HeroInfo = profile };
    }

    [Command(Command_PullPlayerDetailsInfo, ReadOnly = true)]
    static PlayerDetailsInfo Statistics(Player player, NetLongValue roleId)
    {
        var shown = Named(player, roleId.Value);
        var profile = Of(shown, player);
        // Copies the saved values, since the entries set below would otherwise be written into the
        // role's stored upload by a read-only command.
        var values = shown.IsResident ? StatisticsOf(Residents.Figures(shown)) : new(shown.State<Uploaded>().Values);
        // Comes after the copy, so the server's value replaces one uploaded under the same key.
        values[PlayerDetailsInfo.HighestStage] = $"{profile.mMaxMapLevel}";
        values[PlayerDetailsInfo.Contest] = $"{profile.mContest}";
        return new() { mRoleId = shown.RoleId, mInfos = [.. values.Select(entry => new NetKeyValue<int, string>(entry.Key, entry.Value))] };
    }

    // Other players' screens will show these texts, so only numbers are kept.
    [Command(Command_SendPlayerDetailsInfo)]
    static void Upload(Player player, PlayerDetailsInfo upload)
    {
        // Each upload starts from an empty set: a statistic left out is forgotten, and a null list
        // clears all.
        var values = player.State<Uploaded>().Values = [];
        foreach (var entry in upload.mInfos ?? [])
        {
            if (entry is null || player.Tables.Find<GMPlayerStatisticsInfo>(entry.mKey) is not { } row) continue;
            // An unusable value is skipped without refusing the rest; of two valid entries with
            // one key, the later wins.
            if (AsNumber(row, entry.mValue) is { } number) values[row.Id] = number;
        }
    }

    static HeroInfo Of(Player player, Player asker)
    {
        var record = Profiles.Record(player);
        var profile = HeroInfo.Of(player.RoleId, record.mRoleName, record.mIconID, record.mFrame, record.mMedal);
        profile.mRoleLevel = record.mRoleLevel;
        profile.mRoleAniPartData = record.mRoleAniPartData;
        profile.mMaxMapLevel = Battle.Record(player).mMaxMapLevel;
        profile.mLastLoginTime = Profiles.LastSeen(player);
        profile.mGodEquipNum = player.IsResident ? Residents.Figures(player).GodEquipCount : DivinePieces.OwnedCount(player);
        // Raised last, so that handlers find the fields above already filled.
        player.Raise(new ProfileAsked(profile, asker));
        return profile;
    }

    /// <summary>
    /// Id 0 stands for the asker; an id that no role has refuses the command.
    /// </summary>
    static Player Named(Player asker, long roleId) =>
        roleId == 0 ? asker : asker.World.FindPlayer(roleId) ?? throw new Refusal(ErrorCode.NoSuchRole);

    static string? AsNumber(GMPlayerStatisticsInfo row, string? text)
    {
        // The parsed number is written out anew, so "007" is kept as "7"; "-3", or a number too
        // large for a long, gives null.
        if (row.TypeId == PlayerDetailsInfo.WholeNumbers) return long.TryParse(text, out var whole) && whole >= 0 ? $"{whole}" : null;
        return BigNum.TryParse(text, out var number) && number.Key >= 0 ? number.SaveString() : null;
    }

    static Dictionary<int, string> StatisticsOf(ResidentFigures figures) => new()
    {
        [PlayerDetailsInfo.PetLevels] = $"{figures.PetLevels}",
        [PlayerDetailsInfo.GodEquipCount] = $"{figures.GodEquipCount}",
        [PlayerDetailsInfo.StrengthenLevels] = $"{figures.StrengthenLevels}",
        [PlayerDetailsInfo.GemLevels] = $"{figures.GemLevels}",
    };

    [Saved("profile-statistics")]
    sealed class Uploaded
    {
        public Dictionary<int, string> Values = [];
    }
}

/// <summary>Raised for any role, a resident too, whose profile is put together: a feature fills in its own fields.</summary>
sealed record ProfileAsked(HeroInfo Profile, Player Asker);
