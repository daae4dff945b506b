namespace Tavoro.Benchmarks;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Tests;

/// <summary>What the games with physics cost.</summary>
static class MiniGameBenchmarks
{
    const int Steps = 200, Fruits = 72, PerRow = 8;

    /// <summary>A box with more fruits than play ever leaves in it: none merges, and a push in every step keeps all awake.</summary>
    [Benchmark]
    public static void FullFruitBox()
    {
        using var game = Game.As(PreparedPlayer.Week);
        var page = game.Play<MergeFruitBattleForm>(UIFormId.MergeFruitForm);
        game.Until(() => page.State == MergeFruitState.Aiming);
        page.Box.IsClosed = true;
        for (var i = 0; i < Fruits; i++) game.Place(page.Box, level: i % 3 == 0 ? 1 : 0, x: i % PerRow * 155 - 550 + i % 5, y: 250);
        game.Wait(3);

        Measure.Compare($"{Steps} steps of the whole game", Play, "ten million additions", Measure.Additions, rounds: 10);
        Console.WriteLine($"  a step: {Measure.Milliseconds(Play) / Steps:0.###} ms, {Measure.Bytes(Play) / Steps} B");
        Console.WriteLine($"  {page.Box.Fruits.AttachEntity.Count} fruits, game {page.State}");

        void Play()
        {
            for (var step = 0; step < Steps; step++)
            {
                for (var i = 0; i <= Fruits; i++) page.Box.Fruits.AttachEntity[i].Rigid.AddImpulse(new(step % 2 == 0 ? 0.1f : -0.1f, 0));
                game.Step();
            }
        }
    }
}
