namespace Tavoro.Benchmarks;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using Tavoro.Tests;

/// <summary>What a full bag of gear costs.</summary>
static class GearBenchmarks
{
    /// <summary>The whole bag in the raised panel, over the running battle; a row enters the view in every step.</summary>
    [Benchmark]
    public static void FullBag()
    {
        const int Steps = 40;
        using var game = Game.As(PreparedPlayer.Month);
        var limit = ParamDao.Instance.EquipMaxCount;
        game.Server.For(game.Role, player =>
        {
            while (Gear.Record(player).mEquipData.Count < limit)
                Gear.Add(player, GearRolls.Roll(player.World, GearRolls.RowAt(player.World, 3000), 150));
        });
        game.Relogin();

        var panel = game.Open(UIFormId.EquipForm).Tap("BottomNode/UpButton").Tap("BottomNode/Buttons/Sell");
        var (list, picture, first) = (ScrollList.On(panel["BottomNode/EquipList"].Node), new DrawList(), 0);
        Measure.Compare($"{Steps} steps through {limit} pieces", Scroll, "ten million additions", Measure.Additions);

        void Scroll()
        {
            for (var step = 0; step < Steps; step++)
            {
                list.SetPosition(first++ % (limit - 10));
                game.Step();
                picture.Build(Stage.Root, 1);
            }
        }
    }
}
