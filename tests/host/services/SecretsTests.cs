/*
 * Logs in again with both log switches on, then looks for the token, uid, device id and ticket in
 * each log line.
 */
namespace Tavoro.Tests;

public sealed class SecretsTests
{
    [Fact]
    public void A_login_with_every_log_on_writes_nothing_that_admits_to_the_account()
    {
        using var game = Game.LoggedIn();
        GameEntry.GmConfig.ShowAllLog = true;
        GameEntry.GmConfig.ShowNetDataLog = true;

        game.Relogin();

        var account = new LocalAccounts(GameEntry.GmConfig.ProfileFolder).Open(GameEntry.GmConfig.Account);
        var ticket = Hotfix.LoginDao.Instance.Area!.mUrl.Split('=')[^1];
        string[] secrets = [account.Token, account.Uid, GameEntry.Platform.GetDeviceId(), ticket];
        // Shows that the address was logged with its ticket masked; on an empty log the next check
        // would prove nothing.
        Assert.Contains(game.Log.Lines, line => line.Contains("?ticket=***"));
        Assert.DoesNotContain(game.Log.Lines, line => secrets.Any(line.Contains));
    }
}
