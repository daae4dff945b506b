/*
 * Checks the node helpers for effects and buttons on a staged screen. Effects are timed against
 * their own Duration, with a margin of 0.1 s on either side of the expected end. Buttons are
 * tapped through the simulated device, so that the tap takes the same route as a player's.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class NodeExtensionTests : IDisposable
{
    readonly StagedLogic stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void An_effect_stays_above_its_surroundings_and_hides_when_it_has_played()
    {
        var form = new Node("Form", Stage.Root) { SortingOrder = 100 };
        var fx = Art.Instantiate("Effect/rise-ring", new Node("Raised", form) { OrderOffset = 10 });
        var duration = fx.Get<Effect>()!.Duration;

        fx.PlayFx(1, autoHide: true);
        form.SortingOrder = 300;

        // 300 from the form, 10 from the raised parent and 1 from PlayFx; the form moved after the
        // play began, so the sum must follow it.
        Assert.Equal(311, fx.EffectiveOrder);
        stage.Wait(duration - 0.1);
        Assert.True(fx.Active);
        stage.Wait(0.2);
        Assert.False(fx.Active);

        // Playing again does not bring back a node that has been hidden.
        fx.PlayFx(1);
        Assert.False(fx.Active);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_effect_that_starts_again_is_not_cut_short_by_its_first_play(bool autoHide)
    {
        var fx = Art.Instantiate("Effect/rise-ring", Stage.Root);
        var duration = fx.Get<Effect>()!.Duration;

        fx.PlayFx(1, autoHide: true);
        stage.Wait(duration / 2);
        fx.PlayFx(1, autoHide);
        // Now 1.5 durations less 0.1 s after the first play, whose own hiding would have struck at
        // 1.0; the second play must have cancelled it.
        stage.Wait(duration - 0.1);
        Assert.True(fx.Active);
        stage.Wait(0.2);
        Assert.Equal(!autoHide, fx.Active);
    }

    [Fact]
    public void A_disabled_button_is_grey_and_deaf_until_it_is_enabled()
    {
        var button = new Node("Buy", Stage.Root) { SizeDelta = new(100) }.Add<Button>();
        var clicks = 0;
        button.Clicked += () => clicks++;

        button.Disable();
        stage.Device.Tap(button.Node);
        Assert.Equal((0, true), (clicks, button.Node.Grey));

        button.Enable();
        stage.Device.Tap(button.Node);
        Assert.Equal((1, false), (clicks, button.Node.Grey));
    }
}
