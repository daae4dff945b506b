/*
 * Gives the tutorial's tests a game, a pupil who taps where guides point, and short ways to the
 * client's and the server's records. A test must call Start or Play before it uses the other
 * helpers, because Game is null until then.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>A player to whom the tutorial speaks.</summary>
public abstract class TutorialTest : IDisposable
{
    private protected Game Game { get; private set; } = null!;

    /// <summary>
    /// Each access makes a new pupil, but they all add to the same Seen, which therefore covers the
    /// whole test.
    /// </summary>
    private protected Pupil Pupil => new(Game, Tap) { Looks = step => Seen.Add(step.Id) };

    /// <summary>The step of each tap that the pupil has made.</summary>
    private protected List<int> Seen { get; } = [];

    private protected static GuideDao Guides => GuideDao.Instance;

    private protected static BattleData Progress => BattleDao.Instance.mBattleData;

    public void Dispose()
    {
        // Game is still null if the setup failed before it was assigned.
        Game?.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Logs in with nothing started yet, at a stage whose showcases lie behind.</summary>
    private protected void Start(int stage, PreparedPlayer who = PreparedPlayer.New, Game? started = null)
    {
        // A game that is handed in is not logged in yet, unlike one made here.
        Game = started ?? Game.LoggedIn(new() { Player = who });
        if (started != null) Game.LogIn();
        Progress.mMapLevel = Progress.mMaxMapLevel = stage;
        Game.SaveLevel(stage);
        Game.OnServer(player =>
        {
            // The server forgets guides and paid steps, while showcases up to this stage count as
            // paid and cannot add diamonds to a test's sums. The login that follows brings this
            // state to the client, and only then are guides let loose.
            var record = Tutorial.Record(player);
            record.Done = [];
            record.PaidSteps = [];
            record.PaidShowcases = [.. player.Tables.All<GMGuideWindowInfo>().Where(row => row.Unlock <= stage).Select(row => row.Id)];
        });
        Game.Relogin();
        GuideHooks.Instance.IsHeldBack = false;
    }

    private protected void Play(Game game) => Game = game;

    private protected int[] DoneOnServer() => Game.Server.For(Game.Role, player => Tutorial.Record(player).Done.Order().ToArray());

    void Tap(Vector2 point)
    {
        Game.Device.Tap(point);
        // The step lets the game handle the tap before the pupil looks again.
        Game.Step();
    }
}
