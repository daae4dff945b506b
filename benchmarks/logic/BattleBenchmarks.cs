namespace Tavoro.Benchmarks;

using Tavoro.Hotfix;
using Tavoro.Tests;

/// <summary>What the running battle costs.</summary>
static class BattleBenchmarks
{
    const int Steps = 400;

    static readonly string[] numberRoots = ["Num Instances", "Shadow Num Instances", "DoubleHit Num Instances", "GoldNumNode"];

    /// <summary>The fastest tapping that counts, every second blow critical, the shadow's numbers, and a kill every 0.4 s.</summary>
    [Benchmark]
    public static void BusiestMoment() => MeasureField(Driver.PreparedPlayer.New);

    /// <summary>The same for a late player: all mercenaries, who fell five enemies a second, the pet, and every skill at once.</summary>
    [Benchmark]
    public static void BusiestMomentWithEverything() => MeasureField(Driver.PreparedPlayer.Month);

    static void MeasureField(Driver.PreparedPlayer player)
    {
        const int StepsPerTap = 4, StepsPerShadowBlow = 5, StepsPerKill = 16;
        using var scene = new Battlefield(new() { Player = player });
        scene.Grant((EnumPropertyType.Crit, 50));
        if (player != Driver.PreparedPlayer.New) BusyHome.StartAllSkills(scene.Game);

        // The level stays, so that no report to the server falls into the measurement.
        scene.Dao.ExitBossStage();
        var (picture, drawing) = (new DrawList(), 0L);
        Action draw = () => picture.Build(Stage.Root, 1);
        Measure.Compare($"{Steps} steps with their draw lists", Play, "ten million additions", Measure.Additions, rounds: 10);

        drawing = 0;
        var (bytes, milliseconds) = (Measure.Bytes(Play), Measure.Milliseconds(Play));
        Console.WriteLine($"  a step: {milliseconds / Steps:0.###} ms, {bytes / Steps} B, of which drawing {drawing / (2 * Steps)} B");
        var numbers = numberRoots.Sum(root => scene.Floating(root).Count);
        Console.WriteLine($"  {numbers} numbers, {scene.All<DropGold>().Count} drops of gold, {scene.All<AttackEffect>().Count} effects");
        Console.WriteLine($"  {picture.Vertices.Length / 4} quads in {picture.Runs.Length} runs; {BusyHome.Describe()}");

        void Play()
        {
            for (var step = 0; step < Steps; step++)
            {
                if (step % StepsPerKill == 0) scene.Dao.BattleEnemyHp = BigNum.one;
                else if (step % StepsPerKill == 1) scene.Toughen();

                if (step % StepsPerShadowBlow == 0) HotfixGameEntry.BattleNum.ShowShadowItem(scene.Dao.ShadowDps.Show());
                if (step % StepsPerTap == 0) scene.Game.Device.Tap(Battlefield.BareGround);
                else scene.Game.Step();
                drawing += Measure.Bytes(draw);
            }
        }
    }
}
