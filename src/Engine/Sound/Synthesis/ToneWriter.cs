/*
 * Renders one tone of an instrument and adds it to a mono buffer. AddTo works chunk by chunk:
 * WriteWave fills the chunk, Filter shapes it, and a sloping level scales it into the buffer.
 * Phase, filter memory and noise state carry over from chunk to chunk, so each tone needs a fresh
 * writer.
 */
namespace Tervik.Engine.Sound.Synthesis;

/// <summary>Turns a tone into samples: wave, filter and level, a few samples at a time.</summary>
struct ToneWriter(InstrumentTone tone, float hertz, float held, int seed)
{
    /// <summary>Pitch, filter and level are looked up once for this many samples.</summary>
    const int Stride = 64;

    /// <summary>
    /// One entry more than the 4096 steps, so that Sine can read the neighbour of the last one.
    /// </summary>
    static readonly float[] sines = [.. Enumerable.Range(0, 4097).Select(i => MathF.Sin(i * MathF.Tau / 4096))];

    float phase;
    /// <summary>
    /// A state of zero would stay zero for ever under these shifts. The seed gives the noise layers
    /// of an instrument different sequences.
    /// </summary>
    uint chance = 2463534242 ^ (uint)(seed * 7919);
    float low, band;

    /// <summary>Adds the whole tone, from its first sample on.</summary>
    public void AddTo(Span<float> samples)
    {
        Span<float> chunk = stackalloc float[Stride];
        // The buffer is sized for the longest tone of the instrument, so this one may end earlier.
        var length = Math.Min(samples.Length, (int)(tone.Length(held) * AudioClip.Rate) + 1);
        var level = tone.LevelAt(0, held);
        for (var start = 0; start < length; start += Stride)
        {
            var time = (float)start / AudioClip.Rate;
            chunk = chunk[..Math.Min(Stride, length - start)];
            WriteWave(chunk, hertz * tone.PitchAt(time) / AudioClip.Rate);
            if (tone.Pass != Pass.All)
                Filter(chunk, tone.Cutoff.At(time));

            // The level at the chunk's end is where the next chunk starts, so the volume has no
            // steps that could be heard.
            var next = tone.LevelAt(time + (float)chunk.Length / AudioClip.Rate, held);
            var slope = (next - level) / chunk.Length;
            for (var i = 0; i < chunk.Length; i++)
                samples[start + i] += chunk[i] * (level + slope * i);
            level = next;
        }
    }

    void WriteWave(Span<float> chunk, float step)
    {
        if (tone.Wave == Wave.Noise)
        {
            foreach (ref var sample in chunk)
                sample = Noise();
            return;
        }
        for (var i = 0; i < chunk.Length; i++)
        {
            var at = phase + i * step;
            chunk[i] = at - (int)at;
        }
        // Whole turns are dropped: Sine needs a phase below 1, and a growing one would lose
        // precision.
        phase = (phase + chunk.Length * step) % 1;
        switch (tone.Wave)
        {
            case Wave.Sine:
                foreach (ref var sample in chunk)
                    sample = Sine(sample);
                break;
            case Wave.Triangle:
                // Starts at 0 like the sine: phase 0.25 gives 1 and 0.75 gives -1.
                foreach (ref var sample in chunk)
                    sample = 1 - 4 * MathF.Abs((sample + 0.25f) % 1 - 0.5f);
                break;
            case Wave.Saw:
                foreach (ref var sample in chunk)
                    sample = Saw(sample, step);
                break;
        }
    }

    static float Sine(float phase)
    {
        var place = phase * 4096;
        var index = (int)place;
        return sines[index] + (sines[index + 1] - sines[index]) * (place - index);
    }

    /// <summary>The jump is rounded over two samples, or high notes would whistle.</summary>
    static float Saw(float phase, float step)
    {
        // Half a turn of shift starts the wave at 0 and puts the jump at phase 0.5. On both sides
        // of it the correction brings the value to 0.
        var at = (phase + 0.5f) % 1;
        var round = 0f;
        if (at < step)
            round = -Square(1 - at / step);
        else if (at > 1 - step)
            round = Square(1 - (1 - at) / step);
        return 2 * at - 1 - round;
    }

    float Noise()
    {
        chance ^= chance << 13;
        chance ^= chance >> 17;
        chance ^= chance << 5;
        return chance * (2f / uint.MaxValue) - 1;
    }

    /// <summary>A state-variable filter: stable at every frequency and steady while it moves.</summary>
    void Filter(Span<float> chunk, float cutoff)
    {
        // The tangent runs to infinity at half the sample rate, so the cutoff is held below that.
        var g = MathF.Tan(MathF.PI * Math.Clamp(cutoff / AudioClip.Rate, 0.0001f, 0.45f));
        var k = 1 / tone.Resonance;
        var a = 1 / (1 + g * (g + k));
        for (var i = 0; i < chunk.Length; i++)
        {
            var high = a * (chunk[i] - low - (g + k) * band);
            var middle = band + g * high;
            band = middle + g * high;
            var deep = low + g * middle;
            low = deep + g * middle;
            // The band's gain at the cutoff is 1 / k, so multiplying by k keeps it at 1 for any
            // resonance.
            chunk[i] = tone.Pass switch { Pass.Low => deep, Pass.High => high, _ => middle * k };
        }
    }

    static float Square(float x) => x * x;
}
