namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>A logged-in player whose save a test may rewrite, with the ways to the hero's rows and skill buttons.</summary>
public abstract class HeroTest : IDisposable
{
    private protected const string Rows = "BottomNode/Scroll View/Viewport/Content";

    private protected HeroTest(GameOptions? options = null) => Scene = new(options);

    private protected Battlefield Scene { get; }

    private protected Game Game => Scene.Game;

    private protected static BattleDao Dao => BattleDao.Instance;

    private protected static UserDao User => UserDao.Instance;

    private protected View Home => Game.Form(UIFormId.HomeForm);

    public void Dispose()
    {
        Scene.Dispose();
        GC.SuppressFinalize(this);
    }

    private protected static double Total(EnumPropertyType property) => (double)TempPropertyDao.Instance.GetTempPropertyValueByID(property);

    /// <summary>Gives the role a stage, a hero level and whatever else, and logs in again.</summary>
    private protected void Become(int stage = 1, int heroLevel = 1, Action<Player>? more = null)
    {
        PlayerService.Instance.OnBackToLogin();
        Game.Settle();
        Game.Server.For(Game.Role, player =>
        {
            var record = Battle.Record(player);
            record.mMapLevel = stage;
            record.mMaxMapLevel = stage;
            Profiles.Record(player).mRoleLevel = heroLevel;
            more?.Invoke(player);
        });
        Game.LogIn();
    }

    internal static void LearnAll(Player player, int level = 1)
    {
        foreach (var skill in Battle.Record(player).mSkillItemDatas)
        {
            skill.mLevel = level;
            skill.mUnlock = true;
        }
    }

    private protected static string SkillButton(int number) => $"BottomNode/SkillNode/SkillItemForm{number}/Button";

    private protected View OpenPanel()
    {
        Home.Tap("BottomNode/BottomNodes/Buttons2/Button1");
        Game.Wait(0.5);
        return Game.Form(UIFormId.HeroForm);
    }

    /// <summary>Lets so much time pass unplayed, with the window minimised.</summary>
    private protected void Sleep(TimeSpan time)
    {
        Stage.SetPaused(true);
        Game.Device.Sleep(time);
        Stage.SetPaused(false);
        Game.Wait(1.1);
    }
}
