/*
 * Plays voices and sources and checks the very samples that come out. Record takes the place of a
 * device: it draws the next frames from the mixer and so moves the audio's time on, which means
 * that successive calls in a test hear successive stretches. Where nothing is recorded, Frames
 * moves the time instead. Make builds the clips from a function of the frame, mostly the shared
 * steady one, a second of 0.5 on both sides, so that any gain can be read off directly.
 */
namespace Tervik.Engine.Tests;

public sealed class AudioTests : FreshRun
{
    const int Rate = AudioClip.Rate;

    static readonly AudioClip steady = Make(Rate, _ => 0.5f);

    [Theory]
    [InlineData(-1, 0.5f, 0)]
    [InlineData(0, 0.5f, 0.5f)]
    [InlineData(0.5f, 0.25f, 0.5f)]
    [InlineData(1, 0, 0.5f)]
    public void A_panned_sound_comes_from_its_side(float pan, float left, float right)
    {
        // Pan only turns the far side down, evenly: at 0.5 the left gets 0.5 * (1 - 0.5) = 0.25
        // while the right stays full.
        Audio.Play(new Voice(steady) { Pan = pan });

        Assert.All(Record(100), frame => Assert.Equal(new Vector2(left, right), frame));
    }

    [Fact]
    public void A_scheduled_sound_starts_on_its_very_sample()
    {
        Record(1000);
        Audio.Play(new Voice(steady), at: 1234.0 / Rate);

        var heard = Record(500);

        // The first 1000 frames are already past, so frame 1234 is number 234 of this stretch.
        Assert.Equal(234, Array.FindIndex(heard, frame => frame.X != 0));
    }

    [Fact]
    public void A_loop_has_no_seam()
    {
        // 441 frames are ten whole waves of 1000 Hertz.
        Audio.Play(new Voice(Make(441, i => 0.5f * Wave(i))) { IsLooping = true });

        var heard = Record(3000);

        Assert.All(heard.Index(), frame => Assert.Equal(0.5f * Wave(frame.Index), frame.Item.X, 0.0001f));
    }

    [Fact]
    public void An_octave_higher_lasts_half_as_long()
    {
        Audio.Play(new Voice(steady) { Pitch = 2 });

        Assert.Equal(Rate / 2, Record(Rate).Count(frame => frame.X != 0));
    }

    [Fact]
    public void A_sound_fades_in_and_out_evenly()
    {
        var voice = Audio.Play(new Voice(steady), fadeIn: 0.1f);
        var heard = Record(Rate / 5);
        // Half of the fade of 0.1 seconds is Rate / 20 frames, where half of 0.5 is heard. The
        // clip lasts a second, so below it is the fade that ends the voice, not the clip.
        Assert.Equal(0.25f, heard[Rate / 20].X, 0.001f);
        Assert.Equal(0.5f, heard[Rate / 10].X, 0.001f);

        voice.Stop(fadeOut: 0.2f);
        Assert.True(voice.IsFadingOut);
        heard = Record(Rate / 5);
        Assert.Equal(0.25f, heard[Rate / 10].X, 0.001f);

        Assert.False(voice.IsPlaying);
        Assert.All(Record(100), frame => Assert.Equal(0, frame.X));
    }

    [Fact]
    public void A_sound_that_is_cut_off_or_turned_down_does_not_click()
    {
        var voice = Audio.Play(steady);
        var heard = Record(100).ToList();

        Audio.Effects.Volume = 0.2f;
        heard.AddRange(Record(2000));
        Assert.Equal(0.1f, heard[^1].X, 0.001f);
        voice.Stop();
        // The voice counts as stopped at once, though its sound still glides to 0. A bare change
        // of volume would leap from 0.5 to 0.1, far over the 0.01 allowed between neighbouring
        // frames.
        Assert.False(voice.IsPlaying);
        heard.AddRange(Record(1000));

        Assert.Equal(0, heard[^1].X);
        Assert.All(heard.Zip(heard.Skip(1)), pair => Assert.InRange(MathF.Abs(pair.First.X - pair.Second.X), 0, 0.01f));
    }

    [Fact]
    public void A_paused_sound_goes_on_where_it_was()
    {
        var voice = Audio.Play(new Voice(steady), at: 0.001);
        // Paused before its start at 0.001 seconds has come, the voice must not begin while the
        // second passes.
        voice.Pause();
        Record(Rate);
        Assert.True(voice.IsPaused);
        Assert.Equal(0, voice.Time);

        voice.Resume();
        Record(Rate / 2);
        voice.Pause(fadeOut: 0.1f);
        Record(Rate);
        // The voice plays on while it fades, 0.5 + 0.1 seconds. That leaves 0.4, so it is heard
        // throughout the next quarter second and ends in the one after.
        Assert.Equal(0.6, voice.Time, 0.01);

        voice.Resume();
        Assert.True(Record(Rate / 4)[^1].X > 0.4f);
        Record(Rate / 4);
        Assert.False(voice.IsPlaying);
    }

    [Fact]
    public void A_pause_holds_nothing_that_is_being_stopped()
    {
        var voice = Audio.Play(new Voice(steady) { IsLooping = true });
        Record(100);

        voice.Stop(fadeOut: 0.1f);
        voice.Pause();
        voice.Resume();

        Record(Rate / 5);
        Assert.False(voice.IsPlaying);
    }

    [Fact]
    public void A_muted_game_is_silent_at_once_and_comes_back()
    {
        Audio.Play(new Voice(steady) { IsLooping = true, Group = Audio.Music });

        Audio.IsMuted = true;
        Assert.Equal(0, Record(100)[^1].X);
        Audio.IsMuted = false;
        Assert.Equal(0.5f, Record(3000)[^1].X, 0.001f);
    }

    [Fact]
    public void Fifty_coins_at_once_are_not_distorted()
    {
        var coin = Make(Rate, i => Wave(i));
        // Fifty equal waves add up to a peak of 50, which has to be turned down to 0.95, about
        // 0.019 for each coin.
        for (var i = 0; i < 50; i++)
            Audio.Play(coin);

        var heard = Record(Rate / 2);

        Assert.All(heard, frame => Assert.InRange(frame.X, -0.96f, 0.96f));
        // Between its first moment and its end the wave keeps its shape: the peaks are low, not cut flat.
        Assert.All(Enumerable.Range(5000, 5000), i => Assert.Equal(Wave(i) * 0.95f, heard[i].X, 0.05f));
    }

    [Fact]
    public void Without_a_device_time_passes_and_sounds_end_but_none_is_made()
    {
        var ended = new List<double>();
        var clip = new AudioClip("never", Rate / 2, () => throw new InvalidOperationException("Nobody hears this."));
        Audio.Play(clip).Ended += _ => ended.Add(Audio.Now);
        // This one is due to end at 0.45 + 0.2 = 0.65 seconds, which is noticed in the frame at
        // 0.7. The function that makes the samples throws, so the test also fails if anything asks
        // for them.
        Audio.Play(new Voice(clip) { EndTime = 0.2 }, at: 0.45).Ended += _ => ended.Add(Audio.Now);
        Audio.Play(new Voice(clip) { IsLooping = true }).Ended += _ => ended.Add(-1);

        Frames(10);

        Assert.Equal([0.5, 0.7], ended.Select(time => Math.Round(time, 3)));
        Assert.Equal(1, Audio.Now, 0.001);
    }

    [Fact]
    public void Mixing_leaves_no_garbage()
    {
        for (var i = 0; i < 20; i++)
            Audio.Play(new Voice(steady) { IsLooping = true, Pitch = 1 + i * 0.1f });
        var buffer = new float[1024];
        Audio.Record(buffer);

        Assert.Equal(0, GarbageOf(() =>
        {
            for (var i = 0; i < 20; i++)
                Audio.Record(buffer);
        }));
    }

    [Fact]
    public async Task A_tune_still_in_the_making_starts_late_but_from_its_beginning()
    {
        var made = new TaskCompletionSource<float[]>();
        var clip = new AudioClip("slow", 3, () => made.Task.Result);
        var making = clip.Prepare();
        Audio.Play(clip);
        Assert.All(Record(100), frame => Assert.Equal(0, frame.X));

        // The 100 silent frames are not skipped in the clip, though it has only 3: its first
        // sample is heard once the samples are there.
        made.SetResult([0.1f, 0.1f, 0.2f, 0.2f, 0.3f, 0.3f]);
        await making;

        Assert.Equal([0.1f, 0.2f, 0.3f, 0], Record(4).Select(frame => frame.X));
    }

    [Fact]
    public void A_source_is_heard_from_where_it_stands()
    {
        new SceneObject("Ears").Add<AudioListener>();
        var source = new SceneObject("Cow").Add<AudioSource>();
        (source.Clip, source.IsLooping, source.SpatialBlend) = (steady, true, 1);

        source.Transform.Position = new(4, 0, 0);
        source.Play();
        // Loudness falls with distance, 0.5 / 4 = 0.125 here and 0.5 / 2 = 0.25 below, and a
        // source straight to the right is silent on the left.
        Assert.Equal(new Vector2(0, 0.125f), Record(100)[^1]);

        source.Transform.Position = new(-2, 0, 0);
        Frames(1);
        Assert.Equal(0.25f, Record(3000)[^1].X, 0.001f);

        source.SceneObject.SetActive(false);
        Assert.Equal(0, Record(1000)[^1].X);
    }

    static float Wave(int frame) => MathF.Sin(frame * MathF.Tau * 10 / 441);

    static AudioClip Make(int frames, Func<int, float> wave)
    {
        // Samples alternate left and right, so i / 2 gives both sides of a frame the same value.
        // Waiting for Prepare matters, as an unprepared clip would start late.
        var clip = new AudioClip("test", frames, () => [.. Enumerable.Range(0, frames * 2).Select(i => wave(i / 2))]);
        clip.Prepare().Wait();
        return clip;
    }

    static Vector2[] Record(int frames)
    {
        var samples = new float[frames * 2];
        Audio.Record(samples);
        return [.. samples.Chunk(2).Select(frame => new Vector2(frame[0], frame[1]))];
    }
}
