/*
 * Plays the friend list from both of its ends: the player's client, through FriendDao and the
 * forms, and a second person who sends commands straight to the same server with OtherAsks. xUnit
 * builds a new instance for each test, so SocialTest sets up a new game and both persons every
 * time. A test arranges friendships on the server, acts from one side and checks the answer, the
 * screen or the other side's list. Requests made through Dao hand back no answer here, so a Settle
 * or a Wait has to come before the assertions.
 */
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

public sealed class FriendTests : SocialTest
{
    const int Stamina = 10016, MostFriends = 50, TakesADay = 5;
    const string Rows = "List/Viewport/Content";

    static FriendDao Dao => FriendDao.Instance;

    [Fact]
    public void Two_persons_find_each_other_give_once_a_day_and_part()
    {
        var form = Open(EnumSystemId.FriendList);
        // The name typed here sends the application that the next line accepts; without it the
        // agreement would be refused, as the test below shows with NoSuchRole.
        form.Type("Info/InputField", OtherName).Tap("Info/InputField/Add");
        Assert.Equal(0, OtherAsks(Command_FriendAgreeFriend, Ids(Game.Role)).Error);
        Assert.Equal("好友数量：1/50", form.Text("Page/FriendCount"));

        Assert.Equal(0, OtherAsks(Command_FriendGivePower, Ids(Game.Role)).Error);
        var (row, before) = (form[$"Page/Friend/{Rows}/0"], Held(Stamina));
        row.Tap("GetPower");
        Assert.Equal((before + 1, "领取体力：1/5"), (Held(Stamina), form.Text("Info/Bg/Power")));
        // The first gift has been collected by now, yet a second one on the same day is still
        // refused: the limit goes by the day and not by whether a gift is waiting.
        Assert.Equal(ErrorCode.DailyLimit, OtherAsks(Command_FriendGivePower, Ids(Game.Role)).Error);

        UiManager.Instance.CloseFormIfOpen(UIFormId.MallArticleForm);
        row.Tap("GivePower");
        // Read from the other person's list, where mGetPower means that the player's gift is there
        // to be taken.
        Assert.True(OthersFriends().Single().mGetPower);

        // Parting takes three taps: Del turns to choosing, Select marks the row and Enter carries
        // it out. The friendship must then be gone from both lists, though only one side acted.
        form.Tap("Page/Friend/ButtonRoot/Del").Tap($"Page/Friend/{Rows}/0/Select").Tap("Page/Friend/ButtonRoot/Enter");
        Assert.Equal((true, 0), (form.Shows("Page/Friend/Null"), OthersFriends().Count));
    }

    [Fact]
    public void An_application_is_refused_with_its_reason_and_waits_for_one_who_is_away()
    {
        var elsewhere = Game.Server.Run(world => world.CreatePlayer(areaId: 2).RoleId);
        // The player is logged out before the applications go out, so the accepted one has to wait
        // on the server until LogIn.
        PlayerService.Instance.OnBackToLogin();
        (object Named, int Error)[] cases =
        [
            ("没有这个人", ErrorCode.NoSuchRole), (OtherName, 20104), (elsewhere, ErrorCode.NotInThisArea),
            (Game.Role, 0), ($"{Game.Role}", 20105),
        ];

        // Select is lazy, so the commands leave one by one, in the order of the cases, while
        // Assert.Equal walks through them. That order matters: the player's id as a number gets 0,
        // and the same id as text then gets 20105 because the first application is already
        // waiting. OtherName gets 20104, as the sender is applying to himself.
        Assert.Equal(cases, cases.Select(sent =>
            (sent.Named, OtherAsks(Command_FriendAddFriend, new NetArray<object>([sent.Named])).Error)));
        // The player has never applied to the second person, so there is nothing to agree to, even
        // though an application waits in the other direction.
        Assert.Equal(ErrorCode.NoSuchRole, OtherAsks(Command_FriendAgreeFriend, Ids(Game.Role)).Error);
        Game.LogIn();
        Assert.Contains(Dao.Record.mApplyDatas, apply => apply.mName == OtherName);
    }

    [Fact]
    public void An_application_is_gone_once_its_sender_has_accepted_the_player_s_own_and_may_still_be_accepted()
    {
        OtherAsks(Command_FriendAddFriend, Ids(Game.Role));
        // Now each has applied to the other. Settle lets this request reach the server before the
        // other person accepts it.
        Dao.ReqAddFriend(Other.RoleId);
        Game.Settle();

        OtherAsks(Command_FriendAgreeFriend, Ids(Game.Role));

        Assert.NotNull(Dao.GetFriendByRoleId(Other.RoleId));
        Assert.DoesNotContain(Dao.Record.mApplyDatas, apply => apply.mRoleId == Other.RoleId);
        // The application has gone from the list, but a tap on a row that was still on the screen
        // could send this; the server answers 0 since the two are friends already.
        Assert.Equal(0, Game.Ask(Command_FriendAgreeFriend, Ids(Other.RoleId)).Error);
    }

    [Fact]
    public void Accepting_all_stops_at_the_last_free_place_and_a_full_list_accepts_nobody()
    {
        OtherAsks(Command_FriendAddFriend, Ids(Game.Role));
        // Leaves exactly one place, 49 of 50, so accepting all fills it with the first row and has
        // to stop before the second.
        BefriendResidents(MostFriends - 1);
        var page = Open(EnumSystemId.FriendApply)["Page/Apply"].Tap("ButtonRoot/OneKeyEnter");
        Assert.Contains("已接受", page.Text($"{Rows}/0/Tips"));

        page.Tap($"{Rows}/1/Enter");
        Assert.Equal(("好友已满", false), (Game.Tips[^1], page.Shows($"{Rows}/1/Tips")));
        // Asks the server directly, past the page, to show that the limit is kept there as well.
        Assert.Equal(20102, Game.Ask(Command_FriendAgreeFriend, Ids(Other.RoleId)).Error);
    }

    [Fact]
    public void What_the_other_side_has_no_room_for_is_not_shown_as_done()
    {
        OtherAsks(Command_FriendAddFriend, Ids(Game.Role));
        // Fills the second person's list, not the player's, so the refusal comes from the far side
        // while the player has plenty of room.
        Game.OnServer(player =>
            Residents.Of(player.World, 1)[..MostFriends].ForEach(one => Friends.Join(player.World.Reach(Other.RoleId), one)));

        Dao.ReqAgreeFriend(Other.RoleId);
        Dao.ReqAddFriend(Other.RoleId);
        Game.Wait(0.5);

        // Single also demands that the second person stands exactly once among the applications
        // and, below, among the recommendations; a missing entry would throw.
        Assert.Equal(EnumFriendApplyStatus.Default, Dao.Record.mApplyDatas.Single(apply => apply.mRoleId == Other.RoleId).mStatus);
        Assert.Equal(EnumFriendRecommendStatus.Default, Dao.Record.mRecommendDatas.Single(one => one.mRoleId == Other.RoleId).mStatus);
    }

    [Fact]
    public void A_refused_take_is_not_counted_and_the_count_turns_at_midnight()
    {
        // Six friends with a gift each, one more than a day allows. The sixth take is refused, so
        // the count stays at 5 and that friend's gift remains; after midnight the count is 0 and
        // all six have a gift again.
        BefriendResidents(TakesADay + 1);
        var friends = Dao.GetFriendRoleIds();
        friends.ForEach(Dao.ReqGetPower);
        Game.Wait(0.5);
        Assert.Equal((TakesADay, true), (Dao.UseGetPowerCount, Dao.GetFriendByRoleId(friends[^1])!.mGetPower));

        Game.PassDays(1);
        Assert.Equal((0, TakesADay + 1), (Dao.UseGetPowerCount, Dao.Record.mFriendDatas.Count(friend => friend.mGetPower)));
    }

    [Fact]
    public void Giving_to_all_counts_once_for_the_tasks_on_both_sides()
    {
        BefriendResidents(3);
        Dao.ReqGivePowers();
        Game.Wait(0.5);

        // Three friends receive something, but the progress is 1 and not 3. The client's task and
        // the server's lifetime count are checked apart, since each could count the friends
        // instead of the giving.
        Assert.Equal(1, AchievementDao.Instance.ShowAchData.Single(task => task.WaitsFor(TaskEvent.StaminaGiven)).Progress.mNum);
        Game.OnServer(player => Assert.Equal(1, TaskEvents.Lifetime(player, TaskEvent.StaminaGiven)));
    }

    [Fact]
    public void A_friendship_counts_for_the_one_who_has_asked_too()
    {
        const int FirstStar = 10541;
        BefriendResidents(1);
        // Claims the first task, which the one resident has fulfilled, so that the task with the
        // next id is shown. The resident and the second person then make its progress 2.
        AchievementDao.Instance.AchieveReward(FirstStar);
        Dao.ReqAddFriend(OtherName);
        Game.Settle();

        OtherAsks(Command_FriendAgreeFriend, Ids(Game.Role));

        Assert.Equal(2, AchievementDao.Instance.ShowAchData.Single(task => task.mId == FirstStar + 1).Progress.mNum);
    }

    [Fact]
    public void Residents_accept_at_the_next_heartbeat_and_recommendations_are_exchanged_once_a_day()
    {
        var page = Open(EnumSystemId.FriendRecommend)["Page/Recommend"].Tap("ButtonRoot/Refresh").Tap("ButtonRoot/OneKeyEnter");
        // The applications have only been sent, so there is no friend yet and the refresh is used
        // up for the day.
        Assert.Equal((0, false), (Dao.FriendCount, page.Shows("ButtonRoot/Refresh")));

        Game.PassDays(1);
        Assert.Equal((7, true), (Dao.FriendCount, page.Shows("ButtonRoot/Refresh")));
    }

    [Fact]
    public void Newcomers_who_cannot_answer_yet_push_nobody_off_the_recommendations()
    {
        var settled = Game.Server.Run(world => world.CreatePlayer(areaId: 1).RoleId);
        Game.Server.For(settled, player => Battle.Record(player).mMaxMapLevel = Stage);
        // Makes the settled player a minute older than the fifty who follow; they also have no
        // stage set, unlike him.
        Game.Device.Sleep(TimeSpan.FromMinutes(1));
        var newcomers = Game.Server.Run(world => Enumerable.Range(0, 50).Select(_ => world.CreatePlayer(areaId: 1).RoleId).ToList());
        Dao.ReqRecommendList();
        Game.Settle();

        var recommended = Dao.Record.mRecommendDatas.ConvertAll(one => one.mRoleId);
        Assert.Contains(settled, recommended);
        Assert.Empty(recommended.Intersect(newcomers));
    }

    [Fact]
    public void Friends_who_are_online_come_first_by_id_and_then_the_latest_seen()
    {
        (long Id, long Left)[] sent = [(9, 0), (5, 100), (4, 0), (6, 200)];
        var friends = sent.Select(one => new FriendData { mRoleId = one.Id, mOutlineTime = one.Left });
        // The four friends exist only in the message fed to the client, so its count of friends
        // made may part from the server's.
        Game.MayDiffer(TaskEvent.FriendsMade);
        Game.Receive(Command_FriendList, new GMFriendData { mFriendDatas = [.. friends] });

        // An mOutlineTime of 0 means online: 4 and 9 lead in order of id, then 6, who left at 200,
        // before 5, who left at 100.
        Assert.Equal([4, 9, 6, 5], Dao.GetFriendRoleIds());
    }

    static NetArray<long> Ids(long roleId) => new([roleId]);

    View Open(EnumSystemId page) => Game.Open(UIFormId.Friend, new Link(UIFormId.Friend, page))["Main/Friend"];

    List<FriendData> OthersFriends() => OtherAsks(Command_FriendList).Read<GMFriendData>().mFriendDatas;

    void BefriendResidents(int count)
    {
        // Residents who have applied are passed over, so their applications stay open for the
        // tests that accept them.
        var applicants = Dao.Record.mApplyDatas.ConvertAll(apply => apply.mRoleId);
        Game.OnServer(player =>
        {
            foreach (var one in Residents.Of(player.World, 1).ExceptBy(applicants, one => one.RoleId).Take(count))
                Friends.Join(player, one);
        });
        // The friendships were made on the server, so the list is fetched before the caller relies
        // on Dao.
        Game.Ask(Command_FriendList);
    }
}
