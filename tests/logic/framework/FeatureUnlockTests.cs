/*
 * Checks when a game feature counts as open, shown or locked, and when its unlocking is announced.
 * A four-row table stands in the staged logic, and the tests move the highest map level in
 * BattleDao, which SystemDao reads. Tips and announced ids are collected by the handlers attached
 * in the constructor. Announcements need a battle level event and an Update, which Reach supplies,
 * or the passing of game time.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.Notification;

public sealed class FeatureUnlockTests : IDisposable
{
    const int Always = 1;
    const int AtFifty = 2;
    const int HiddenUntilSixty = 3;
    const int NotOffered = 4;
    const int WithoutRow = 9;

    /// <summary>
    /// Stands first because field initializers run in textual order, and SystemDao.Instance is read
    /// right after it.
    /// </summary>
    readonly StagedLogic game = new(new DataTableComponent().Fill<GMSystemInfo>(
        "1 - a 0 0 true true 0", "2 - b 1 50 true true 0", "3 - c 1 60 false false 0", "4 - d 2 0 true true 0"));

    readonly SystemDao features = SystemDao.Instance;
    readonly List<string> tips = [];
    readonly List<int> announced = [];

    public FeatureUnlockTests()
    {
        UiManager.Instance.TipShown += tips.Add;
        new Subscriptions().On<int>(EventId_System, SystemOpen, announced.Add);
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(Always, 0, true, true, "", "未知")]
    [InlineData(WithoutRow, 0, true, true, "", "未知")]
    [InlineData(AtFifty, 49, false, true, "50层开启", "50层开启")]
    [InlineData(AtFifty, 50, true, true, "", "50层开启")]
    [InlineData(HiddenUntilSixty, 59, false, false, "60层开启", "60层开启")]
    [InlineData(NotOffered, 999, false, true, "敬请期待", "敬请期待")]
    [InlineData(0, 999, false, false, "", "未知")]
    public void The_row_decides_and_explains(int id, int level, bool isOpen, bool isShown, string tip, string rule)
    {
        BattleDao.Instance.mBattleData.mMaxMapLevel = level;

        // Only the first call asks for a tip; since the tips are joined and compared with one
        // text, a tip from the red-dot check would show up as a repeat.
        Assert.Equal((isOpen, isOpen, isShown), (features.SystemIsOpen(id, true), features.SystemIsShowRed(id), features.SystemIsShow(id)));
        Assert.Equal((tip, rule), (string.Concat(tips), features.UnlockStr(id)));
    }

    [Fact]
    public void The_developers_switch_opens_everything()
    {
        // The lock is set first to show that the switch overrides it, as well as level limits and
        // id 0.
        features.SetLock(Always, true);
        features.isOpenAllSystem = true;

        Assert.All([0, Always, AtFifty, HiddenUntilSixty, NotOffered], id => Assert.True(features.SystemIsOpen(id)));
    }

    [Fact]
    public void A_lock_closes_without_a_tip_and_its_end_is_announced_once()
    {
        features.SetLock(Always, true);
        features.SetLock(Always, true);
        Assert.False(features.SystemIsOpen(Always, true));

        features.SetLock(Always, false);
        features.SetLock(Always, false);
        // The announcement is queued, so without this Update the list would still be empty.
        game.Logic.Update();

        Assert.Empty(tips);
        Assert.Equal([Always], announced);
    }

    [Fact]
    public void Quick_levels_are_checked_at_once_and_then_after_a_second()
    {
        Reach(50);
        // Falls within a second of the first check, so id 3 waits: absent after 0.9 s, present
        // after 1.1 s.
        Reach(60);
        game.Wait(0.9);
        Assert.Equal([AtFifty], announced);

        game.Wait(0.2);
        Assert.Equal([AtFifty, HiddenUntilSixty], announced);
    }

    [Fact]
    public void A_tutorial_holds_an_announcement_back_and_a_new_login_repeats_all()
    {
        GuideDao.Instance.Guiding = true;
        Reach(60);
        GuideDao.Instance.Guiding = false;
        // Ending the tutorial and waiting does not release id 3; the next level event does.
        game.Wait(2);
        Assert.Equal([AtFifty], announced);

        Reach(61);
        features.RstData();
        // No wait separates this from the previous Reach, so the reset must clear the one-second
        // delay along with the list of announced ids.
        Reach(61);
        Assert.Equal([AtFifty, HiddenUntilSixty, Always, AtFifty, HiddenUntilSixty], announced);
    }

    void Reach(int level)
    {
        BattleDao.Instance.mBattleData.mMaxMapLevel = level;
        GMNotification.Push(this, EventId_BattleMaxLevelUpdate);
        game.Logic.Update();
    }
}
