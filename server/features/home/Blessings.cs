/*
 * Works out which blessing holds today and tells the client its title, properties and end. Today
 * prefers a running festival's blessing during its first days and otherwise picks the weekday's
 * slot, reading the entries from parameters. Ask sends the result, and GrantRights reads the same
 * result to allow automatic skills or weak points.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The blessing of each day of the week, and that of a festival's first days. The client applies its properties.</summary>
static class Blessings
{
    const int TitlesParam = 3005, MondayParam = 3031, FestivalTitleParam = 3030, FestivalParam = 3037;
    const int DaySlots = 6;
    const int FestivalActivity = 32, BlessedFestivalDays = 2;

    [Command(Command_RspDailyBuff)]
    static DailyBuffInfo Ask(Player player)
    {
        AutomaticPlay.Refresh(player);
        return Today(player);
    }

    [On]
    static void GrantRights(Player player, AutomaticPlayAsked rights)
    {
        if (!Unlocks.IsOpen(player, EnumSystemId.DailyBuff)) return;

        var properties = Today(player).mValue.ConvertAll(entry => (EnumPropertyType)entry.mKey);
        // Or-ing keeps a right that another handler has already granted.
        rights.Skills |= properties.Contains(EnumPropertyType.AutoUseSkills);
        rights.WeakPoints |= properties.Contains(EnumPropertyType.AutoClickWeakPoints);
    }

    static DailyBuffInfo Today(Player player)
    {
        var (world, slot) = (player.World, DailyBuffInfo.GetBuffIndex(player.World.Today.DayOfWeek));
        // Six slots are read from parameters 3031 to 3036, and sent during a festival too. Seven
        // weekdays share them, so GetBuffIndex must stay within 0 to 5.
        var blessing = new DailyBuffInfo { mList = [.. Enumerable.Range(MondayParam, DaySlots).Select(param => Entries(player, param))] };
        if (Calendar.Window(player, FestivalActivity) is { } festival && festival.DayAt(player.Now) <= BlessedFestivalDays)
        {
            blessing.mType = DailyBuffInfo.Festival;
            blessing.mTitle = world.Params.GetStringValue(FestivalTitleParam);
            blessing.mValue = Entries(player, FestivalParam);
            // The days are counted from the festival's starting date, not from its starting hour.
            blessing.mEndTime = Period.OfDays(World.DateOf(festival.Start), BlessedFestivalDays).End;
            return blessing;
        }

        // Also the weekend's ends at each midnight: a festival may begin on the Sunday.
        blessing.mTitle = world.Params.GetArrayValue<string>(TitlesParam)[slot];
        blessing.mValue = blessing.mList[slot];
        blessing.mEndTime = Period.DayOf(world.Today).End;
        return blessing;
    }

    static List<NetKeyValue<int, string>> Entries(Player player, int param)
    {
        var pairs = player.Params.GetKeyValArrayValue<int, string>(param);
        return [.. pairs.Select(pair => new NetKeyValue<int, string>(pair.Key, pair.Value))];
    }
}
