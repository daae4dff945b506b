/*
 * Checks how talent points are spent, refused and freed. OpenWith writes points, resets and levels
 * into the server's record before it opens the talent page, so the tests there start from a known
 * state and read the outcome from labels, property totals and a new login. The theory on upgrades
 * skips the page and sends the command itself.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class TalentTests : HeroTest
{
    const string Main = "Main/Talent";

    static TalentDao Talents => TalentDao.Instance;

    /// <summary>
    /// Three points end as two levels of 1001 and one of 1004: Restore undoes the first Add, and
    /// the fifth finds no point left. The attack total stays at 1 until the upgrade is confirmed.
    /// </summary>
    [Fact]
    public void Added_levels_open_further_talents_and_give_power_only_once_confirmed()
    {
        var form = OpenWith(points: 3);
        form.Tap("InfoRoot/Add").Tap("ButtonRoot/Restore").Tap("InfoRoot/Add").Tap("InfoRoot/Add");
        form.Tap("PageRoot/Page1/4").Tap("InfoRoot/Add").Tap("InfoRoot/Add");
        Assert.Equal(("0/3 可用天赋点", 1), (form.Text("InfoRoot/Tips"), Total(EnumPropertyType.ClickAttack)));

        // Asked for here and once more through the button, the upgrade must still count once: the
        // login below finds levels 2 and 1.
        Talents.ReqUpgrade();
        form.Tap("ButtonRoot/Apply");
        Assert.Equal(2.25, Total(EnumPropertyType.ClickAttack), 1e-4);
        Game.Relogin();

        Assert.Equal((2, 1, 0), (Talents.GetTalent(1001).mLevel, Talents.GetTalent(1004).mLevel, Talents.GetLeftPoint(true)));
        Assert.Equal(2.25, Total(EnumPropertyType.ClickAttack), 1e-4);
    }

    /// <summary>
    /// The wishes are pairs of talent and levels. The first row names 1004 before 1001, on which it
    /// depends, so their order must not matter. Sixteen levels of 1001 pass with 17 points and fail
    /// with 16.
    /// </summary>
    [Theory]
    [InlineData(0, 30, 1004, 1, 1001, 2)]
    [InlineData(0, 17, 1001, 16)]
    [InlineData(20201, 16, 1001, 16)]
    [InlineData(20202, 30, 1002, 1)]
    [InlineData(20202, 30, 1001, 1, 1004, 5)]
    [InlineData(ErrorCode.HighestLevel, 99, 1001, 20, 1001, 6)]
    [InlineData(ErrorCode.BadCount, 30, 1001, -1)]
    [InlineData(ErrorCode.NoSuchRow, 30, 77, 1)]
    public void The_server_checks_points_parents_thresholds_and_levels(int error, int points, params int[] wishes)
    {
        Become(stage: 105, more: player => Server.Talents.Record(player).mTalentPoint = points);
        var levels = wishes.Chunk(2).Select(wish => new IntKeyIntValue(wish[0], wish[1]));
        var request = new TalentData.UpgradeTalentData { mValue = [.. levels] };

        Assert.Equal(error, Game.Ask(Command_TalentUpgrade, request).Error);
    }

    /// <summary>
    /// The price is 50 at no resets, 100 at one and 300 at five, where it no longer rises. An
    /// advert costs nothing and leaves the price at 100.
    /// </summary>
    [Theory]
    [InlineData(false, 0, 50, 100)]
    [InlineData(false, 5, 300, 300)]
    [InlineData(true, 1, 0, 100)]
    public void A_reset_frees_every_point_at_once_for_a_rising_price_or_for_an_advert(bool byAdvert, int resets, int paid, int nextPrice)
    {
        var form = OpenWith(points: 2, new() { mResetCount = resets, mTalentItems = [new() { mID = 1001, mLevel = 2 }] });
        var diamonds = Held(ArticleType.Diamond);
        Assert.Equal(0, Dot());

        form.Tap(byAdvert ? "ButtonRoot/AdReset" : "ButtonRoot/Reset");
        // After the advert nothing is left to free, so a tap on Reset must neither leave a
        // question open nor cost diamonds.
        if (!byAdvert) Game.Agree();
        else form.Tap("ButtonRoot/Reset");
        Game.Wait(1);

        Assert.False(Game.IsOpen(UIFormId.TipsForm));
        Assert.Equal(("2/2 可用天赋点", 1, 1), (form.Text("InfoRoot/Tips"), Total(EnumPropertyType.ClickAttack), Dot()));
        Assert.Equal((diamonds - paid, $"{nextPrice}"), (Held(ArticleType.Diamond), form.Text("ButtonRoot/Reset/Num")));

        static int Dot() => RedDotDao.Instance.RedDotCount((int)EnumSystemId.Talent);
    }

    [Fact]
    public void A_talent_that_the_table_has_lost_holds_no_points()
    {
        var form = OpenWith(points: 3, new() { mTalentItems = [new() { mID = 77, mLevel = 2 }, new() { mID = 1001, mLevel = 1 }] });

        Assert.Equal("2/3 可用天赋点", form.Text("InfoRoot/Tips"));
    }

    /// <summary>
    /// The points are the total, including those that the given levels have already used.
    /// </summary>
    View OpenWith(int points, TalentData? spent = null)
    {
        Become(stage: 105, more: player =>
        {
            var record = Server.Talents.Record(player);
            record.mTalentPoint = points;
            record.mResetCount = spent?.mResetCount ?? 0;
            record.mTalentItems = spent?.mTalentItems ?? [];
            Inventory.Give(player, ArticleType.Diamond, 300);
        });
        OpenPanel().Tap("BottomNode/Node2/talen");
        return Game.Form(UIFormId.TalentForm)[Main];
    }
}
