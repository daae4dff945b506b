/*
 * Tests what happens when a player acts while an earlier answer is still on its way. Each test
 * starts from a prepared player on a slow link, sends one request and then taps, chooses or closes
 * something before Settle lets the answers in. A late answer describes the time before that act
 * and must not undo it. The checks therefore come after the settling and look at the client, at
 * the form or at the server's record.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>What happens with other players over a link on which a second tap comes before the answer to the first.</summary>
public sealed class SlowCompanyTests : IDisposable
{
    readonly Game game = Game.LoggedIn(new() { Latency = new(1500, 1500), Player = PreparedPlayer.Week });

    static UserDao User => UserDao.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_gift_that_is_taken_before_the_list_has_come_stays_taken()
    {
        // The prepared player may have taken gifts today, so the count is compared with this one
        // and not with 0.
        var taken = FriendDao.Instance.UseGetPowerCount;
        UiManager.Instance.ShowForm(UIFormId.Friend);
        var page = game.Form(UIFormId.Friend)["Main/Friend/Page/Friend/List/Viewport/Content"];
        var row = page["0"];
        var button = row.Node.Find<Button>("GetPower");
        // Proves that the row is offered from what the client already holds; otherwise the tap
        // below would not come before the list.
        Assert.True(button.Node.ActiveInTree);

        button.Click();
        // Two answers are under way, to the list and to the tap. The list was asked for first and
        // may still show the gift as waiting.
        game.Settle();
        game.Settle();

        Assert.Equal((false, taken + 1), (row.Shows("GetPower"), FriendDao.Instance.UseGetPowerCount));
    }

    [Fact]
    public void A_frame_that_is_chosen_before_the_list_has_come_stays_chosen()
    {
        User.GetAvatarInfo();
        game.Settle();
        var frame = User.ListAllFrameData.Find(each => each.mFrameStatus != 1)!.mFrameId;

        User.GetAvatarInfo();
        // Sends the request for the list on its way before the choice is made, so that its answer
        // still names the old frame.
        game.Step();
        User.ChangeFrame(frame);
        game.Settle();
        game.Settle();

        Assert.Equal((frame, 1), (User.UserData.mFrame, User.ListAllFrameData.Find(each => each.mFrameId == frame)!.mFrameStatus));
    }

    [Fact]
    public void A_head_stays_chosen_when_the_choice_is_looked_at_again_before_the_answer()
    {
        var head = User.GetGMPlayerHeadInfos().Find(each => each.Id != User.UserData.mIconID)!.Id;
        User.HeroRename("", head);
        // The form opens while the choice is unanswered. Closing it must not send the former head,
        // which is why the server's record is checked and not the client's.
        UiManager.Instance.ShowForm(UIFormId.PlayerHeadForm);
        var heads = game.Form(UIFormId.PlayerHeadForm);
        game.Settle();

        heads.Tap("CommonBg/Bg/Close");

        Assert.Equal(head, game.Server.For(game.Role, Profiles.Record).mIconID);
    }

    [Fact]
    public void Only_one_name_is_taken_at_the_price_that_is_shown()
    {
        // The free renaming is granted on both sides by hand, because the client would not learn
        // of the server's change from this line.
        game.OnServer(player => Profiles.Record(player).mFreeRename = true);
        User.UserData.mFreeRename = true;
        var diamonds = GameSteps.Diamonds;

        User.HeroRename("长夜提灯", 0);
        UiManager.Instance.ShowForm(UIFormId.PlayerRenameForm);
        var form = game.Form(UIFormId.PlayerRenameForm);
        form.Node.Find<InputField>("InputName").Value = "短夜";
        // The form still offers the free button, as the first name is unanswered. This second name
        // must neither replace the first nor cost diamonds, and afterwards only the button for a
        // further renaming is left.
        form.Node.Find<Button>("BtnYellow1").Click();
        game.Settle();

        Assert.Equal(("长夜提灯", diamonds), (User.UserData.mRoleName, GameSteps.Diamonds));
        Assert.Equal((true, false), (form.Shows("BtnRename"), form.Shows("BtnYellow1")));
    }

    [Fact]
    public void An_application_shows_in_the_profile_of_whom_it_went_to_and_in_no_other()
    {
        var strangers = FriendDao.Instance.Record.mRecommendDatas.ConvertAll(each => each.mRoleId);

        // The calls run from left to right. The first looks at the stranger just asked, the second
        // asks number 1 and looks at number 2, to whom nothing was sent.
        Assert.Equal((false, true), (MayStillApply(asked: 0, shown: 0), MayStillApply(asked: 1, shown: 2)));

        bool MayStillApply(int asked, int shown)
        {
            FriendDao.Instance.ReqAddFriend($"{strangers[asked]}");
            // The profile is handed in as a stranger's, so only the client's memory of the
            // application can hide the button.
            UiManager.Instance.ShowForm(UIFormId.PlayerInfoForm, new HeroInfo { mRoleId = strangers[shown], mIsFriend = HeroInfo.Stranger });
            var profile = game.Form(UIFormId.PlayerInfoForm);
            game.Settle();
            var isOffered = profile.Shows("ContentNode/NodeInfo1/Show/NodeFriend/BtnAddFriend");
            game.Close(UIFormId.PlayerInfoForm);
            return isOffered;
        }
    }

    [Fact]
    public void A_name_that_is_written_for_a_guild_stays_when_the_proposal_comes()
    {
        game.Server.Send(game.Role, Constant.SocketKey.Command_LeaveUnion);
        game.Settle();
        UiManager.Instance.ShowForm(UIFormId.BulidUnionForm);
        var name = game.Form(UIFormId.BulidUnionForm).Node.Find<InputField>("UnionBg/InputUnion");
        // Lets the form stand for a moment, then the name is written before the proposal arrives
        // with Settle.
        game.Wait(1);
        name.Value = "守夜会";
        game.Settle();

        Assert.Equal("守夜会", name.Value);
    }

    [Fact]
    public void A_challenge_of_the_guild_s_boss_leads_to_its_fight_though_its_page_was_left()
    {
        game.Open(UIFormId.UnionInfoForm);
        var boss = game.Open(UIFormId.UnionBossShowForm);
        boss.Node.Find<Button>("Bg/ChallengeBtn").Click();
        // The page is closed with the challenge still unanswered. The look-up of the fight's form
        // is the test's only check.
        game.Close(UIFormId.UnionBossShowForm);

        game.Form(UIFormId.UnionBossForm);
    }
}
