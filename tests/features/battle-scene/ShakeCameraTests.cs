/*
 * Samples a position shake of 60 around a starting x of 7 on simulated time: the swing changes
 * sign only with mBothDir set, and shrinks only without mFixShake.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class ShakeCameraTests
{
    [Theory]
    [InlineData(false, true, 0.05, 60)]
    [InlineData(false, true, 0.35, -50)]
    [InlineData(true, true, 0.35, -60)]
    [InlineData(false, false, 0.3, 50)]
    public void A_shake_swings_fades_and_ends_where_it_began(bool isFixed, bool bothWays, double seconds, float swing)
    {
        using var stage = new StagedLogic();
        var node = new Node("Shaken", Stage.Root) { LocalPosition = new(7, 0) };
        var shake = node.Add(new ShakeCamera { mPositionShake = new(60, 0), mFixShake = isFixed, mBothDir = bothWays });

        stage.Wait(seconds);
        Assert.Equal(7 + swing, node.LocalPosition.X, 0.1);

        // Restarting in mid-swing must not adopt the displaced x as home.
        shake.Restart();
        stage.Wait(1.3);
        Assert.Equal((7, false), (node.LocalPosition.X, shake.Enabled));
    }
}
