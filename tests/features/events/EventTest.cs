namespace Tavoro.Tests;

using Tavoro.Server;

/// <summary>A player who begins at noon of day 1, far enough for every event, and who has had the gift for the first payment.</summary>
public abstract class EventTest : IDisposable
{
    private protected const int Diamond = 10002, Stone = 10013, Stage = 250;
    private protected const string Rows = "Scroll View/Viewport/Content";

    protected EventTest()
    {
        Game.SaveLevel(Stage);
        Pay(1);
        Game.Relogin();
    }

    private protected Game Game { get; } = Game.LoggedIn();

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>The page of a hub that is shown under a node.</summary>
    private protected View PageIn(View parent) => new(Game, parent.Node.Children.Single(page => page.Active));

    private protected void Pay(int yuan) => Game.Server.For(Game.Role, player => player.Raise(new Paid(0, yuan)));

    /// <summary>Waits for the popup of a reward, and puts it away.</summary>
    private protected void Collect()
    {
        Game.DismissRewards();
        Game.Settle();
    }
}
