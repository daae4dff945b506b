/*
 * Follows battle boxes from their drop into a slot, through opening, speeding up and paying, to
 * the claim of their stones. Some tests send commands straight to the server to see its refusals,
 * others tap the forms and then read the client's BattleBoxDao. WithBoxes prepares most of them by
 * dropping boxes on the server in a given order. Slots are numbered from 1 in commands but from 0
 * in Boxes.Slots and in the node paths. Hours are skipped by moving the game's clock.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Shopping;
using static Tavoro.Hotfix.BattleBoxSlotItemData;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class BattleBoxTests
{
    /// <summary>In the first region, an S box takes 4 hours and holds 160 stones; a B box takes 1 hour and holds 24.</summary>
    const int S = 1, B = 3;

    const string Buttons = "ContentNode/TopNode/Content/Node2", Slots = "ContentNode/BottomNode/Scroll View/Viewport/Content";

    static BattleBoxDao Boxes => BattleBoxDao.Instance;

    /// <summary>
    /// The end lies 14,400,000 ms, or 240 minutes, after zero, so a waiting box costs 240 * 10 =
    /// 2400. An advert takes an hour off, which leaves 180 * 10 = 1800. After 119 seconds one full
    /// minute is gone and the price is 2390, after 125 seconds two are gone and it is 2380. Past
    /// the end it stays at 0 and does not turn negative.
    /// </summary>
    [Theory]
    [InlineData(Waiting, false, 0, 2400)]
    [InlineData(Waiting, true, 0, 1800)]
    [InlineData(Opening, false, 119, 2390)]
    [InlineData(Opening, false, 125, 2380)]
    [InlineData(Opening, false, 99_999, 0)]
    public void Each_full_minute_takes_ten_diamonds_off_the_price_down_to_nothing(int status, bool spedUp, int secondsGone, int price)
    {
        using var logic = new BareLogic();
        var slot = new BattleBoxSlotItemData { mBoxStatus = status, mWatchAd = spedUp, mEndTimestamp = 14_400_000 };

        Assert.Equal(price, slot.OpenPrice(Boxes.GetBoxInfoByType(11)!, now: secondsGone * 1000L));
    }

    [Fact]
    public void Bosses_drop_a_box_of_their_region_once_it_is_unlocked_after_a_pause_and_into_a_free_slot()
    {
        using var game = Game.Connected();
        (int Minutes, int Level, int Boxes)[] steps = [(0, 13, 0), (0, 14, 1), (14, 15, 1), (1, 15, 1), (0, 100, 2), (60, 101, 2)];

        // Level 14 brings the first box. A new level 14 minutes later brings none, and a minute
        // after that the same level saved again brings none either, but level 100 then does at
        // once. An hour later level 101 adds nothing, as no free slot is left. The level is part
        // of the compared tuple so that a failure names its step.
        foreach (var (minutes, level, boxes) in steps)
        {
            game.Skip(TimeSpan.FromMinutes(minutes));
            game.SaveLevel(level);
            Assert.Equal((level, boxes, boxes), (level, Boxes.BoxNum(), Boxes.GetDropBoxNum()));
        }
        // The tens digit of a box type is its region: the box from level 14 belongs to region 1,
        // the one from level 100 to region 2.
        Assert.Equal([1, 2], Boxes.Slots.Take(2).Select(slot => slot.mBoxType / 10));
    }

    /// <summary>
    /// The order of the steps matters, because each one meets the state the earlier ones left. Slot
    /// 2 is refused while slot 1 is opening, and a second speed-up fails because the first one
    /// worked.
    /// </summary>
    [Fact]
    public void The_server_refuses_what_the_form_only_hides()
    {
        using var game = WithBoxes(Game.Connected(), S, B);
        (string Command, int Slot, int Error)[] steps =
        [
            (Command_BattleBoxReward, 1, ErrorCode.TooEarly),
            (Command_BattleBoxOpen, 3, 10903),
            (Command_BattleBoxOpen, 1, 0),
            (Command_BattleBoxOpen, 2, 10902),
            (Command_BattleBoxAdSpeedUp, 1, 0),
            (Command_BattleBoxAdSpeedUp, 1, 10904),
            (Command_BattleBoxOpen, 1, 10902),
            (Command_BattleBoxReward, 1, ErrorCode.TooEarly),
            (Command_BattleBoxDiamondOpen, 1, ErrorCode.NotEnoughDiamonds),
            (Command_BattleBoxUnlockSlot, 4, ErrorCode.NotEnoughDiamonds),
            (Command_BattleBoxUnlockSlot, 3, 0),
            (Command_BattleBoxUnlockSlot, 3, ErrorCode.AlreadyOwned),
        ];
        var diamonds = Diamonds;

        Assert.Equal(steps.Select(step => step.Error), steps.Select(step => game.Ask(step.Command, new NetIntValue(step.Slot)).Error));
        // Unlocking slot 3 is the one step that costs anything, 200 diamonds; the refused steps
        // leave the balance alone.
        Assert.Equal((diamonds - 200, -1), (Diamonds, game.Ask(Command_BattleBoxAdOpen).Read<NetIntValue>().Value));
    }

    [Fact]
    public void A_box_is_started_sped_up_and_claimed_from_the_home_screen_and_its_form_closes_behind_the_last()
    {
        using var game = WithBoxes(Game.LoggedIn(), S);
        var (chest, stones) = (game.Form(UIFormId.HomeForm)["ContentNode/BattleBoxNode"], Stones);

        chest.Tap("NormalImage");
        var form = game.Form(UIFormId.BattleBoxForm).Tap($"{Buttons}/BtnNode1/BtnBlue1");
        game.Wait(0.5);
        form.Tap($"{Buttons}/BtnNode2/BtnGreen1");
        // Four hours less the hour for the advert leave 180 minutes, at ten diamonds each.
        game.Until(() => form.Text($"{Buttons}/BtnNode2/BtnBlue1Cost/Num") == "1800");

        // The skip stops five seconds short, so the form has to notice the end of the countdown by
        // itself while it is open.
        game.Skip(TimeSpan.FromHours(3) - TimeSpan.FromSeconds(5));
        game.Until(() => form.Shows($"{Buttons}/BtnNode3") && chest.Shows("pos"), seconds: 6);
        form.Tap($"{Buttons}/BtnNode3/BtnYellow1");
        game.DismissRewards();

        Assert.Equal((stones + 160, false, false), (Stones, game.IsOpen(UIFormId.BattleBoxForm), chest.Shows()));
    }

    [Fact]
    public void Diamonds_open_the_box_that_was_confirmed_although_another_is_tapped_meanwhile()
    {
        using var game = WithBoxes(Game.LoggedIn(), B, S);
        game.GiveDiamonds(5000);
        game.Ask(Command_BattleBoxOpen, new NetIntValue(1));
        var (form, diamonds) = (game.Open(UIFormId.BattleBoxForm), Diamonds);

        form.Tap($"{Buttons}/BtnNode2/BtnBlue1Cost");
        game.Agree();
        // Selects slot 2 after the player has agreed to pay for slot 1. The purchase must keep the
        // slot it was confirmed for: the B box costs 60 * 10 = 600 and leaves slot 1 empty, while
        // the S box in slot 2 stays filled.
        GMNotification.Push(this, Constant.Notification.EventId_BattleBox, Constant.Notification.BattleBoxSelectBox, 2);
        game.DismissRewards();

        Assert.Equal((diamonds - 600, Empty, Filled), (Diamonds, Boxes.Slots[0].mSlotStatus, Boxes.Slots[1].mSlotStatus));
        Assert.True(form.Shows($"{Slots}/1/Node1/Bg1"));
    }

    [Fact]
    public void A_claim_on_a_dead_link_pays_once_it_is_back_and_a_box_that_dropped_meanwhile_is_seen()
    {
        using var game = WithBoxes(Game.LoggedIn(), B);
        game.Ask(Command_BattleBoxOpen, new NetIntValue(1));
        game.Skip(TimeSpan.FromHours(1));
        var stones = Stones;

        game.Server.CutLink(game.Role);
        // The drop is made on the server while the link is cut, so the client can learn of it only
        // after reconnecting. Slot 1 still holds its box at this moment, and the new one therefore
        // lands in slot 2.
        game.Server.For(game.Role, player => BattleBoxes.TryDrop(player, S));
        Boxes.ReqGetReward(1);

        game.Until(() => Boxes.Slots is [{ HoldsBox: false }, { HoldsBox: true }, ..], seconds: 60);
        Assert.Equal(stones + 24, Stones);
    }

    /// <summary>
    /// Each view must bring its own reward message, hence five of them are counted. Once the form
    /// shows none left, the button on the home screen has to be gone too.
    /// </summary>
    [Fact]
    public void The_advert_box_pays_one_prize_for_each_of_five_views_and_then_leaves_the_home_screen()
    {
        using var game = Game.As(PreparedPlayer.Evening);
        var home = game.Form(UIFormId.HomeForm).Tap("TopNode/RightNode/AdBoxButton");
        var form = game.Form(UIFormId.BattleBoxAdForm);

        for (var view = 0; view < 5; view++)
        {
            form.Tap("ContentNode/TopNode/ContentNode/Ad");
            game.DismissRewards();
        }

        Assert.Equal(5, game.Received.Count(reply => reply.Command == Command_RspRewardMall));
        Assert.Equal(("（剩余0次）", false), (form.Text("ContentNode/TopNode/ContentNode/Ad/Num"), home.Shows("TopNode/RightNode/AdBoxButton")));
    }

    /// <summary>
    /// The order of the qualities is the order of the slots: B, S puts the B box into slot 1. Calls
    /// to TryDrop in a row fill several slots, as the pause between boss drops does not hold here.
    /// The same game is returned, so the caller's using still disposes of it.
    /// </summary>
    static Game WithBoxes(Game game, params int[] qualities)
    {
        game.OnServer(player => Array.ForEach(qualities, quality => BattleBoxes.TryDrop(player, quality)));
        return game;
    }
}
