/*
 * Puts a running server under load and checks its bookkeeping. Play enters the clients, gives each
 * to a Member that makes random moves on its own task, and waits for them. Members count the
 * claims that were confirmed; since gifts merely move coins, start coins plus claims must equal
 * the coins in the world. A wrong answer throws in Expect and fails the run.
 */
using System.Diagnostics;

namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>
/// Many players of the <see cref="Purse"/> at once: they claim, give to each other, lose links and answers, send garbage and
/// pose as others. Every answer is checked, and at the end no coin may have been made or lost.
/// </summary>
static class Crowd
{
    /// <summary>Plays, and gives the milliseconds that each move took.</summary>
    public static async Task<List<double>> Play(GameServer server, int players, int moves, TimeSpan pause)
    {
        var clients = await Task.WhenAll(Enumerable.Range(0, players).Select(_ => ProtocolClient.Entered(server.Address)));
        try
        {
            var roleIds = clients.Select(client => client.RoleId).ToArray();
            var members = clients.Select((client, seed) => new Member(client, roleIds, new(seed))).ToList();
            await Task.WhenAll(members.Select(member => Task.Run(() => member.Play(moves, pause))));

            // The sum takes in every player of the world, so the server must start without other
            // roles, or their coins upset the comparison.
            var coins = server.Run(world => world.Players.Sum(player => player.State<Purse.State>().Coins));
            Expect(players * Purse.StartCoins + members.Sum(member => member.Claims), coins, "coins in the world");
            return [.. members.SelectMany(member => member.Milliseconds)];
        }
        finally
        {
            foreach (var client in clients) client.Dispose();
        }
    }

    static void Expect<T>(T expected, T actual, string what)
    {
        if (!Equals(expected, actual)) throw new InvalidOperationException($"Expected {expected} but got {actual}: {what}.");
    }

    sealed class Member(ProtocolClient client, long[] roleIds, Random dice)
    {
        public int Claims { get; private set; }

        public List<double> Milliseconds { get; } = [];

        public async Task Play(int moves, TimeSpan pause)
        {
            for (var move = 0; move < moves; move++)
            {
                // Uniform between zero and twice the pause, so the mean is the pause. It ends
                // before the timing starts.
                await Task.Delay(pause * 2 * dice.NextDouble());
                var start = Stopwatch.GetTimestamp();
                // Of 20 equal chances the first four moves get one each, 4 to 11 make eight for
                // gifts, and 12 to 19 eight for claims.
                await (dice.Next(20) switch
                {
                    0 => ClaimOverABrokenLink(),
                    1 => ClaimTwice(),
                    2 => PoseAsAnother(),
                    3 => SendGarbage(),
                    < 12 => Give(),
                    _ => Claim(),
                });
                Milliseconds.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
        }

        async Task<ServerFrame> Claim(int? index = null)
        {
            var reply = await client.Ask(Purse.Claim, index: index);
            Expect((Purse.Claim, client.Index, 0), (reply.Command, reply.Index!.Value, reply.Error), "the answer to a claim");
            Claims++;
            return reply;
        }

        /// <summary>
        /// The first claim finishes before the second argument is evaluated, so client.Index is
        /// still its index. The same answer must come back; a second coin would show in the final
        /// sum, as Claims rose once.
        /// </summary>
        async Task ClaimTwice() => Expect(await Claim(), await client.Ask(Purse.Claim, index: client.Index), "the answer to a repeat");

        // Whether the first copy arrived is a matter of luck, as it is for a player.
        async Task ClaimOverABrokenLink()
        {
            // Both copies carry the same index, so together they may earn one coin, and one is
            // counted.
            await client.SendText(client.Encode(Purse.Claim, null, ++client.Index));
            await client.Connect();
            await Claim(client.Index);
        }

        async Task Give()
        {
            var reply = await client.Ask(Purse.Give, new Purse.Gift(roleIds[dice.Next(roleIds.Length)], dice.Next(1, 15)));
            Expect(true, reply.Error is 0 or ErrorCode.NotEnoughGold, $"a gift's answer {reply.Data}");
        }

        async Task PoseAsAnother()
        {
            var own = client.PlayerId;
            // First throws if there is no other role, so a crowd needs at least two players.
            client.PlayerId = $"{roleIds.First(roleId => roleId != client.RoleId)}";
            Expect(ErrorCode.LoginInvalid, (await client.Ask(Purse.Claim)).Error, "the answer to a foreign role");
            client.PlayerId = own;
        }

        async Task SendGarbage()
        {
            var message = client.Encode(Command_HeartBeat, new NetValue(), ++client.Index);
            // Next stays below Length - 8, so at least nine characters are missing and the text is
            // never a whole message. Pushes, which carry no index, may still come.
            var frames = await client.ExchangeText(message[..dice.Next(message.Length - 8)]);
            Expect(0, frames.Count(frame => frame.Index is not null), "answers to garbage");
        }
    }
}
