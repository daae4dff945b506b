/*
 * Checks the form for changing server address and account, opened from the login form's GM button
 * or directly. One test switches to a bare account id while the server's settings forbid, allow
 * and again forbid it. The other goes through the missing inputs and records what the form reports
 * to its callback and which address it stores.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class AccountSwitcherTests
{
    const string Account = "Content/ImgAccount/ImgUrl/Input", Start = "Content/ImgAccount/BtnStart";
    const string Rows = "Content/Scroll View/Viewport/Content";

    [Fact]
    public void A_bare_id_logs_in_only_while_the_server_allows_it()
    {
        using var game = Game.Started();
        game.Settle();
        var owner = LoginDao.Instance.LoginData!.mLoginId;
        Switch("guest");
        Assert.Equal(owner, LoginDao.Instance.LoginData!.mLoginId);

        game.Server.Order("""{ "DebugLogin": true }""");
        Switch("guest");
        game.Form(UIFormId.HomeForm);
        Assert.Equal("guest", LoginDao.Instance.LoginData!.mLoginId);

        // Empty settings take DebugLogin away again, so the account that has just logged in is
        // refused at its next login.
        game.Server.Order("{}");
        // Null until the callback has run, which keeps "no answer yet" apart from a refusal.
        bool? isAdmitted = null;
        LoginDao.Instance.LoginGame(succeeded => isAdmitted = succeeded);
        game.Until(() => isAdmitted != null);
        Assert.False(isAdmitted);

        void Switch(string account)
        {
            var login = game.Form(UIFormId.LoginForm);
            // The button is hidden by default, so it is made active before the tap.
            login["ContentNode/EntryNode/BtnGM"].Node.Active = true;
            login.Tap("ContentNode/EntryNode/BtnGM");
            game.Form(UIFormId.GMChangeAccountForm).Fill(Account, account).Tap(Start);
            game.Wait(2);
        }
    }

    [Fact]
    public void It_needs_an_address_and_an_account_and_says_whether_they_changed()
    {
        using var game = Game.Started();
        game.Settle();
        Assert.False(game.Form(UIFormId.LoginForm).Shows("ContentNode/EntryNode/BtnGM"));
        // One entry for each form that was closed, as (changed, startGame); the failed attempts on
        // the second form add none.
        List<(bool, bool)> calls = [];

        Open().Tap("Content/ImgAccount/BtnLogin");
        var form = Open().Tap($"{Rows}/Server3/BtnLogin");
        Assert.False(form.Shows($"{Rows}/Release"));
        form.Tap($"{Rows}/Server2/BtnLogin").Fill($"{Rows}/Server2/Input", "").Tap(Start);
        form.Fill($"{Rows}/Server2/Input", "http://other.invalid/").Fill(Account, "").Tap(Start);
        // The account is the stored one, so the reported change comes from the address alone.
        form.Fill(Account, GameEntryBase.Setting.GetString("LoginID")).Tap(Start);

        Assert.Equal(["先输入Url", "未输入Url", "未输入账号"], game.Tips);
        Assert.Equal([(false, false), (true, true)], calls);
        Assert.Equal("http://other.invalid/", GameEntryBase.Setting.GetString("LastHttpUrl"));

        // The local server's port is another at the next start.
        Open().Tap($"{Rows}/Test/BtnLogin").Tap(Start);
        // The test server is stored as an empty address, and the client then uses the configured
        // CommandUrl.
        Assert.Equal("", GameEntryBase.Setting.GetString("LastHttpUrl"));
        Assert.Equal(GameEntry.GmConfig.CommandUrl, HotfixHttpManager.Instance.GetServerUrl());

        View Open() => game.Open(UIFormId.GMChangeAccountForm, (bool changed, bool startGame) => calls.Add((changed, startGame)));
    }
}
