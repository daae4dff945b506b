namespace Tavoro.Tests;

public sealed class SoundTests : IDisposable
{
    readonly TempFolder profile = new();
    readonly LogWatch log = new();
    readonly HeadlessDevice device;
    readonly SoundGroup group;

    public SoundTests()
    {
        device = new(profile.Path);
        group = Sound.Group("Test");
    }

    public void Dispose()
    {
        device.Dispose();
        profile.Dispose();
        log.Dispose();
    }

    [Fact]
    public void Music_fades_in_follows_its_group_and_fades_out()
    {
        var music = Sound.Play("title", group, new(Loop: true, FadeIn: 1))!;
        group.Volume = 0.8f;
        device.Wait(0.5);
        Assert.Equal(0.4f, music.Loudness, 0.001f);

        device.Wait(music.Length + 1);
        group.Muted = true;
        Assert.Equal((true, 0f), (music.IsPlaying, music.Loudness));

        music.Stop(fadeOut: 1);
        device.Wait(0.9);
        Assert.True(music.IsPlaying);
        device.Wait(0.1);
        Assert.Empty(Sound.Voices);
    }

    [Fact]
    public void A_sound_runs_out_in_real_time_but_not_while_paused()
    {
        Time.Speed = 0;
        var blow = Sound.Play("blow-sword", group)!;
        Sound.Paused = true;
        device.Wait(2);
        Assert.True(blow.IsPlaying);

        Sound.Paused = false;
        device.Wait(blow.Length + 0.05);
        Assert.False(blow.IsPlaying);
    }

    [Fact]
    public void A_hail_of_blows_changes_takes_and_keeps_only_the_newest()
    {
        var blows = Enumerable.Range(0, 30).Select(_ => Sound.Play("blow-axe", group)!).ToList();

        Assert.All(blows.Zip(blows.Skip(1)), pair => Assert.NotEqual(pair.First.Take, pair.Second.Take));
        Assert.Equal(blows.TakeLast(Sound.MostVoicesOfOneSound), Sound.Voices);
    }

    [Fact]
    public void An_unknown_sound_is_reported_once()
    {
        Assert.Null(Sound.Play("no-such-sound", group));
        Assert.Null(Sound.Play("no-such-sound", group));

        Assert.Single(log.Lines);
        log.ExpectDefect("no-such-sound");
    }
}
