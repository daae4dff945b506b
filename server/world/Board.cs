namespace Tavoro.Server;

/// <summary>Who stands on a board, a role or a group, and with what.</summary>
/// <param name="Rank">From 1, and never shared; the board sets it.</param>
readonly record struct Place(long Id, long Score, bool IsResident = false, int Rank = 0);

/// <summary>A ranking: the highest score first; ties favour persons, then lower ids. Without a score nobody is on it.</summary>
sealed class Board
{
    const int ListedPlaces = 100, Hundred = 100;

    readonly Place[] places;

    /// <summary>Ranks anything: guilds, the guests of a fight, the <see cref="Places"/> of several boards.</summary>
    public Board(IEnumerable<Place> entrants)
    {
        places = [.. entrants.Where(place => place.Score > 0)];
        Array.Sort(places, (a, b) => (b.Score, a.IsResident, a.Id).CompareTo((a.Score, b.IsResident, b.Id)));
        for (var i = 0; i < places.Length; i++) places[i] = places[i] with { Rank = i + 1 };
    }

    /// <summary>The best first.</summary>
    public IReadOnlyList<Place> Places => places;

    /// <summary>The places that a list shows.</summary>
    public IEnumerable<Place> Top => places.Take(ListedPlaces);

    /// <summary>The persons and residents of an area as they stand now. The scores are only read: see <see cref="World.Look"/>.</summary>
    public static Board Of(World world, int areaId, Func<Player, long> person, Func<ResidentFigures, long> resident) =>
        At(world, areaId, world.Now, person, resident);

    /// <summary>The same as a period has left them.</summary>
    public static Board Of(World world, PeriodEnded ended, Func<Player, long> person, Func<ResidentFigures, long> resident) =>
        At(world, ended.AreaId, ended.Period.End, person, resident);

    /// <summary>Where somebody stands; null when not on the board.</summary>
    public Place? PlaceOf(long id) => Array.FindIndex(places, place => place.Id == id) is >= 0 and var index ? places[index] : null;

    /// <summary>Within which percent of the board a place lies, from 1 to 100.</summary>
    public int PercentOf(Place place) => (place.Rank * Hundred + places.Length - 1) / places.Length;

    /// <summary>The board of groups that score the sum of their members; group 0 is none.</summary>
    public Board ByGroup(Func<long, long> groupOf) => new(
        from place in places
        group place by groupOf(place.Id) into members
        where members.Key != 0
        select new Place(members.Key, members.Sum(member => member.Score), members.All(member => member.IsResident)));

    /// <summary>Calls <paramref name="pay"/>, which mails the prize, for each person of the area who played in the period.</summary>
    public void Settle(World world, PeriodEnded ended, Action<Player, Place> pay)
    {
        var firstDay = World.DateOf(ended.Period.Start);
        foreach (var place in places.Where(place => !place.IsResident))
        {
            var player = new Player(world, place.Id);
            if (player.Role.AreaId == ended.AreaId && player.Role.PlayedDay >= firstDay) pay(player, place);
        }
    }

    static Board At(World world, int areaId, long time, Func<Player, long> person, Func<ResidentFigures, long> resident)
    {
        var age = Residents.Age(world, areaId, time);
        var residents = Residents.Of(world, areaId)
            .Select((player, index) => new Place(player.RoleId, resident(Residents.Figures(index, age)), IsResident: true));
        var persons = world.Persons(areaId).Select(player => new Place(player.RoleId, person(player)));
        return world.Look(() => new Board(persons.Concat(residents)));
    }
}
