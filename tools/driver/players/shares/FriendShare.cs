namespace Tavoro.Driver;

using Tavoro.Server;

/// <summary>Friends among the residents, some stronger than the player and some weaker.</summary>
static class FriendShare
{
    /// <summary>Before the shares that lean on friends.</summary>
    const int Early = -40;

    const int FirstPlace = 4, PlacesApart = 3;

    [On(Order = Early)]
    static void MakeFriends(Player player, Preparing preparing)
    {
        var residents = Residents.Of(player.World, player.Role.AreaId);
        for (var i = 0; i < preparing.Pick(1, 8, 20); i++) Friends.Join(player, residents[FirstPlace + i * PlacesApart]);
    }
}
