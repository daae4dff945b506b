namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>The steps that tests of boss fights share.</summary>
static class Fighting
{
    public const string Result = "Main/bgImage/Mask", Exit = "Main/bgImage/Close";

    /// <summary>A point of the screen that no button of a fight covers.</summary>
    static readonly Vector2 Ground = new(300, 1150);

    /// <summary>A new player whose highest level is this one, on a Monday unless told otherwise.</summary>
    public static Game AtLevel(int level, int daysLater = 0)
    {
        var game = Game.LoggedIn(new() { Now = new GameOptions().Now.AddDays(daysLater) });
        game.OnServer(player => Server.Battle.Record(player).mMaxMapLevel = level);
        game.Relogin();
        return game;
    }

    extension(Game game)
    {
        /// <summary>Taps the boss so often, every so many steps.</summary>
        public void Hammer(int taps, int steps = 4)
        {
            for (var i = 0; i < taps; i++)
            {
                game.Device.Tap(Ground);
                game.Step(steps - 1);
            }
        }

        /// <summary>Lets the server be away for a while, and the game stand still until it has its link again.</summary>
        public void PassOutage(double seconds)
        {
            game.Server.Stop();
            game.Wait(seconds);
            game.Server.Restart();
            game.Until(() => !game.IsOpen(UIFormId.ReconnectForm));
        }

        /// <summary>What the role's mails of a title hold of some goods.</summary>
        public int Mailed(string title, ArticleType goods) => game.Server.For(game.Role, player => Server.Mail.Box(player).mMailItemDatas
            .Where(mail => mail.mTitle == title).SelectMany(Server.Mail.GoodsOf).Where(one => one.gid == (int)goods).Sum(one => one.nums));
    }
}
