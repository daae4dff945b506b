namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

public sealed class LoginTests
{
    [Fact]
    public void One_press_leads_into_the_game_and_the_next_login_finds_the_same_player()
    {
        using var game = Game.LoggedIn();
        var (role, name) = (game.Role, UserDao.Instance.UserData.mRoleName);
        game.Server.For(role, player => Inventory.Give(player, ArticleType.Diamond, 7));
        game.Settle();

        game.Relogin();

        Assert.Equal((role, name), (game.Role, UserDao.Instance.UserData.mRoleName));
        Assert.Equal(307, ArticleDao.Instance.GetArticleCount(ArticleType.Diamond));
        Assert.Empty(game.Tips);
    }
}
