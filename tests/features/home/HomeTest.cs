namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>A new player in front of the home screen.</summary>
public abstract class HomeTest : IDisposable
{
    private protected const string Top = "TopNode/TopBattleNode";

    private protected Game Game { get; } = Game.LoggedIn();

    private protected View Home => Game.Form(UIFormId.HomeForm);

    private protected static BattleDao Battle => BattleDao.Instance;

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Publishes a keyed event and lets the screen follow.</summary>
    private protected void Push(int eventId, string key = "", object? userData = null)
    {
        GMNotification.Push(this, eventId, key, userData);
        Game.Settle();
    }

    /// <summary>Publishes an event of the tutorial and lets the screen follow.</summary>
    private protected void Guide(GuideEventType type, object? userData = null)
    {
        GMNotification.Fire(this, GuideEventArgs.Create(type, userData));
        Game.Settle();
    }

    private protected int SentCount(string command) => Game.Sent.Count(request => request.Command == command);

    private protected float FillOf(string path) => Home.Node.Find<Image>(path).Fill;
}
