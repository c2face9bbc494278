using Lanes = System.Numerics.Vector<float>;

namespace Builder.Sounds;

/// <summary>
/// One channel of sound. Its operations change it in place and return it, so that a recipe reads as one sentence.
/// A ring has neither start nor end: everything done to it stays seamless, which is how loops are made.
/// </summary>
public sealed partial class Tone(float[] data, bool ring = false)
{
    public const int RATE = 44100;

    public float[] Data => data;
    public bool Ring => ring;
    public double Seconds => (double)data.Length / RATE;

    /// <summary>How much of a ring's end an effect hears before the start: longer than any filter or compressor remembers.</summary>
    private int RunUp => ring ? Math.Min(data.Length, 4 * RATE) : 0;

    public static int Count(double seconds) => (int)Math.Round(seconds * RATE);

    public static Tone Silence(double seconds, bool ring = false) => new(new float[Count(seconds)], ring);

    public Tone Copy() => new((float[])data.Clone(), ring);

    /// <summary>Loudness over time.</summary>
    public Tone Shape(Curve gain)
    {
        for (int i = 0; i < data.Length; i++)
            data[i] *= (float)gain((double)i / RATE);
        return this;
    }

    public Tone Gain(double gain)
    {
        int i = 0;
        for (; i + Lanes.Count <= data.Length; i += Lanes.Count)
            (new Lanes(data, i) * (float)gain).CopyTo(data, i);
        for (; i < data.Length; i++)
            data[i] *= (float)gain;
        return this;
    }

    public Tone Db(double decibels) => Gain(Curves.Db(decibels));

    public Tone Add(Tone other, double at = 0, double gain = 1) => Add(other.Data, Count(at), (float)gain);

    /// <summary>What overhangs is cut off; on a ring it comes round again.</summary>
    public Tone Add(ReadOnlySpan<float> samples, int from, float gain)
    {
        if (ring)
            from = Curves.Wrap(from, data.Length);
        else if (from < 0)
            return Add(samples[Math.Min(-from, samples.Length)..], 0, gain);

        Span<float> into = data.AsSpan(Math.Min(from, data.Length));
        int count = Math.Min(samples.Length, into.Length), i = 0;
        for (; i + Lanes.Count <= count; i += Lanes.Count)
            (new Lanes(into[i..]) + new Lanes(samples[i..]) * gain).CopyTo(into[i..]);
        for (; i < count; i++)
            into[i] += samples[i] * gain;
        return ring && count < samples.Length ? Add(samples[count..], 0, gain) : this;
    }

    /// <summary>Multiplies two sounds: sums and differences of their pitches appear, the sound of electricity.</summary>
    public Tone Times(Tone other)
    {
        for (int i = 0; i < data.Length; i++)
            data[i] *= other.Data[Math.Min(i, other.Data.Length - 1)];
        return this;
    }

    /// <summary>Highest sample becomes <paramref name="peak"/>.</summary>
    public Tone Normal(double peak = 1)
    {
        float highest = 0f;
        foreach (float x in data)
            highest = Math.Max(highest, Math.Abs(x));
        return highest > 0 ? Gain(peak / highest) : this;
    }

    public Tone Backwards()
    {
        Array.Reverse(data);
        return this;
    }

    /// <summary>
    /// The highest point of the curve between sample <paramref name="i"/> and the next: a loudspeaker plays the curve, not
    /// the samples. Samples below <paramref name="floor"/> aren't worth a look and answer 0.
    /// </summary>
    public double Peak(int i, double floor = 0)
    {
        double highest = Math.Abs(data[i]);
        if (highest < floor)
            return 0;
        foreach (double[] quarter in s_between)
        {
            double sum = 0.0;
            for (int tap = 0; tap < TAPS; tap++)
            {
                int k = i + tap - TAPS / 2 + 1;
                if (k >= 0 && k < data.Length)
                    sum += data[k] * quarter[tap];
            }
            highest = Math.Max(highest, Math.Abs(sum));
        }
        return highest;
    }

    private const int TAPS = 12;
    private static readonly double[][] s_between = Enumerable.Range(1, 3).Select(quarter => Enumerable.Range(0, TAPS).Select(tap =>
    {
        double x = tap - TAPS / 2 + 1 - quarter / 4.0;
        return Math.Sin(Math.PI * x) / (Math.PI * x) * Math.Pow(Math.Cos(Math.PI * x / (TAPS + 1)), 2);
    }).ToArray()).ToArray();

    /// <summary>
    /// Runs something with a memory (a filter, an echo) over the samples. On a ring it takes a run-up over the end,
    /// so that at the start its memory holds what the end of the loop left behind.
    /// </summary>
    public Tone Each(Func<double, double, double> step)
    {
        int n = data.Length;
        for (int i = -RunUp; i < n; i++)
        {
            int k = i < 0 ? i + n : i;
            double y = step(data[k], (double)k / RATE);
            if (i >= 0)
                data[k] = (float)y;
        }
        return this;
    }
}
