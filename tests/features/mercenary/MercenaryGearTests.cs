/*
 * Tests the mercenaries' gear: unlocking with diamonds, forging with metal, the strength of a
 * whole set, and requests that come twice, late or in vain. Start prepares the player on the
 * server; the tests then act through the forms, through MercenaryEquipDao or by asking the server
 * directly. Strength is measured in the damage kept by Store, mostly relative to what it was
 * without gear.
 */
using static Tavoro.Hotfix.Constant.SocketKey;
using static Tavoro.Tests.BareBattle;

namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

public sealed class MercenaryGearTests : MercenaryTest
{
    const int Diamond = 10002, Iron = 10005, Steel = 10012;

    [Theory]
    [InlineData(EnumSystemId.MercenaryEquipEquip, "Equip", UIFormId.MercenaryEquipForge, 1, 100, 1)]
    [InlineData(EnumSystemId.MercenaryEquipGodEquip, "GodEquip", UIFormId.MercenaryEquipGodEquipForgeForm, 17, 400, 5 * 2.5 * 2.5)]
    public void A_piece_is_unlocked_in_turn_for_diamonds_and_forged_with_metal(
        EnumSystemId pageId, string path, UIFormId forgeId, int owner, int price, double setFactor)
    {
        Start([], prepare: player =>
        {
            Mercenaries.Place(player, owner, tier: 0, level: 1);
            Inventory.Give(player, Diamond, 400);
            // Brings the iron to exactly 4, whatever the player had, since the text checked below
            // depends on it.
            Inventory.Give(player, Iron, 4 - Inventory.Count(player, Iron));
        });
        var (bare, diamonds) = (Store.SumDps, Held(Diamond));
        var page = Open(UIFormId.MercenaryEquip, pageId)[$"Main/{path}"];
        Assert.False(page.Tap("EquipRoot/EquipList/Viewport/Content/1").Shows("Multiple/Unlock"));
        page.Tap("EquipRoot/EquipList/Viewport/Content/0").Tap("Multiple/Unlock").Tap("Multiple/Forge");

        var forge = Game.Form(forgeId).Tap("Main/Equip/Enter");
        // The forging took 3 of the 4 pieces of iron, so 1 is left of the 5 that the next level
        // needs.
        Assert.Equal(("lv.2", "1/5"), (forge.Text("Main/Equip/NowLevel"), forge.Text("Main/Equip/CostRoot/0/Border/Num")));
        Assert.Equal(diamonds - price, Held(Diamond));
        Near(1e6, Store.SumDps / bare);
        // SumDps leaves the set's factor out, while the owner's own damage contains it: 5 * 2.5 *
        // 2.5 is 31.25 for the second kind of gear. With a single mercenary hired, the total with
        // gear comes to the same after a login.
        Near(1e6 * setFactor, Store.GetMercenaryDps(owner) / bare);

        forge.Tap("CommonBg/Bg/Close");
        Assert.Equal("lv.2", Game.Form(UIFormId.MercenaryEquip).Text($"Main/{path}/Info/Level"));
        Relogin();
        Near(1e6 * setFactor, Store.HasEquipMultipleSumDps / bare);
    }

    [Fact]
    public void The_arms_set_is_as_strong_as_its_lowest_piece()
    {
        Start([(0, 1)], prepare: player =>
        {
            for (var id = 1; id <= 36; id++) MercenaryGear.SetArms(player, id, id == 36 ? 3 : 2);
        });
        // Only piece 36 is above the rest, so the set counts as level 2 and one piece is on its
        // way to the next.
        Assert.Equal((2, 1), (MercenaryEquipDao.Instance.EquipMin, MercenaryEquipDao.Instance.NextEquipCount));
        Near(15 * 1e6 * Math.Pow(1000, 6.4), Store.HasEquipMultipleSumDps);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_second_tap_before_the_answer_buys_nothing(int level)
    {
        Start([], prepare: player =>
        {
            MercenaryGear.SetArms(player, 1, level);
            Rewards.Give(player, [new(Diamond, 0, 20), new(Iron, 0, 100)], RewardShow.None);
        });
        // Both requests leave before any reply is handled. From 0 this is an unlocking, from 1 a
        // forging, and either may happen only once.
        MercenaryEquipDao.Instance.ReqUpgrade(1);
        MercenaryEquipDao.Instance.ReqUpgrade(1);
        Game.Settle();
        Assert.Equal(level + 1, MercenaryEquipDao.Instance.GetEquip(1)!.Level);
    }

    [Fact]
    public void Nor_does_one_after_a_long_outage_that_has_held_the_first_one_up()
    {
        Start([], prepare: player => Rewards.Give(player, [new(Diamond, 0, 20), new(Iron, 0, 100)], RewardShow.None));
        Game.Server.Stop();
        MercenaryEquipDao.Instance.ReqUpgrade(1);
        Game.Wait(8);
        MercenaryEquipDao.Instance.ReqUpgrade(1);
        Game.Server.Restart();

        Game.Until(() => MercenaryEquipDao.Instance.GetEquip(1)!.Level > 0);
        // The first request has arrived by now; settling gives a second one the chance to raise
        // the level to 2 and be noticed.
        Game.Settle();
        Assert.Equal(1, MercenaryEquipDao.Instance.GetEquip(1)!.Level);
    }

    [Fact]
    public void A_refused_piece_costs_nothing_and_keeps_its_level()
    {
        Start([], prepare: player =>
        {
            MercenaryGear.SetArms(player, 1, level: 10);
            Inventory.Give(player, Iron, 21 - Inventory.Count(player, Iron));
            Inventory.Give(player, Steel, 2);
        });
        // Piece 1 lacks one steel, and piece 3 cannot come before piece 2.
        Assert.Equal([ErrorCode.NotEnoughArticles, ErrorCode.PrerequisiteMissing], [Raise(1), Raise(3)]);
        // This refusal names level 11 all the same; the client must go by the error and stay at
        // 10.
        Hear(Command_MercenaryUpgradeEquip, """{"mError":3,"mKey":1,"mValue":11}""", error: 3);
        Assert.Equal((10, 21), (MercenaryEquipDao.Instance.GetEquip(1)!.Level, Held(Iron)));

        Game.Server.For(Game.Role, player => Inventory.Give(player, Steel, 1));
        // Raise runs first, as tuples are evaluated from left to right. It uses up 21 iron and 3
        // steel.
        Assert.Equal((0, 11, 0, 0), (Raise(1), MercenaryEquipDao.Instance.GetEquip(1)!.Level, Held(Iron), Held(Steel)));

        int Raise(int id) => Game.Ask(Command_MercenaryUpgradeEquip, new NetIntValue(id)).Error;
    }

    [Fact]
    public void A_forge_goes_round_the_unlocked_pieces_and_opens_nothing_when_it_is_closed_for_the_player()
    {
        Start([], prepare: player =>
        {
            foreach (var id in new[] { 1, 2, 3 }) MercenaryGear.SetArms(player, id, level: id);
        });
        var forge = Game.Open(UIFormId.MercenaryEquipForge, 3)["Main/Equip"];
        // Each level equals its piece's id, so the texts name the pieces: from 3 right to 1, left
        // to 3 again, then to 2.
        Assert.Equal(["lv.1", "lv.3", "lv.2"], new[] { "Right", "Left", "Left" }.Select(way => forge.Tap($"Arrow{way}").Text("NowLevel")));

        UiManager.Instance.CloseAllFormOutsideDefaultGroup();
        Game.Settle();
        Assert.False(Game.IsOpen(UIFormId.MercenaryEquip));
    }
}
