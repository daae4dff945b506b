/*
 * Checks playback, voice limits, mixing and error reports of the engine's sound. The constructor
 * sets up a headless device on a temporary profile folder and a group named Test. Most tests start
 * voices through the static Sound class, move time with device.Wait and read the voices back. The
 * mixer and music tests read samples directly instead.
 */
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

    /// <summary>
    /// The device goes before the folder whose path it was given, and the log watch stays until
    /// both have shut down.
    /// </summary>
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
        // Half of a one-second fade times the group's 0.8 gives 0.4.
        Assert.Equal(0.4f, music.Loudness, 0.001f);

        // Waiting past the track's length shows that it loops. Muting then takes the loudness to 0
        // without ending the voice.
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
        // With game time at a standstill, only real time can bring the blow to its end.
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
        // No time passes between the 30 calls, so voices make way because of the limit and not
        // because they ran out.
        var blows = Enumerable.Range(0, 30).Select(_ => Sound.Play("blow-axe", group)!).ToList();

        Assert.All(blows.Zip(blows.Skip(1)), pair => Assert.NotEqual(pair.First.Take, pair.Second.Take));
        Assert.Equal(blows.TakeLast(Sound.MostVoicesOfOneSound), Sound.Voices);
    }

    [Fact]
    public void A_new_stage_with_the_same_dice_chooses_the_same_takes()
    {
        Assert.Equal(Takes(), Takes());

        SoundTake[] Takes()
        {
            using var fresh = new HeadlessDevice(profile.Path);
            return [.. Enumerable.Range(0, 9).Select(_ => Sound.Play("blow-axe", Sound.Group("Test"))!.Take)];
        }
    }

    [Theory]
    [InlineData("blow-sword", 1)]
    [InlineData("blow-axe-2", 2)]
    public void The_mixer_plays_a_file_for_as_long_as_its_voice_lasts(string name, float pitch)
    {
        using var mixer = new Mixer();
        var voice = Sound.Play(name, group, new(Pitch: pitch))!;
        mixer.Add(voice);

        var frame = new Vector2[1];
        // Reading one frame at a time loses no more than the first audible frame before the
        // measurement starts.
        Assert.True(SpinWait.SpinUntil(() => Heard(mixer, frame)[0] != Vector2.Zero, TimeSpan.FromSeconds(30)));
        var rest = Heard(mixer, new Vector2[Mixer.Rate]);

        // The last frame that is not silent, divided by the rate, gives the seconds heard. Length
        // must therefore already allow for the pitch.
        Assert.Equal(voice.Length, (float)Array.FindLastIndex(rest, heard => heard != Vector2.Zero) / Mixer.Rate, 0.05f);
        Assert.InRange(rest.Max(heard => MathF.Abs(heard.X)), 0.3f, 1);
    }

    [Fact]
    public void Looping_music_skips_its_silence_and_fades_its_end_into_its_beginning()
    {
        const int Rate = 100;
        short[] samples = [.. new short[Rate], .. Enumerable.Repeat(short.MaxValue, 6 * Rate), .. new short[Rate]];
        using var music = new MusicRecording(() => new SoundClip(samples, 1, Rate).Play(0, loops: false), 1, 7, loops: true);

        var heard = Enumerable.Range(0, 20 * Rate).Select(_ => music.TryRead(out var frame) ? frame.X : 0).ToArray();

        Assert.All(heard, sample => Assert.InRange(sample, 0.999f, 1.415f));
        // Six seconds of sound repeat every four, so end and beginning overlap for two: seconds 4
        // to 6, with the middle at 5, then 9, 13 and 17. There both parts stand at √½, and
        // together they make √2.
        Assert.All([5, 9, 13, 17], second => Assert.Equal(MathF.Sqrt(2), heard[second * Rate], 0.01f));
    }

    [Fact]
    public void An_unknown_sound_is_reported_once()
    {
        Assert.Null(Sound.Play("no-such-sound", group));
        Assert.Null(Sound.Play("no-such-sound", group));

        Assert.Single(log.Lines);
        log.ExpectDefect("no-such-sound");
    }

    static Vector2[] Heard(Mixer mixer, Vector2[] block)
    {
        mixer.Fill(block);
        return block;
    }
}
