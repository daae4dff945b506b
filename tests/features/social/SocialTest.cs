using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>A player who has come far enough for company, and a second person on the same server.</summary>
public abstract class SocialTest : IDisposable
{
    private protected const int Stage = 400, Diamond = (int)ArticleType.Diamond;
    private protected const string OtherName = "南山听雪";

    private protected SocialTest()
    {
        Other = Wait(() => ProtocolClient.Entered(Game.Server.Address));
        OtherAsks(Command_HeroRename, new { mNewName = OtherName });
        OtherAsks(Command_SaveMapLevel, new UserSendData { mLevel = Stage + 1, mDps = "0" });
        Game.Server.For(Game.Role, player => Battle.Record(player).mMaxMapLevel = Stage);
        Game.Relogin();
    }

    private protected Game Game { get; } = Game.LoggedIn();

    private protected ProtocolClient Other { get; }

    public void Dispose()
    {
        using (Game) Other.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Lets the second person send a command, and the player's screen follow.</summary>
    private protected ServerFrame OtherAsks(string command, object? data = null)
    {
        var reply = Wait(() => Other.Ask(command, data));
        Game.OnServer(_ => { });
        return reply;
    }

    private protected void Befriend() => Game.OnServer(player => Friends.Join(player, player.World.Reach(Other.RoleId)));

    static T Wait<T>(Func<Task<T>> start) => Task.Run(start).GetAwaiter().GetResult();
}
