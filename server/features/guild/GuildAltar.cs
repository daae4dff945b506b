/*
 * Turns donations into contribution for the member and experience for the guild. Donate checks the
 * limits, takes the price through Charge, counts the donation and passes it to Receive, which does
 * the crediting and may raise the guild's level. Receive itself charges nothing and does not count
 * the donation.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Donations, which raise the altar and with it the guild's level.</summary>
static class GuildAltar
{
    const int ExperienceParam = 2302, ContributionParam = 2303, DailyExperienceParam = 2304;
    const int LevelLine = 1015;

    /// <summary>Credits a member and its guild with a donation that has been paid for.</summary>
    public static void Receive(Player member, Guild guild, DonationKind kind)
    {
        // Kinds count from 1 and the parameter arrays from 0, so kind 2 reads the entry at index
        // 1.
        var (world, index) = (member.World, (int)kind - 1);
        Guilds.Credit(guild.Member(member.RoleId)!, world.Params.GetArrayValue<int>(ContributionParam)[index]);
        GuildActivity.Add(member, guild, GuildActivity.Deed.Donation);
        if (guild.Level >= world.Tables.TopGuildLevel) return;

        // Cut to what the day still allows: a donation worth 50 with 30 left brings 30.
        var experience = Math.Min(world.Params.GetArrayValue<int>(ExperienceParam)[index], ExperienceLeft(world, guild));
        guild.Today.Experience += experience;
        guild.Experience += experience;
        var needed = world.Tables.Row<GMAltarQuiltyInfo>(guild.Level).Experience;
        if (guild.Experience < needed) return;

        guild.Level++;
        // The surplus carries over: at 90 of 100 needed, a gain of 30 leaves 20 in the new level.
        // The amount needed is that of the old level, read before the increase.
        guild.Experience -= needed;
        Chat.AnnounceToGuild(member, LevelLine, guild.Level);
    }

    [Command(Command_UnionDonate)]
    static BackIntValue Donate(Player player, SendUnionAltar request)
    {
        var (guild, donations, kind) = (Guilds.Demand(player), GuildDeeds.Of(player).Donations, request.mType);
        var count = donations.GetValueOrDefault(kind);
        Refusal.Unless(Enum.IsDefined(kind), ErrorCode.BadArgument);
        Refusal.Unless(guild.Level < player.Tables.TopGuildLevel, ErrorCode.HighestLevel);
        // The table's row count is the limit for each kind by itself: with three rows, the fourth
        // donation of a kind is declined.
        Refusal.Unless(count < player.Tables.All<GMUnionDonateInfo>().Count, 0, new Declined(BackIntValue.NoDonationLeft));
        Refusal.Unless(ExperienceLeft(player.World, guild) > 0, 0, new Declined(BackIntValue.ExperienceCapped));

        // Priced by the donations of this kind made before, so the count goes up only afterwards.
        Charge(player, request, player.Tables.DonationCost(kind, count));
        donations[kind] = count + 1;
        Receive(player, guild, kind);
        TaskEvents.Report(player, TaskEvent.Donations);
        Guilds.Tell(player.World, guild);
        return new(BackIntValue.Donated);
    }

    // One of each kind that the server holds; gold is given only at a price that the client names.
    [Command(Command_AllDonate)]
    static BackIntValue DonateAll(Player player)
    {
        Donate(player, new(DonationKind.GodStone));
        return Donate(player, new(DonationKind.Diamond));
    }

    static void Charge(Player player, SendUnionAltar request, double cost)
    {
        if (request.mType == DonationKind.GodStone) Inventory.TakeRelicStone(player, cost);
        else if (request.mType == DonationKind.Diamond) Inventory.Take(player, ArticleType.Diamond, (long)cost);
        else
        {
            // The client's offer has to be about the cost, not equal to it, and it is the offer
            // that is paid.
            var offer = Heroes.Amount(request.mNeedKey, request.mNeedJingDu);
            Refusal.Unless(Heroes.IsAbout(offer, cost), ErrorCode.WrongPrice);
            Heroes.PayGold(player, offer);
        }
    }

    static int ExperienceLeft(World world, Guild guild) =>
        Math.Max(world.Params.GetIntValue(DailyExperienceParam) - guild.Today.Experience, 0);

    /// <summary>By its level the client knows that no gold is to be taken.</summary>
    sealed record Declined(int mValue, int mLevel = NetValue.Refused);
}
