/*
 * Checks what a player gets for time spent away and how the daily blessing follows the calendar.
 * Most absences go through ComeBackAfter, which returns to the login, moves the device's clock,
 * logs in and waits for the earnings form; the tests then claim there and compare money, eggs,
 * levels and MP, often after another login so that the saved state counts. The tests of the
 * blessing start at stage 24 or 25, around its opening, and move the clock by whole days or to a
 * chosen hour.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>The earnings of an absence, and the blessing of the day. The clock begins on a Monday.</summary>
public sealed class AwayTests() : HeroTest(new() { PopUps = true })
{
    const string Earnings = "Content/OfflineInfo";

    // Pay begins at 1860 seconds. The expected levels per half hour are 6 at reach 100 and 8 at
    // reach 1000, counted for 24 half hours at most, so 30 hours bring 24 * 8 = 192. The reach
    // caps the result: from level 20 a reach of 30 leaves 10 levels, and a reach of 1 leaves 0
    // rather than a negative number.
    [Theory]
    [InlineData(1859, 100, false, 0, 0)]
    [InlineData(1860, 100, true, 6, 0)]
    [InlineData(8 * 3600, 1000, true, 16 * 8, 1)]
    [InlineData(30 * 3600, 1000, true, 24 * 8, 2)]
    [InlineData(8 * 3600, 30, true, 10, 1)]
    [InlineData(8 * 3600, 1, true, 0, 1)]
    public void Half_hours_bring_levels_up_to_the_reach_and_hours_bring_eggs(int seconds, int reach, bool pays, int levels, int eggs)
    {
        var away = new TimeAway(seconds * 1000L, ParamDao.Instance);

        Assert.Equal((pays, eggs), (away.Pays, away.Eggs));
        if (pays) Assert.Equal(levels, away.Levels(20, reach));
    }

    [Theory]
    [InlineData("BtnReceive", 1)]
    [InlineData("BtnAdd", 2)]
    public void After_eight_hours_the_game_greets_the_player_with_the_earnings_once(string button, int shares)
    {
        Become(stage: 24, heroLevel: 100, player => Battle.Record(player).mMapLevel = 5);
        var (eggs, dps) = (Held(ArticleType.PegEgg), (double)Dao.HeroDps);
        // The highest level whose 5 * 4.4 * 1.37^level does not exceed 150 seconds of the party's
        // damage; the cast drops the fraction. The form shows the gain from level 5, hence reach -
        // 5.
        var reach = (int)Math.Log(dps * 150 / (5 * 4.4), 1.37);
        ComeBackAfter(TimeSpan.FromHours(8));

        var form = Game.Form(UIFormId.OfflineForm)[Earnings];
        Assert.Equal(("离线时长: 8小时0分钟", $"{reach - 5}"), (form.Text("ImgTimeBg/TextTime"), form.Text("NodeAddition/ImageCard1/TextFloor")));
        var bosses = 0L;
        // Listens from before the claim, because levels gained by absence must not count as beaten
        // bosses, neither here nor in the server's lifetime total.
        new Subscriptions().OnTaskEvent((kind, amount) => bosses += kind.Id == TaskEvent.BossesBeaten ? amount.Num : 0);
        form.Tap(button);
        if (shares > 1) form.Tap("BtnReceive");
        Game.Wait(1);
        // Progress has to be saved and settled before the server's total is read, or a wrong count
        // might not have arrived yet.
        TaskEventDao.Instance.SaveProgress();
        Game.Settle();
        Assert.Equal((0, 0), (bosses, Game.Server.For(Game.Role, player => TaskEvents.Lifetime(player, TaskEvent.BossesBeaten))));
        // A second claim of the same earnings is refused with 50401.
        Assert.Equal(50401, Game.Ask(Command_SendOfflineProfit, OfflineDao.Instance.mOfflineData).Error);
        Game.Relogin();
        Game.Wait(1);

        BareBattle.Near(shares * 6 * (0.03 * 5 * Math.Pow(1.37, reach) + reach * 0.002), User.Money);
        // Both buttons end at level 24: the doubled share applies to money and eggs, not to
        // levels.
        Assert.Equal((24, eggs + shares), (Dao.mBattleData.mMapLevel, Held(ArticleType.PegEgg)));
        Assert.False(Game.IsOpen(UIFormId.OfflineForm));
    }

    // With an attack of 0.001 the level stays at 1, and the money is the reward property alone, 6
    // * 5 = 30. The link is cut before the tap, so the claim has to arrive over a later
    // connection.
    [Fact]
    public void A_party_too_weak_for_the_first_boss_earns_no_levels_and_its_claim_outlives_a_dead_link()
    {
        ComeBackAfter(TimeSpan.FromHours(1), power: [(EnumPropertyType.ClickAttack, 0.001), (EnumPropertyType.OfflineReward, 5)]);
        var form = Game.Form(UIFormId.OfflineForm)[Earnings];

        Game.Server.CutLink(Game.Role);
        form.Tap("BtnReceive");
        Game.Until(() => User.Money > BigNum.zero);

        Assert.Equal((1, 6 * 5), (Dao.mBattleData.mMapLevel, (int)User.Money));
    }

    // Closing the form counts as the claim, so in that case the form must not return after the
    // restart. In the other case it must come back and pay then.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Earnings_and_MP_come_once_although_the_program_ends_on_their_form_or_right_after_the_claim(bool isClaimed)
    {
        Become(stage: 24, heroLevel: 100, player =>
        {
            Battle.Record(player).mMapLevel = 5;
            RecoverWhileAway(player);
        });
        User.CostMP(User.MP);
        var eggs = Held(ArticleType.PegEgg);
        ComeBackAfter(TimeSpan.FromHours(8));
        var gold = (double)new BigNum(OfflineDao.Instance.mOfflineData.mMoney);
        // Eight hours are 480 minutes, which at one MP in five minutes give 96. They are spent
        // again at once, so that a second grant after the restart would show as more than 10.
        Assert.InRange(User.MP, 96, User.MaxMP);
        User.CostMP(User.MP);

        if (isClaimed) UiManager.Instance.CloseForm(UIFormId.OfflineForm);
        Game.QuitAndReturn();
        Assert.Equal(!isClaimed, OfflineDao.Instance.ShowOfflineForm());
        Assert.InRange(User.MP, 0, 10);
        if (!isClaimed) Game.Form(UIFormId.OfflineForm).Tap($"{Earnings}/BtnReceive");
        Game.Ask(Command_HeartBeat);
        Game.Settle();
        Game.Relogin();
        Game.Ask(Command_HeartBeat);

        BareBattle.Near(gold, User.Money);
        Assert.Equal((eggs + 1, false), (Held(ArticleType.PegEgg), OfflineDao.Instance.ShowOfflineForm()));
    }

    // Reads the MP while the notice form is the furthest the login has come, so recovery must not
    // wait for the player to go on from there.
    [Fact]
    public void MP_has_recovered_even_if_the_program_ends_while_the_notices_stand()
    {
        Become(stage: 24, heroLevel: 100, RecoverWhileAway);
        User.CostMP(User.MP);
        PlayerService.Instance.OnBackToLogin();
        Game.Settle();
        Game.Device.Sleep(TimeSpan.FromHours(8));
        Game.LogIn();
        Game.Form(UIFormId.NoticeForm);
        Assert.InRange(User.MP, 96, User.MaxMP);
    }

    // Sends an inflated claim past the form. One hour is two half hours of 10000 / 450 + 6 = 28
    // levels, so level 1 becomes 57; the eggs stay as they were and the money stays below 1e13.
    [Fact]
    public void The_server_cuts_a_claim_to_what_can_have_been_earned()
    {
        Become(stage: 5000, more: player => Battle.Record(player).mMapLevel = 1);
        ComeBackAfter(TimeSpan.FromHours(1));
        var eggs = Held(ArticleType.PegEgg);
        var level = 0;

        Game.OnServer(player =>
        {
            player.Ask(Command_SendOfflineProfit, new OfflineData { mMoney = "1e300", mEggNum = 99, mOfflineLevel = 4000 });
            level = Battle.Record(player).mMapLevel;
        });

        Assert.Equal((1 + 2 * (10_000 / 450 + 6), eggs), (level, Held(ArticleType.PegEgg)));
        Assert.InRange((double)User.Money, 1, 1e13);
    }

    // Stage 24 has no blessing and stage 25 has Monday's gold bonus of 1.25. A day later that
    // bonus is gone and Tuesday's 1.5 for mercenaries holds. The form appears after the earnings
    // are claimed, and not at a second login on the same day.
    [Fact]
    public void The_blessing_begins_at_its_stage_turns_at_midnight_and_shows_itself_once_a_day()
    {
        Become(stage: 24);
        Assert.Equal(1, Total(EnumPropertyType.AllGoldAdd));
        Dao.NextLevel();
        Game.Wait(1.1);
        Assert.Equal(1.25, Total(EnumPropertyType.AllGoldAdd));

        Sleep(TimeSpan.FromDays(1));
        Game.Wait(30);
        Assert.Equal((1, 1.5), (Total(EnumPropertyType.AllGoldAdd), Total(EnumPropertyType.AllMercenaryAttack)));

        NoticeDao.Instance.SetShow(true);
        Game.Relogin();
        Game.Form(UIFormId.OfflineForm).Tap($"{Earnings}/BtnReceive");
        Game.DismissRewards();
        Assert.Equal("周二", Game.Form(UIFormId.DailyBuffForm).Text("ContentNode/DailyBuff/CommonBg/Bg/BgLight/DesBg/DayOfWeekNode"));
        Game.Relogin();
        Game.Wait(1);
        Assert.False(Game.IsOpen(UIFormId.DailyBuffForm));
    }

    // The form is opened on Monday and read through the same view on Tuesday, without being opened
    // again.
    [Fact]
    public void An_open_blessing_follows_the_day()
    {
        Become(stage: 25);
        var form = Game.Open(UIFormId.DailyBuffForm);
        Sleep(TimeSpan.FromDays(1));
        Assert.Equal("周二", form.Text("ContentNode/DailyBuff/CommonBg/Bg/BgLight/DesBg/DayOfWeekNode"));
    }

    // Counted from Monday, the rows are Wednesday, Friday and Sunday; Friday is the one that
    // grants neither kind of automatic play.
    [Theory]
    [InlineData(2, "庆典祝福", 0, 1)]
    [InlineData(4, "讨伐日", 0, 0)]
    [InlineData(6, "歇脚日", 1, 0)]
    public void Festival_and_weekend_grant_automatic_play_for_their_days(int days, string title, int skills, int weakPoints)
    {
        Become(stage: 25);

        Sleep(TimeSpan.FromDays(days));

        Assert.Equal(title, DailyBuffDao.Instance.Title);
        Assert.Equal(skills, User.GetGameData(EnumGameData.HeroAutoUseSkill));
        Assert.Equal(weakPoints, User.GetGameData(EnumGameData.HeroAutoClickCritical));
    }

    [Fact]
    public void The_festival_counts_down_all_its_hours()
    {
        NoticeDao.Instance.SetShow(true);
        Become(stage: 25);
        Game.Form(UIFormId.DailyBuffForm).Tap("ContentNode/DailyBuff/CommonBg/Bg/Close");
        // Moves to Wednesday 22:30. The festival ends as Friday begins, 25 and a half hours later,
        // so the hours must run past 24 instead of wrapping into a day.
        Sleep(GMTimeUtils.CurrentNetTime.Date.AddDays(2).AddHours(22.5) - GMTimeUtils.CurrentNetTime);

        Assert.StartsWith("剩余时间:25:29:", Game.Open(UIFormId.DailyBuffForm).Text("ContentNode/FestivalBuff/CountDown"));
    }

    /// <summary>Lets the player recover one MP in five minutes of absence.</summary>
    internal static void RecoverWhileAway(Player player) => Talents.Record(player).mTalentItems = [new() { mID = 1113, mLevel = 5 }];

    // Leaves, lets the time pass and comes back until the earnings form is open, so the absence
    // must be long enough to pay. The power is granted once the player's data has arrived and
    // before the form is awaited.
    void ComeBackAfter(TimeSpan time, (EnumPropertyType, double)[]? power = null)
    {
        PlayerService.Instance.OnBackToLogin();
        Game.Settle();
        Game.Device.Sleep(time);
        NoticeDao.Instance.SetShow(true);
        Game.PressStart();
        Game.Until(() => PlayerService.Instance.GetAllData != null);
        Scene.Grant(power ?? []);
        Game.Until(() => Game.IsOpen(UIFormId.OfflineForm));
    }
}
