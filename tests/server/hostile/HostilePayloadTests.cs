/*
 * Sends built payloads to the server's handlers and records each fault under the handler's name.
 * The outer Attack prepares a server with a sender, another role and a clock, then walks through
 * the handlers in one piece of work on the world. The inner Attack looks for a payload that has an
 * effect and derives spoiled ones from it, and Send judges what each has changed. The second test
 * runs the same path over Careless, whose handlers are wrong on purpose, to prove that the judge
 * notices.
 */
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>Every handler of the server, found by itself, meets payloads that no client of ours would send.</summary>
public sealed partial class HostilePayloadTests : IDisposable
{
    const int Plenty = 1_000_000;

    /// <summary>The commands that exist to change another role, one a line.</summary>
    static readonly HashSet<string> ReachAnotherRole =
    [
        Constant.SocketKey.Command_FriendAddFriend,
        Constant.SocketKey.Command_FriendAgreeFriend,
        Constant.SocketKey.Command_FriendDelFriend,
        Constant.SocketKey.Command_FriendGivePower,
        Constant.SocketKey.Command_KickUnion,
        Constant.SocketKey.Command_PrivateChatSend,
        Constant.SocketKey.Command_UnionApprove,
    ];

    /// <summary>Small counts, and the id with which each table begins.</summary>
    static readonly long[] LikelyNumbers = [.. new long[] { 1, 2, 3, 10, 0 }.Union(FirstIds())];

    readonly LogWatch log = new();
    /// <summary>
    /// The key is command, handler and fault, so many payloads with the same result make one entry.
    /// </summary>
    readonly SortedDictionary<string, string> faults = [];

    public void Dispose() => log.Dispose();

    [Theory]
    [InlineData(PreparedPlayer.New)]
    [InlineData(PreparedPlayer.Month)]
    public async Task No_payload_breaks_a_command_harms_another_role_or_pays_for_nothing(PreparedPlayer who)
    {
        await Attack(who, feature: null);

        Assert.True(faults.Count == 0, string.Join('\n', faults.Select(fault => $"{fault.Key}: {fault.Value}")));
    }

    [Fact]
    public async Task Each_kind_of_fault_is_found()
    {
        await Attack(PreparedPlayer.New, typeof(Careless));

        // Handler names contain the class, so the part after "Careless." is the method and its
        // fault. The exact list also proves that no handler is blamed for a second fault.
        Assert.Equal(
            ["Count saves a negative number", "Dig throws", "Hoard keeps too much", "Mint pays for ever", "Rob changes another role"],
            faults.Keys.Select(fault => fault.Split("Careless.")[1]).Order());
    }

    /// <summary>
    /// Skips four lines of each table and takes the first cell of the fifth; a shorter table gives
    /// 0. Union in LikelyNumbers then drops duplicates.
    /// </summary>
    static IEnumerable<long> FirstIds() => Directory.EnumerateFiles(Path.GetFullPath("../../content/tables", ResourceFiles.Root), "*.tsv")
        .Select(table => long.Parse(File.ReadLines(table).ElementAtOrDefault(4)?.Split('\t')[0] ?? "0"))
        .Order();

    // Smaller exponents are fine, and -1 often means "none".
    [GeneratedRegex("""(?<!JingDu")[:,\[]-(?!1[,\]}])\d""")]
    private static partial Regex NegativeNumber();

    async Task Attack(PreparedPlayer who, Type? feature)
    {
        // Not disposed here, because TestServer takes the folder over and deletes it with itself.
        // A prepared save must be installed before the server starts on it.
        var data = new TempFolder();
        PreparedSaves.Of(who)?.Install(data.Path, data.Path);
        using var server = new TestServer(data, new TestClock { Now = PreparedSaves.NowOf(who) }, feature is null ? [] : [feature]);
        server.Order("""{ "FreePurchases": false }""");
        using var sender = await ProtocolClient.Entered(server.Address, PreparedSave.LoginId);
        using var other = await ProtocolClient.Entered(server.Address);
        if (who != PreparedPlayer.New) server.For(sender.RoleId, Enrich);
        long[] roleIds = [sender.RoleId, other.RoleId, server.Run(world => Residents.Of(world, 1)[0].RoleId)];

        server.For(sender.RoleId, player =>
        {
            var realm = player.World.Realm;
            realm.Online.Remove(other.RoleId);
            var handlers = (feature is null ? realm.Features : new([feature])).Handlers;
            // The ordinal order keeps runs alike, which matters because kept effects of one
            // command are what the next ones meet.
            foreach (var (command, handler) in handlers.OrderBy(handler => handler.Key, StringComparer.Ordinal))
                Attack(new(new(realm, sender.RoleId, command, handler), command, handler, other.RoleId), roleIds);
        });
    }

    /// <summary>
    /// Gives a million of each article that the inventory keeps, so that a prepared player is not
    /// refused for lack of goods. A new player stays poor, which covers those refusals.
    /// </summary>
    static void Enrich(Player player)
    {
        foreach (var article in player.Tables.All<GMArticleInfo>().Where(article => Inventory.Keeps(player, article.Id)))
            Inventory.Give(player, article.Id, Plenty);
    }

    void Attack(Target target, long[] roleIds)
    {
        var type = target.Handler.Argument ?? typeof(NetValue);
        var plain = Payloads.Filled(type, 1);
        var numbers = target.Handler.Argument is null ? [] : roleIds.Concat(LikelyNumbers).ToArray();

        // Faults hide behind the first checks, so the hostile payloads start from one that gets past them, where one is found.
        var guesses = numbers.Select(number => Payloads.Filled(type, number)).Concat(Payloads.Naming(type, plain, numbers)).Prepend(plain);
        // The sequence is lazy, so guesses are sent until one changes something, and each is
        // judged on the way. If none does, the plain payload is the base.
        var sound = guesses.FirstOrDefault(guess => Send(target, guess)) ?? plain;
        if (target.Handler.Argument is not null)
        {
            // Payloads with the same number throughout: each role id, a negative one and the
            // largest int.
            var uniform = roleIds.Append(Payloads.Negative).Append(int.MaxValue).Select(number => Payloads.Filled(type, number));
            foreach (var payload in Payloads.Spoiled(type, sound).Concat(Payloads.Naming(type, sound, roleIds)).Concat(uniform))
                Send(target, payload);
        }

        // What it has begun, such as a fight, stays for the commands that follow.
        if (!target.IsGm) Send(target, sound, keep: true);
    }

    /// <summary>Judges one payload, and says whether it has changed anything.</summary>
    bool Send(Target target, JsonNode? payload, bool keep = false)
    {
        try
        {
            if (target.Trial.Try(payload, keep) is not { } effect) return false;

            foreach (var change in effect.Changes)
            {
                // A document that is created or deleted has no text on one side; it counts as
                // empty, so the comparisons below still hold.
                var (before, after) = (change.Before ?? "", change.After ?? "");
                if (after.Length - before.Length > Payloads.Huge / 2) Note("keeps too much", change.Kind);
                // Compares counts, so negatives that were saved before are not blamed on this
                // payload. A saved "Count":-5 is counted, while "Count":-1 is not.
                if (NegativeNumber().Count(after) > NegativeNumber().Count(before)) Note("saves a negative number", change.Kind);
                if (target.IsOfOtherRole(change) && !target.MayReach) Note("changes another role", change.Kind);
            }

            // PaysForEver comes last, so it is asked only when goods have changed in a trial that
            // is not kept, and not for GM commands.
            if (!target.IsGm && !keep && effect.TouchesGoods && target.Trial.PaysForEver(payload)) Note("pays for ever", "");
            return effect.Changes.Count > 0;
        }
        catch (Exception exception)
        {
            // An exception is a fault in itself. The false result keeps such a payload from being
            // chosen as the sound one.
            Note("throws", string.Join('\n', $"{exception}".Split('\n').Take(5)));
            return false;
        }

        // TryAdd keeps the first payload that showed a fault, cut to 300 characters for the
        // report.
        void Note(string fault, string detail) => faults.TryAdd(
            $"{target.Command} {target.Handler.Name} {fault}", $"{string.Concat((payload?.ToJsonString() ?? "null").Take(300))} {detail}");
    }

    sealed record Target(Trial Trial, string Command, FeatureMethod Handler, long OtherRole)
    {
        public bool IsGm => Handler.Mark is CommandAttribute { GmOnly: true };

        /// <summary>
        /// GM commands may change any role; others need an entry in ReachAnotherRole.
        /// </summary>
        public bool MayReach => IsGm || ReachAnotherRole.Contains(Command);

        // A name may be all digits.
        public bool IsOfOtherRole(Documents.Change change) => change.Key == $"{OtherRole}" && change.Kind != "role-name";
    }

    /// <summary>
    /// One handler for each fault that Send can note. A new kind of fault needs a handler here and
    /// a line in the expected list.
    /// </summary>
    static class Careless
    {
        [Command("90031")]
        static void Count(Player player, NetIntValue count) => player.State<State>().Count = count.Value;

        [Command("90032")]
        static void Dig(Player player, IntKeyIntValue spot)
        {
            // Lets only ids of real rows through, so the fault behind it is found only if the
            // guesses include a table's id. After that, an mValue other than 0 or 1 lies outside
            // "ab" and throws.
            Refusal.Unless(player.Tables.Find<GMHeroSkillInfo>(spot.mKey) is not null, ErrorCode.NoSuchRow);
            player.State<State>().Text = $"{"ab"[spot.mValue]}";
        }

        [Command("90033")]
        static void Hoard(Player player, NetStringValue text) => player.State<State>().Text = text.Value;

        /// <summary>
        /// Costs nothing and has no limit, so each call brings another diamond.
        /// </summary>
        [Command("90034")]
        static void Mint(Player player) => Inventory.Give(player, ArticleType.Diamond, 1);

        /// <summary>
        /// Changes the role that the payload names, and its command is not in ReachAnotherRole.
        /// </summary>
        [Command("90035")]
        static void Rob(Player player, NetIntValue roleId) => player.World.Reach(roleId.Value).State<State>().Count++;

        [Saved("careless")]
        sealed class State
        {
            public int Count;
            public string? Text;
        }
    }
}
