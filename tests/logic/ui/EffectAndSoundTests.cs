/*
 * Checks the pooled effects of FxDao and the sound calls of SoundExtension on a bare StagedLogic,
 * without a whole game. A plain node stands for the form that an effect is played on. Tests play
 * something, let staged time pass and look at the node's parent, order and state, or at the
 * loudness of the sounds.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class EffectAndSoundTests : IDisposable
{
    const int Upgrade = 12404, Music = 3, OtherMusic = 4, Blow = 20001;

    readonly StagedLogic logic = new();
    readonly Node form = new("Form", Stage.Root) { SortingOrder = 100 };

    static FxDao Fx => FxDao.Instance;

    public void Dispose() => logic.Dispose();

    [Fact]
    public void An_effect_lies_above_its_form_and_goes_after_one_play_even_when_the_form_has_closed()
    {
        var effect = Fx.Play(form, Upgrade, new Vector2(30, 40), order: 2)!.Node;
        // The order is the form's 100 plus the given 2.
        Assert.Equal((102, new Vector2(30, 40)), (effect.EffectiveOrder, effect.LocalPosition));

        form.Active = false;
        logic.Wait(1);
        // After its play the effect waits, inactive, under the pool's root; unused for a further
        // minute, it is destroyed.
        Assert.Equal(("FxRoot", false), (effect.Parent?.Name, effect.Active));

        logic.Wait(60);
        Assert.True(effect.IsDestroyed);
    }

    [Fact]
    public void An_effect_that_was_given_back_early_is_safe_from_its_former_showing()
    {
        var first = Fx.Play(form, Upgrade)!;
        first.Node.Scale = new(3);
        first.Unspawn();
        var second = Fx.Play(form, Upgrade, autoRecycle: false)!;

        // The same node now serves the second showing. Neither a repeated give-back through the
        // old handle nor the first showing's timer may take it away, and its scale must be back at
        // one.
        first.Unspawn();
        logic.Wait(61);

        Assert.Same(first.Node, second.Node);
        Assert.Equal((form, true, Vector2.One), (second.Node.Parent, second.Node.Active, second.Node.Scale));
    }

    [Fact]
    public void Music_fades_into_music_unless_it_is_switched_off()
    {
        var first = SoundExtension.PlaySound(Music)!;
        logic.Wait(1);
        var second = SoundExtension.PlayMusic(OtherMusic)!;
        logic.Wait(0.5);
        // Halfway through the fade both are equally loud; after 1.1 s the first has stopped.
        Assert.Equal(first.Loudness, second.Loudness, 0.01f);
        logic.Wait(0.6);
        SoundSettings.Mute(SoundSettings.MusicGroupName, true);

        // Muting refuses new music but leaves the current piece running.
        Assert.Null(SoundExtension.PlayMusic(Music));
        Assert.Equal((false, true), (first.IsPlaying, second.IsPlaying));
    }

    [Fact]
    public void One_switch_silences_the_sounds_of_the_game_and_of_the_interface()
    {
        Assert.Equal(SoundSettings.SoundGroupName, SoundExtension.PlaySound(Blow)?.Group.Name);
        Assert.Equal(SoundSettings.UISoundGroupName, SoundExtension.PlaySound(UiSound.Click)?.Group.Name);

        SoundSettings.Mute(SoundSettings.UISoundGroupName, true);

        // The result is null only if both calls give null, so muting the interface group alone
        // must silence both.
        Assert.Null(SoundExtension.PlaySound(Blow) ?? SoundExtension.PlaySound(UiSound.Click));
    }
}
