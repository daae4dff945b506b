/*
 * Tests the step into the third tier, with its wait, its price in diamonds and its order by
 * groups, and then the redraw of the skill that comes with it. Start fills the roster with (tier,
 * level) pairs in the order of their ids, from 1, and prepare changes the player's data on the
 * server. Time is moved by putting the device to sleep. The redraw tests begin in OpenRedraw,
 * which leaves a known skill and known pieces.
 */
using static Tavoro.Hotfix.Constant.SocketKey;
using static Tavoro.Hotfix.EnumThreeStatus;
using static Tavoro.Tests.BareBattle;

namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

// The first four mercenaries are the first group. They wait four hours, and a redraw costs 6 pieces more than the one before.
public sealed class AwakeningTests : MercenaryTest
{
    const int Diamond = 10002, OwnPiece = 12101, CommonPiece = 10200;
    const string Buttons = "Main/Reset/Button", CloseButton = "CommonBg1/Bg/Close";

    static MercenaryThreeSkillDao Three => MercenaryThreeSkillDao.Instance;

    [Fact]
    public void The_wait_begins_at_the_top_of_the_second_tier_and_ends_in_a_free_entry_with_a_skill()
    {
        Start([(2, Top - 1)], gold: new(1, 645));
        Row(1).Tap("Upgrade");
        Assert.Equal((true, true), (Row(1).Shows("Max"), Row(1).Shows("ThreeProgress")));
        // The wait has only begun, so an entry without gold is too early; one that offers gold is
        // a bad argument even now.
        Assert.Equal([ErrorCode.TooEarly, ErrorCode.BadArgument], [Enter(gold: 0), Enter(gold: 2.7f)]);

        Roster.Tap("Guide/Three");
        var form = Game.Form(UIFormId.MercenaryThreeForm)["Main/Three/Skill"];
        // One diamond for each minute left: four hours are 240.
        Assert.Equal("240", form.Text("Progress/DiamondEnter/Num"));

        var (gold, diamonds) = (User.Money, Held(Diamond));
        Game.Device.Sleep(TimeSpan.FromHours(4));
        form.Tap("Progress/FreeEnter");
        Assert.Equal(((3, 1), "3转技能", gold, diamonds), (Standing(1), form.Text("Tips"), User.Money, Held(Diamond)));
        var sources = TempPropertyDao.Instance.GetAllSystemProperty(ThreeSkill.Of(Mercenary(1))!.Info.PropertyId);
        Assert.Contains(HaveTempPropertySystemType.MercenaryThreeSkill, sources.Keys);

        int Enter(float gold) =>
            Game.Ask(Command_MercenaryUpgradeLevel, new UpgradeLevelReqData { mConfigId = 1, mLevel = 1, mNeedKey = gold }).Error;
    }

    [Fact]
    public void The_last_of_a_group_pays_for_each_started_minute_and_lets_the_next_group_begin()
    {
        Start([(3, 1), (3, 1), (3, 1), (2, Top), (2, Top), (2, 9)], prepare: player => Inventory.Give(player, Diamond, 100));
        var diamonds = Held(Diamond);
        Assert.Equal(WaitLast, Three.GetThreeStatus(Mercenary(5)));
        // The fourth has not entered yet, so this request must have no effect: the fifth is still
        // waiting below, and only the fourth's price is gone.
        Three.ReqEnter(5, isFree: false);
        Game.Settle();

        // Ninety seconds are left, which is two started minutes and so 2 diamonds. Being half a
        // minute from either boundary, the price does not change with the little time that
        // settling takes.
        Game.Device.Sleep(TimeSpan.FromHours(4) - TimeSpan.FromSeconds(90));
        Three.ReqEnter(4, isFree: false);
        Game.Settle();
        Assert.Equal([End, WaitTime, Unknown], new[] { 4, 5, 6 }.Select(id => Three.GetThreeStatus(Mercenary(id))));
        Assert.Equal(diamonds - 2, Held(Diamond));
    }

    [Theory]
    [InlineData("Curr")]
    [InlineData("New")]
    public void A_redraw_takes_own_pieces_first_and_waits_over_a_login_for_the_choice(string choice)
    {
        var form = OpenRedraw().Tap($"{Buttons}/Reset");
        // The price of 6 takes all 4 own pieces and then 2 of the 20 common ones. The form cannot
        // be closed while a choice is open, and a second redraw is refused.
        Assert.Equal((0, 18, false), (Held(OwnPiece), Held(CommonPiece), form.Shows(CloseButton)));
        Assert.NotEqual(0, Game.Ask(Command_MercenaryThreeSkillReset, new NetIntValue(1)).Error);
        // Read before the choice is made, since the draw is random; the current skill is the one
        // OpenRedraw has set.
        var expected = choice == "New" ? (Mercenary(1).mNewThreeSkillId, Mercenary(1).mNewThreeSkillLevel) : (1, 2);

        Relogin();
        form = Open(UIFormId.MercenaryThreeSkillResetForm).Tap($"{Buttons}/{choice}");
        Game.Until(() => form.Shows(CloseButton), seconds: 1.5);
        Assert.Equal((expected, "12"), ((Mercenary(1).mThreeSkillId, Mercenary(1).mThreeSkillLevel), form.Text($"{Buttons}/Reset/Num")));

        // A day later the price has fallen from 12 to 6 again, while the chosen skill stays.
        Game.Device.Sleep(TimeSpan.FromDays(1));
        Game.Until(() => form.Text($"{Buttons}/Reset/Num") == "6");
        Relogin();
        Assert.Equal((expected, 6), ((Mercenary(1).mThreeSkillId, Mercenary(1).mThreeSkillLevel), Three.GetResetCost(Mercenary(1))));
    }

    [Theory]
    [InlineData(true, 0.2)]
    [InlineData(false, 3.2)]
    public void The_choice_comes_back_after_a_refusal_or_without_an_answer(bool isRefused, double seconds)
    {
        var form = OpenRedraw().Tap($"{Buttons}/Reset");
        // Settling on the server behind the client's back leaves nothing to choose, so the
        // client's choice is refused. Going offline instead leaves it without an answer.
        if (isRefused) Game.Server.For(Game.Role, player => Mercenaries.Demand(player, 1).SettleThreeSkill(takesNew: false));
        else SocketManager.Instance.ForceOffline();

        form.Tap($"{Buttons}/New");
        // Without an answer the button must be hidden at first, or the wait below would prove
        // nothing.
        Assert.Equal(isRefused, form.Shows($"{Buttons}/New"));
        Game.Until(() => form.Shows($"{Buttons}/New") && form.Shows($"{Buttons}/Curr"), seconds);
    }

    [Fact]
    public void Skills_of_one_property_combine_and_a_grade_that_the_table_lacks_gives_nothing()
    {
        Start([(3, 1), (3, 1), (3, 1)], prepare: player =>
        {
            // All three get the same skill, and so the same property, but each a different grade.
            foreach (var (mercenary, grade) in Mercenaries.Hired(player).Zip([0, 2, 6]))
            {
                mercenary.mThreeSkillId = 1;
                mercenary.mThreeSkillLevel = grade;
            }
        });
        Near(10 * 60, Store.GetMultiple(needMercenaryEquipMultiple: false));
    }

    View OpenRedraw()
    {
        Start([(3, 1)], prepare: player =>
        {
            var mercenary = Mercenaries.Demand(player, 1);
            mercenary.mThreeSkillId = 1;
            mercenary.mThreeSkillLevel = 2;
            // Four own pieces are fewer than the price of 6, so a redraw has to touch both kinds.
            Inventory.Give(player, OwnPiece, 4);
            Inventory.Give(player, CommonPiece, 20);
        });
        Row(1).Tap("Head");
        Game.Form(UIFormId.MercenaryEquip).Tap("Main/Info/Skill/Viewport/Content/0/Reset");
        return Game.Form(UIFormId.MercenaryThreeSkillResetForm);
    }
}
