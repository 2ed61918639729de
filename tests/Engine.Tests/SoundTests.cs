/*
 * Measures the sounds that SoundLibrary makes from JSON: loudness, pitch, the seam of a loop, and
 * the messages for mistakes in the text. Record plays a prepared clip through Audio and returns
 * the samples, which alternate between left and right; that is why neighbours in time are two
 * apart throughout. The game's own sounds come from Shipped, the small ones from Read, which adds
 * an instrument list. Above, LargestStep, Loudest and LoudnessOnSmallSpeakers do the measuring.
 */
using System.Text;

namespace Tervik.Engine.Tests;

public sealed class SoundTests : FreshRun
{
    /// <summary>
    /// The only instrument in the small libraries, which is why a message below offers "one of
    /// mallet".
    /// </summary>
    const string Mallet = """{ "mallet": [{ "decay": 0.2 }] }""";

    [Fact]
    public async Task Every_sound_of_the_game_can_be_heard_and_none_hurts()
    {
        var errors = new List<ContentError>();
        var sounds = new SoundLibrary(Shipped.Texts("sounds"), errors);
        Assert.Empty(errors);
        Assert.NotEmpty(sounds.Clips);
        // A clip must be prepared before it is recorded; here they may work side by side.
        await Task.WhenAll(sounds.Clips.Select(clip => clip.Prepare()));

        Assert.All(sounds.Clips, clip =>
        {
            var samples = Record(clip);
            // The peak must be audible but below full scale, the loudest stretch neither faint nor
            // harsh, and the average close to zero, so that the wave lies around the middle.
            Assert.InRange(samples.Max(MathF.Abs), 0.05f, 0.9f);
            Assert.InRange(Loudest(samples), 0.02, 0.3);
            Assert.InRange(samples.Average(), -0.003f, 0.003f);
            // From the last left sample to the first the wave may jump no further than it does
            // anywhere within the clip, or repeating it would click.
            Assert.InRange(MathF.Abs(samples[^2] - samples[0]), 0, LargestStep(samples));
        });
    }

    /// <summary>
    /// A sound may be 2 decibels off its group, so those at -19 lie from -21 to -17. A sound
    /// missing from these lists isn't checked here.
    /// </summary>
    [Theory]
    [InlineData(-19, "bell box_open boom congrats discovery firework levelup purchase quest reward roar ship_horn whistle applause MineDescend")]
    [InlineData(-21.5, "coin coins collect exp gem star")]
    [InlineData(-22, "baa chirp cluck greeting_high greeting_low moo")]
    [InlineData(-22.5, "anvil build chop churn clink creak dig drill-run fuse hammer hooves pick-hit PickOre splash steam water whoosh")]
    [InlineData(-23.5, "carrot corn egg harvest milk puff pumpkin sow strawberry tomato wheat")]
    [InlineData(-24, "close drop error open pop pop_2 tap tick")]
    public void Sounds_of_a_kind_are_equally_loud_also_on_small_speakers(double decibels, string names)
    {
        var sounds = new SoundLibrary(Shipped.Texts("sounds"), []);
        // Collects the uneven ones with their measured loudness, so one run shows all that need
        // changing.
        var uneven = from name in names.Split(' ')
                     let loudness = LoudnessOnSmallSpeakers(sounds[name])
                     where Math.Abs(loudness - decibels) > 2
                     select $"{name} {loudness:0.0}";
        Assert.Equal("", string.Join(", ", uneven));
    }

    [Fact]
    public void A_tune_runs_into_its_own_beginning()
    {
        // At tempo 120 a beat lasts half a second, so the rest and the note make one second. The
        // note and the room still ring when the tune ends.
        var tune = Read("""{ "loop": true, "room": 0.5, "tempo": 120, "tracks": [{ "play": [{ "release": 1 }], "notes": "- A4" }] }""");

        var once = Record(tune);

        Assert.Equal(1, tune.Length);
        // The tune begins with a rest, so a sound right at the start can only be the ringing
        // carried over from its end.
        Assert.True(MathF.Abs(once[0]) + MathF.Abs(once[2]) > 0.001f);
        Assert.InRange(MathF.Abs(once[^2] - once[0]), 0, LargestStep(once));
        Assert.InRange(MathF.Abs(once[^1] - once[1]), 0, LargestStep(once));
    }

    [Fact]
    public void A_note_has_its_pitch()
    {
        var samples = Record(Read("""{ "tracks": [{ "play": [{}], "notes": "A4" }] }"""));

        // Counts how often the left channel rises through zero in one second, once per wave. A4 is
        // 440 hertz, and one may be cut off at either end.
        var rises = Enumerable.Range(0, AudioClip.Rate - 1).Count(i => samples[i * 2] < 0 && samples[i * 2 + 2] >= 0);

        Assert.InRange(rises, 439, 441);
    }

    /// <summary>
    /// Lines count from 1. In "C4 C4 | C4 |" the first bar has 2 beats and the second, ending at
    /// beat 3, only 1. In the loop, a track of 2 beats can't fill 3 by repeating.
    /// </summary>
    [Theory]
    [InlineData("{\n\"tracks\": 5 }", 2, "expected a list")]
    [InlineData("{ \"trakcs\": [] }", 1, "\"trakcs\" is unknown here; expected tracks, tempo, volume, room, loop")]
    [InlineData("{ \"tracks\": [\n{ \"play\": \"harp\", \"notes\": \"C4\" }] }", 2, "there is no instrument \"harp\"; expected one of mallet, or a list of tones")]
    [InlineData("{ \"tracks\": [{ \"play\": \"mallet\",\n\n\"notes\": \"C4 H4\" }] }", 3, "\"H4\" is no note; expected the like of C4, F#4:2, C4+E4! or -")]
    [InlineData("{ \"tracks\": [{ \"play\": \"mallet\",\n\"notes\": \"C4 C4 | C4 |\" }] }", 2, "the bar that ends at beat 3 lasts 1 beats, the ones before it 2")]
    [InlineData("{ \"tracks\": [{ \"play\": [{\n\"decay\": -1 }], \"notes\": \"C4\" }] }", 2, "expected a number from 0.001 to 20")]
    [InlineData("{ \"loop\": true, \"tracks\": [{ \"play\": \"mallet\", \"notes\": \"C4:3\" },\n{ \"play\": \"mallet\", \"notes\": \"C4:2\" }] }", 2,
        "these 2 beats don't fit a whole number of times into the 3 of the longest track")]
    [InlineData("{ \"tracks\": [{ \"play\": \"mallet\", \"notes\": \"-:9999 C4\" }] }", 1, "this lasts 9999 seconds; expected 300 at most")]
    public void A_mistake_is_told_with_its_line(string text, int line, string message)
    {
        var errors = new List<ContentError>();

        var sounds = new SoundLibrary(Texts(text), errors);

        Assert.Contains(new ContentError("sound.json", line, message), errors);
        // A text with a mistake gives no clip, not half of one.
        Assert.Empty(sounds.Clips);
    }

    /// <summary>
    /// For texts that must be right: an error fails the test here, before anything is measured.
    /// </summary>
    static AudioClip Read(string text)
    {
        var errors = new List<ContentError>();
        var clip = new SoundLibrary(Texts(text), errors)["sound"];
        Assert.Empty(errors);
        clip.Prepare().Wait();
        return clip;
    }

    static (string, byte[])[] Texts(string sound) =>
        [("sound.json", Encoding.UTF8.GetBytes(sound)), ("instruments.json", Encoding.UTF8.GetBytes(Mallet))];

    static float[] Record(AudioClip clip)
    {
        // Silences what may still be playing, which would be mixed into the recording.
        Statics.Reset();
        // Two samples per frame, and just as long as the clip, so index 0 and the end are the seam
        // of a loop.
        var samples = new float[clip.Frames * 2];
        Audio.Play(clip);
        Audio.Record(samples);
        return samples;
    }

    /// <summary>The loudest 0.4 seconds, which the ear takes as one, without the bass that small speakers lack. The ear hears treble better.</summary>
    static double LoudnessOnSmallSpeakers(AudioClip clip)
    {
        clip.Prepare().Wait();
        var sound = Record(clip);
        // Adds 0.6 of what lies above 1700 hertz for the ear, then cuts the bass below 220 twice,
        // as one pass falls off only gently.
        var heard = Above(220, Above(220, [.. sound.Zip(Above(1700, sound), (plain, treble) => plain + 0.6f * treble)]));
        // A tenth of a second in frames; a chunk below holds twice as many samples, for two
        // channels.
        const int step = AudioClip.Rate / 10;
        var energy = heard.Chunk(2 * step).Select(part => part.Sum(sample => (double)sample * sample)).ToList();
        // Slides over four tenths at a time and takes the strongest. The sum is always divided by
        // the full 0.4 seconds, so a sound of only 0.1 counts a quarter, about 6 decibels less.
        return 10 * Math.Log10(energy.Select((_, i) => energy.Skip(i).Take(4).Sum()).Max() / (4 * step));
    }

    /// <summary>What is left of a sound above a frequency.</summary>
    static float[] Above(float hertz, float[] samples)
    {
        // The higher the frequency, the smaller this factor and the faster slow swings die away.
        // Each value builds on the one two before it, so the channels stay apart; the first frame
        // stays zero.
        var keep = 1 / (1 + MathF.Tau * hertz / AudioClip.Rate);
        var left = new float[samples.Length];
        for (var i = 2; i < samples.Length; i++)
            left[i] = keep * (left[i - 2] + samples[i] - samples[i - 2]);
        return left;
    }

    /// <summary>
    /// The furthest the wave moves between neighbours of one channel, the measure for a seam
    /// without a click.
    /// </summary>
    static float LargestStep(float[] samples) => samples.Zip(samples.Skip(2), (a, b) => MathF.Abs(a - b)).Max();

    /// <summary>The strongest twentieth of a second.</summary>
    static double Loudest(float[] samples) =>
        samples.Chunk(AudioClip.Rate / 10).Max(part => Math.Sqrt(part.Sum(sample => sample * sample) / part.Length));
}
