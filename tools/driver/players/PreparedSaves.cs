/*
 * Plays a prepared player's days on a temporary server and keeps the resulting files in memory. Of
 * returns the stored save or calls Make, which runs Play in a fresh folder and reads it
 * afterwards. Play creates the role, raises a PreparedDay for each day and one Preparing at the
 * end, and the share classes answer these events.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>Makes the prepared players, once in a process, by playing their days on a server without a network.</summary>
static class PreparedSaves
{
    static readonly DateTimeOffset FirstEvening = new(2026, 1, 5, 21, 0, 0, World.Zone);

    static readonly Dictionary<PreparedPlayer, PreparedSave> Saves = [];

    /// <summary>The moment at which a player is met.</summary>
    public static DateTimeOffset NowOf(PreparedPlayer who) => EveningOf(Math.Max((int)who, 1));

    /// <summary>The save of a player; a new one has none.</summary>
    public static PreparedSave? Of(PreparedPlayer who) =>
        who == PreparedPlayer.New ? null : Saves.GetValueOrDefault(who) ?? (Saves[who] = Make(who));

    /// <summary>
    /// Day 1 is the first evening itself and day 8 is seven days later, always at the same hour.
    /// </summary>
    static DateTimeOffset EveningOf(int day) => FirstEvening.AddDays(day - 1);

    static PreparedSave Make(PreparedPlayer who)
    {
        var folder = Directory.CreateTempSubdirectory("tavoro-player-");
        try
        {
            Play(who, folder.FullName);
            return PreparedSave.From(folder.FullName);
        }
        finally
        {
            // The save holds the bytes by now, so the folder can go. It also goes when playing
            // fails, and then nothing is stored in Saves.
            folder.Delete(recursive: true);
        }
    }

    static void Play(PreparedPlayer who, string folder)
    {
        var clock = new SetClock { Now = FirstEvening };
        Type[] shares = [.. typeof(PreparedSaves).Assembly.GetTypes().Where(type => !type.IsNested)];
        // The fixed seed gives each making the same starting point for chance. Disposal at the end
        // of the method stops the server before Make reads its files.
        using var realm = new Realm(new(folder) { Clock = clock, Random = new(1), ExtraFeatures = shares });

        long roleId = 0;
        _ = realm.Run(world => roleId = CreateRole(world));
        for (var day = 1; day <= (int)who; day++)
        {
            clock.Now = EveningOf(day);
            _ = realm.Run(world => Attend(world.FindPlayer(roleId)!, new(who, day)));
        }
        realm.Run(world => world.FindPlayer(roleId)!.Raise(new Preparing(who))).GetAwaiter().GetResult();
    }

    static long CreateRole(World world)
    {
        var account = world.Find<Account>(AccountLogin.Register(world, PreparedSave.LoginId, Credentials.Hash(PreparedSave.Token)))!;
        // The area is set first because the next line creates the role in it.
        account.LastAreaId = Constant.Player.DefaultAreaID;
        return account.CreatePlayer(world, account.LastAreaId).RoleId;
    }

    static void Attend(Player player, PreparedDay day)
    {
        // The visit is recorded at the simulated time, and the shares get their event only after
        // the day's own attendance has been handled.
        player.Role.LastSeen = player.Account!.LastLoginTime = player.Now;
        Days.Attend(player);
        player.Raise(day);
    }

    sealed class SetClock : TimeProvider
    {
        public DateTimeOffset Now { get; set; }

        /// <summary>
        /// Now carries the offset of the world's zone, while callers of this method expect UTC.
        /// </summary>
        public override DateTimeOffset GetUtcNow() => Now.ToUniversalTime();
    }
}
