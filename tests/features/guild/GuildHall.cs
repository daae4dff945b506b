namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>Persons who have come far enough for a guild, and their commands, without any client.</summary>
static class GuildHall
{
    public const int Diamonds = 5000;
    const int Stage = 200;

    extension(TestServer server)
    {
        public long NewPerson(int areaId = 1) => server.Qualify(server.Run(world => world.Reach(world.CreatePlayer(areaId).RoleId).RoleId));

        /// <summary>Gives a role the stage that opens guilds, and just so many diamonds.</summary>
        public long Qualify(long roleId) => server.For(roleId, player =>
        {
            Battle.Record(player).mMaxMapLevel = Stage;
            Inventory.Take(player, ArticleType.Diamond, Inventory.Count(player, ArticleType.Diamond));
            Inventory.Give(player, ArticleType.Diamond, Diamonds);
            return roleId;
        });

        /// <summary>The reply to a command of a role, or its refusal, which has taken back all that it did.</summary>
        public Outcome Send(long roleId, string command, object? payload = null) =>
            server.For(roleId, player => player.World.Attempt(command, () => player.Ask(command, payload)));

        public T Reply<T>(long roleId, string command, object? payload = null) =>
            server.For(roleId, player => (T)player.Ask(command, payload)!);

        public UnionData RecordOf(long roleId) => server.Reply<UnionData>(roleId, Command_UnionData);

        public long Found(long roleId, string name = "提灯会", int joinMode = UnionData.Restricted) => server.Reply<BackIntValue>(
            roleId, Command_UnionDataAdd, new SendUnionData(new() { mUnionName = name, mTotem = 1, mStatus = joinMode })).mUnionId;

        /// <summary>A new person in a guild.</summary>
        public long NewMember(long guildId, UnionPosition position = UnionPosition.Member)
        {
            var member = server.NewPerson();
            server.Admit(member, guildId, position);
            return member;
        }

        /// <summary>Lets a role into a guild without asking anybody.</summary>
        public void Admit(long roleId, long guildId, UnionPosition position = UnionPosition.Member) =>
            server.For(roleId, player => Guilds.Admit(player, Guilds.Find(player.World, guildId)!, position));

        public Outcome Apply(long roleId, long guildId, int joinMode = UnionData.Restricted) =>
            server.Send(roleId, Command_JoinUnion, new SendUnionListId([guildId], [joinMode]));

        public void Change(long roleId, Action<Guild> change) => server.For(roleId, player =>
        {
            change(Guilds.Of(player)!);
            Guilds.Tell(player);
        });

        public long DiamondsOf(long roleId) => server.For(roleId, player => Inventory.Count(player, ArticleType.Diamond));
    }
}
