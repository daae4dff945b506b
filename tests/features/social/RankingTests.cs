/*
 * Covers three contests that share the players' stages and the calendar: the weekly board with its
 * homage, the rush events that take turns, and the cross-server league with its seasons.
 * SocialTest puts the player at stage 400 and the second person at 401, which fixes their places.
 * Tests move the clock with PassDays or Sleep, so that a week, an event or a season ends, and then
 * read the forms, the Daos or the prize mails. What is changed on the server must be there before
 * the clock passes the end that settles it.
 */
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>It is the Monday on which the area began, so both persons are far ahead of the residents.</summary>
public sealed class RankingTests : SocialTest
{
    const string RushPage = "ContentNode/RushRankingContentItem";

    static CrossServerLeagueDao League => CrossServerLeagueDao.Instance;

    /// <summary>The bonus of the 105th season, which is the third of the three.</summary>
    static double LeagueBonus => (double)TempPropertyDao.Instance.GetTempPropertyValueByID(EnumPropertyType.CrossServerLeagueMPRecover);

    [Fact]
    public void Both_persons_stand_on_the_board_and_homage_pays_once_a_day()
    {
        var (form, before) = (Game.Open(UIFormId.RankForm)["Content"], Held(Diamond));
        // The second person leads with 401, so the player's 400 gives rank 2. The first three have
        // panels of their own, which is why the list's row 0 carries rank 4.
        Assert.Contains(OtherName, form.Text("Panel1/PanelHad/NameInfo"));
        Assert.Equal(("2", "400"), (form.Text("PanelMy/TextRank"), form.Text("PanelMy/TextNum")));
        Assert.Equal("4", form.Text("Scroll View/Viewport/Content/0/TextRank"));

        form.Tap("Panel1/PanelHad/BtnWorship");
        // The form's tap has used up the day's homage. The refused second one pays nothing, so the
        // total is 3 and not 6.
        Assert.Equal(ErrorCode.DailyLimit, Game.Ask(Command_RankWorship, new RankRequestData(1)).Error);
        Assert.Equal(before + 3, Held(Diamond));

        Game.PassDays(1);
        Game.Wait(0.5);
        Assert.Equal(0, RankDao.Instance.GetRankDataByType(1)!.mIsWorship);
    }

    [Fact]
    public void The_board_counts_down_far_times_and_asks_for_nothing_once_closed()
    {
        var form = Game.Open(UIFormId.RankForm);
        var now = GMTimeUtils.CurrentTimeMillis();
        // Thirty days are 2,592,000,000 ms, more than an int can hold. The extra minute keeps the
        // text stable: it counts down from 2,592,060 seconds and begins with 25920 for as long as
        // that minute lasts. The message names no places, so the player is shown as unranked.
        Game.Receive(Command_Rank, new RankData { mType = 1, mRefreshTime = now + 30 * TimeSpan.MillisecondsPerDay + 60_000 });
        Assert.StartsWith("刷新时间: 25920", form.Text("Content/PanelTime/TextRefreshTime"));
        Assert.Equal(("未上榜", true), (form.Text("Content/PanelMy/TextRank"), form.Shows("Content/Panel1/TextNone")));

        // The refresh falls due three seconds from now, but the form is closed before that. After
        // five seconds the one request from its opening must still be the only one.
        Game.Receive(Command_Rank, new RankData { mType = 1, mRefreshTime = now + 3000 });
        Game.Close(UIFormId.RankForm);
        Game.Wait(5);
        Assert.Single(Game.Sent, request => request.Command == Command_Rank);
    }

    [Fact]
    public void A_board_that_is_open_at_the_end_of_its_week_goes_on_with_the_next()
    {
        Game.Open(UIFormId.RankForm);
        Game.Settle();
        var end = EndOfWeek();
        // Stops five seconds short of the week's end, so that the wait of ten seconds crosses it
        // with the form open.
        Game.Device.Sleep(TimeSpan.FromMilliseconds(end - GMTimeUtils.CurrentTimeMillis() - 5000));
        Game.Wait(10);

        Assert.Equal(end + 7 * TimeSpan.MillisecondsPerDay, EndOfWeek());

        // Reads the Dao afresh at each call, so the old end has to be kept in a variable before
        // time moves on.
        static long EndOfWeek() => RankDao.Instance.GetRankDataByType(RankData.Stages)!.mEndTime;
    }

    [Fact]
    public void Week_rush_and_season_pay_their_places_by_mail_and_lend_their_frames()
    {
        // Joining comes before the clock moves, as the league pays its 70 only to those who take
        // part in the season.
        Game.OnServer(Server.League.Join);
        Game.PassDays(14);
        Game.Ask(Command_AllMail);
        Game.Ask(Command_AvatarInfo);

        // One day was played, which brings the residents to 345 at most. Only the player has joined the league.
        (string Title, int Diamonds)[] prizes = [("排行榜结算", 20), ("冲榜奖励：登高榜", 30), ("跨服联赛结束", 70)];
        var mails = MailDao.Instance.Mails;
        // Single makes a prize that is paid twice fail, as well as one that is missing.
        Assert.Equal(prizes, prizes.Select(prize => (prize.Title, mails.Single(mail => mail.mTitle == prize.Title).GoodsDatas[0].mCount)));
        Assert.Equal([1, 9, 10, 12], UserDao.Instance.ListAllFrameData.Select(frame => frame.mFrameId));
        // Membership ends with the season; the player has to join again for the next.
        Assert.Equal(EnumCrossServerLeagueStatus.NoJoin, League.Status);
    }

    [Fact]
    public void The_merge_s_race_pays_by_the_stages_at_its_end_and_only_once()
    {
        Game.PassDays(16);
        // The stage jumps on the race's last day, after sixteen days at 400, so first place can
        // only come from the standing at its end.
        Game.OnServer(player => Battle.Record(player).mMaxMapLevel = 5000);
        Game.PassDays(1);
        // One more day passes after the prize was paid; a repeated settlement would put a second
        // mail in the box and fail Assert.Single.
        Game.PassDays(1);
        Game.Ask(Command_AllMail);

        var prize = Assert.Single(MailDao.Instance.Mails, mail => mail.mTitle == "冲榜奖励：同路冲层");
        Assert.Equal((true, 35), (prize.mContent.Contains("第1名"), prize.GoodsDatas[0].mCount));
    }

    [Fact]
    public void The_open_rush_form_follows_the_turn_of_the_events()
    {
        var form = Game.Open(UIFormId.RushRankingForm)[RushPage];
        var own = form["MyRank/MyRanking/RankingItem/Bg"];
        Assert.Equal(("层数", "2", "x30"), (form.Text("List/ListTitle"), own.Text("Ranking"), own.Text("RewardButton")));

        Game.Device.Sleep(TimeSpan.FromDays(3));
        Game.Wait(2);
        // The event that follows ranks by another value, for which the player has no place. The
        // reward button must vanish and not keep the x30 of the last one.
        Assert.Equal(("宠物总等级", "未上榜", false), (form.Text("List/ListTitle"), own.Text("Ranking"), own.Shows("RewardButton")));
    }

    [Fact]
    public void Only_the_diamonds_spent_during_their_event_count_for_it()
    {
        Game.OnServer(player => Inventory.Give(player, Diamond, 100));
        // Spent before the event opens, so these 40 must stay out: the ranking shows the later 25
        // and not 65.
        Game.OnServer(player => Inventory.Take(player, Diamond, 40));
        Game.PassDays(18);
        Game.OnServer(player => Inventory.Take(player, Diamond, 25));
        RushRankingDao.Instance.PullRushRankingData(7);
        Game.Settle();

        var open = Assert.Single(RushRankingDao.Instance.GetAllRushRankingItemData());
        Assert.Equal((7, 25), (open.mId, open.mMyRankingData.mNum));
    }

    [Fact]
    public void A_relive_from_the_league_s_form_joins_it_and_nothing_of_it_outlives_the_log_out()
    {
        Game.OnServer(player => Profiles.Record(player).mRoleLevel = 500);
        Game.Relogin();
        // Taken before joining, as the measure for the bonus: the league's 10 is divided by 60 and
        // adds about 0.1667 to the recovery.
        var recovery = UserDao.Instance.RecoveryMP;
        Game.Open(UIFormId.CrossServerLeagueEnterForm).Tap("Main/CrossServerLeagueEnter/Enter");
        Relive();
        Assert.Equal(EnumCrossServerLeagueStatus.Join, League.Status);
        Assert.Equal(1, Game.Lifetime(TaskEvent.LeagueRelives));
        Assert.Equal(10, LeagueBonus);
        Assert.Equal(recovery + 10 / 60f, UserDao.Instance.RecoveryMP, precision: 4);

        Game.Open(UIFormId.CrossServerLeagueInfoForm);
        Assert.Equal((1, 10), (League.Rank, League.GetRank().Count));

        const int WeeklyRelives = 117;
        // Sets the level again, as before the first relive, and logs in anew so that the client
        // knows of it. This time the relive starts from its own form, and it counts for the league
        // all the same.
        Game.OnServer(player => Profiles.Record(player).mRoleLevel = 500);
        Game.Relogin();
        Game.Open(UIFormId.HeroReliveForm);
        Relive();
        Assert.Equal((2, 2), (Game.Lifetime(TaskEvent.LeagueRelives), ActiveTaskDao.Instance.GetActivetaskData(WeeklyRelives)!.Progress.mNum));

        PlayerService.Instance.OnBackToLogin();
        Game.Settle();
        // The log-out must clear status, rank, list and bonus together, or the next player to log
        // in on this client would begin with them.
        Assert.Equal((EnumCrossServerLeagueStatus.Unknown, 0, 0), (League.Status, League.Rank, League.GetRank().Count));
        Assert.Equal(0, LeagueBonus);

        // Expects HeroReliveForm to be open already, whether the league's entry or the test itself
        // brought it up, and waits until the relive has run its course.
        void Relive()
        {
            Game.Form(UIFormId.HeroReliveForm).Tap("Content/Button");
            Game.Form(UIFormId.HeroReliveReadyForm).Tap("ContentNode/Bottom/BtnYellow1");
            Game.Wait(8);
        }
    }

    [Fact]
    public void The_league_shows_its_prizes_by_the_leader_s_stage_to_a_player_who_has_yet_to_join()
    {
        Game.Server.For(Other.RoleId, player =>
        {
            // At 501 the first prize is 85, whereas at 500 it would be 70. The player stands at
            // 400 and has not joined, so 85 proves that the leader's stage decides.
            Battle.Record(player).mMaxMapLevel = 501;
            Server.League.Join(player);
        });

        Game.Open(UIFormId.CrossServerLeagueEnterForm).Tap("Main/CrossServerLeagueEnter/Content/Bg/Bg/Reward");

        var prizes = Game.Form(UIFormId.CrossServerLeagueRewardForm)["Main/CrossServerLeagueReward/Rewards/Viewport/Content"];
        Assert.Equal("85", prizes.Text("0/Reward"));
    }

    [Fact]
    public void A_rival_from_another_area_has_the_same_place_in_the_league_s_ranking_and_in_the_profile()
    {
        Game.PassDays(2);
        Game.OnServer(Server.League.Join);
        var rival = Game.Server.Run(world =>
        {
            var player = world.CreatePlayer(areaId: 2);
            Battle.Record(player).mMaxMapLevel = Stage + 1;
            Server.League.Join(player);
            return player.RoleId;
        });

        Game.Open(UIFormId.CrossServerLeagueInfoForm);
        var profile = Game.Ask(Command_PullPlayerInfo, new SocialRoleData(rival)).Read<RspHeroData>().HeroInfo!;

        // The list may hold a null for its gap, hence the careful access while searching for the
        // rival.
        Assert.Equal(League.GetRank().Single(place => place?.mRoleId == rival)!.mIndex, profile.mContestRanking);
    }

    [Fact]
    public void The_league_s_pages_follow_the_end_of_their_season()
    {
        var rules = Game.Open(UIFormId.CrossServerLeagueEnterForm)["Main/CrossServerLeagueEnter/Titile"];
        var times = rules.Text("ReadyTime");
        Game.PassDays(14);
        // The form stays open over the season's end and has to write the new times by itself.
        Assert.NotEqual(times, rules.Text("ReadyTime"));

        Game.OnServer(Server.League.Join);
        Game.Open(UIFormId.CrossServerLeagueInfoForm);
        Game.PassDays(14);
        Assert.False(Game.IsOpen(UIFormId.CrossServerLeagueInfoForm));
    }

    /// <summary>
    /// A null marks the gap. Own rank 11 puts it after the fifth place and before the player; with
    /// only two places sent, rank 12 puts it at the end. Own rank 10 still joins on without one,
    /// and 0, which is no place at all, needs none.
    /// </summary>
    [Fact]
    public void The_gap_of_the_league_s_ranking_stands_behind_the_first_five_or_behind_a_shorter_list()
    {
        (int[] Sent, int Own, int?[] Shown)[] cases =
        [
            ([1, 2, 3, 4, 5, 11], 11, [1, 2, 3, 4, 5, null, 11]), ([1, 2, 10], 10, [1, 2, 10]), ([1, 12], 12, [1, 12, null]), ([1], 0, [1]),
        ];
        foreach (var (sent, own, shown) in cases)
        {
            // Places other than the player's get role id 1. In the last case no rank equals 0, so
            // nobody is the player and League.Rank must be 0.
            var places = sent.Select(rank => new CrossServerLeagueRankData { mIndex = rank, mRoleId = rank == own ? Game.Role : 1 });
            Game.Receive(Command_CrossServerLeagueRank, new NetArray<CrossServerLeagueRankData>(places));

            Assert.Equal(shown, League.GetRank().Select(place => place?.mIndex));
            Assert.Equal(own, League.Rank);
        }
    }

    [Fact]
    public void A_rank_has_the_reward_of_its_bracket_and_aims_at_the_one_before()
    {
        (int Stage, int Rank, int Now, int Next)[] cases =
            [(500, 1, 70, 0), (500, 4, 40, 50), (500, 10, 40, 50), (501, 2, 70, 85), (500, 1001, 0, 6)];

        // Ranks 4 and 10 share a bracket: both have 40 and aim at 50. The first has nothing above
        // it and gets 0. Rank 2 at stage 501 has 70 and aims at 85, while 1001 is beyond the
        // prizes and aims at the lowest, 6.
        Assert.Equal(cases, cases.Select(one =>
            (one.Stage, one.Rank, Diamonds(one.Stage, one.Rank, false), Diamonds(one.Stage, one.Rank, true))));

        // No reward at all counts as 0, which covers both the leader's next prize and a rank
        // without one.
        static int Diamonds(int stage, int rank, bool isNext) => League.GetReward(stage, rank, isNext).FirstOrDefault()?.nums ?? 0;
    }
}
