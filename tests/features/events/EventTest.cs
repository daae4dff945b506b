namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>A player who begins at noon of day 1, far enough for every event, and who has had the gift for the first payment.</summary>
public abstract class EventTest : IDisposable
{
    private protected const int Diamond = 10002, Stone = 10013, Stage = 250;
    private protected const string Rows = "Scroll View/Viewport/Content";

    protected EventTest()
    {
        Game.Ask(Command_SaveMapLevel, new UserSendData { mLevel = Stage, mDps = "0" });
        Pay(1);
        Game.Relogin();
    }

    private protected Game Game { get; } = Game.LoggedIn();

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    private protected static long Held(int article) => (long)ArticleDao.Instance.GetArticleCount(article);

    /// <summary>The page of a hub that is shown under a node.</summary>
    private protected View PageIn(View parent) => new(Game, parent.Node.Children.Single(page => page.Active));

    /// <summary>Lets days pass with the game running, and a heartbeat turn the server's day.</summary>
    private protected void PassDays(int days)
    {
        Game.Device.Sleep(TimeSpan.FromDays(days));
        Game.Ask(Command_HeartBeat);
        Game.Settle();
    }

    private protected void Pay(int yuan) => Game.Server.For(Game.Role, player => player.Raise(new Paid(0, yuan)));

    private protected void Hold(int article, long count)
    {
        Game.Server.For(Game.Role, player =>
        {
            Inventory.Take(player, article, Inventory.Count(player, article));
            Inventory.Give(player, article, count);
        });
        Game.Settle();
    }

    /// <summary>Waits for the popup of a reward, and puts it away.</summary>
    private protected void Collect()
    {
        Game.Form(UIFormId.MallArticleForm);
        Game.Close(UIFormId.MallArticleForm);
        Game.Settle();
    }

    private protected int SentCount(string command) => Game.Sent.Count(request => request.Command == command);

    /// <summary>Hands the stores a message that the real server would not send.</summary>
    private protected void Receive(string command, object data)
    {
        Game.Server.For(Game.Role, player => player.Push(command, data));
        Game.Settle();
    }
}
