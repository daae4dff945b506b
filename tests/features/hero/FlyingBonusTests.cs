/*
 * Covers the flying pig and sheep: when they appear, what catching one pays and how the offer form
 * of the sheep behaves. One test waits for the flights to come by themselves; the others open the
 * flying form directly, mostly through Catch, or feed in server answers with Game.Pretend. Rewards
 * are checked against the client's data, and repeated claims against the error codes of the
 * server.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class FlyingBonusTests : HeroTest
{
    [Theory]
    [InlineData(20, 0, "")]
    [InlineData(21, 0, "Pig0 Pig1 Pig0")]
    [InlineData(21, 100, "Pig0 Pig1 Pig1 Pig0")]
    [Trait("kind", "slow")]
    public void From_stage_21_pig_and_sheep_take_turns_every_two_minutes(int stage, int secondSheep, string flights)
    {
        Become(stage);
        Scene.Grant((EnumPropertyType.SecondSheep, secondSheep));
        List<string> seen = [];

        // Flights due at 120, 240 and 360 seconds are looked at after 125, 250 and 375, so each
        // look finds a creature a few seconds into its flight. The active picture tells which one
        // it is, and a second sheep adds another Pig1 to the middle round.
        for (var round = 0; round < 3; round++)
        {
            Game.Wait(125);
            var flying = GameEntry.UI.GetUIForms(UIFormId.FlyPigForm)!;
            seen.AddRange(flying.Select(form => form.Logic.Node.Find("FlyNode").Children.Single(picture => picture.Active).Name));
        }

        Assert.Equal(flights, string.Join(' ', seen));
    }

    [Fact]
    public void The_pig_pays_gold_and_strikes_for_eight_seconds_and_no_second_one_follows_at_once()
    {
        Become(stage: 21);
        Scene.Grant((EnumPropertyType.FlyPigGold, 3));
        Scene.Toughen();

        Catch(EnumFlyEvent.FlyPig);
        // The leading 3 is the granted FlyPigGold; at stage 21 the sum comes to about 335 gold.
        BareBattle.Near(3 * (0.03 * 5 * Math.Pow(1.37, 21) + 21 * 0.002), User.Money);
        // Just past the eight seconds of strikes the health is noted; it must be below 20,000,
        // which shows that blows have landed, and stay the same for another second.
        Game.Wait(8.2);
        var hp = Dao.BattleEnemyHp;
        Game.Wait(1);

        Assert.True(hp < 20_000 && hp == Dao.BattleEnemyHp);
        Assert.Equal(ErrorCode.TooFrequent, Game.Ask(Command_PullFlyEvent, new FlyEventSendData(1)).Error);
    }

    [Fact]
    public void The_red_bag_uses_up_its_article_and_its_offer_pays_once_after_the_advert()
    {
        Become(stage: 21, more: player => Inventory.Give(player, ArticleType.RedBagSheep, 1));

        Catch(EnumFlyEvent.RedBagFlySheep);
        var form = Game.Form(UIFormId.FlySheepRewardForm);
        // The offer is read from the server's answer, so the test knows what to expect whatever
        // was drawn.
        var answer = Game.Received.Last(reply => reply.Command == Command_PullFlyEvent).Read<NetStringValue>();
        var offer = Assert.Single(Tool.GetRewards(answer.Value));
        // Noted before the claim, because the player may already own some of the offered article.
        var held = Held((ArticleType)offer.gid);
        form.Tap("Main/Buttons/Get");
        Game.Wait(1);

        Assert.Equal((0, held + offer.nums), (Held(ArticleType.RedBagSheep), Held((ArticleType)offer.gid)));
        Assert.Equal(ErrorCode.NotClaimable, Game.Ask(Command_PullFlyEventReward).Error);
    }

    [Fact]
    public void The_offer_of_a_sheep_hears_the_third_tap_of_the_finger_that_has_caught_it()
    {
        Become(stage: 21);
        Catch(EnumFlyEvent.FlySheep);
        // Raw input goes to this fixed place on the screen and hits whatever lies there, as a
        // finger that keeps tapping would; a tap on the button itself would not show this.
        var place = Game.Form(UIFormId.FlySheepRewardForm)["Main/Buttons/Cancel"].Node.ScreenRect.Center;

        for (var tap = 0; tap < 3; tap++)
        {
            Game.Wait(0.2);
            Input.Push(InputEvent.Down(place));
            Input.Push(InputEvent.Up(place));
        }
        Game.Settle();

        Assert.False(Game.IsOpen(UIFormId.FlySheepRewardForm));
    }

    [Fact]
    public void Of_two_sheep_the_offer_is_shown_that_can_be_claimed()
    {
        // The two answers arrive one after the other, and the later one with 7 must replace the 3
        // on the form.
        foreach (var count in (int[])[3, 7])
            Game.Pretend(Command_PullFlyEvent, new NetStringValue($$"""[{"gid":{{(int)ArticleType.Diamond}},"nums":{{count}}}]"""));
        Assert.EndsWith("x7", Game.Form(UIFormId.FlySheepRewardForm).Text("Main/Text"));
    }

    [Fact]
    public void A_creature_passes_behind_the_way_back_to_a_lost_boss()
    {
        // Failing the boss brings up the button that leads back to it, which the creature then has
        // to cross.
        Scene.Fire(BattleEventType.BossBattle);
        Scene.Fire(BattleEventType.FailStage);
        var button = Game.Form(UIFormId.HomeForm)["TopNode/TopBattleNode/Button"].Node;
        var creature = Game.Open(UIFormId.FlyPigForm, EnumFlyEvent.FlyPig)["FlyNode"].Node;

        Game.Until(() => creature.ScreenRect.Contains(button.ScreenRect.Center));
        // While the two overlap, the topmost node at the button's centre must belong to the
        // button, or the creature would swallow the tap.
        Assert.True(Input.NodeAt(button.ScreenRect.Center)?.IsWithin(button));
    }

    /// <summary>
    /// Opens the flight without waiting for its two-minute turn and gives the creature seven
    /// seconds to fly before tapping it.
    /// </summary>
    void Catch(EnumFlyEvent creature)
    {
        var form = Game.Open(UIFormId.FlyPigForm, creature);
        Game.Wait(7);
        form.Tap("FlyNode");
    }
}
