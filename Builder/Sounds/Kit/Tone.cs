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

    public static int Count(double seconds) => (int)Math.Round(seconds * RATE);

    public static Tone Silence(double seconds, bool ring = false) => new(new float[Count(seconds)], ring);

    public Tone Copy() => new((float[])data.Clone(), ring);

    /// <summary>Loudness over time.</summary>
    public Tone Shape(Curve gain)
    {
        for (var i = 0; i < data.Length; i++)
            data[i] *= (float)gain((double)i / RATE);
        return this;
    }

    public Tone Gain(double gain)
    {
        for (var i = 0; i < data.Length; i++)
            data[i] *= (float)gain;
        return this;
    }

    public Tone Db(double decibels) => Gain(Curves.Db(decibels));

    public Tone Add(Tone other, double at = 0, double gain = 1)
    {
        var from = Count(at);
        for (var i = 0; i < other.Data.Length; i++)
        {
            var k = from + i;
            if (ring)
                k = Curves.Wrap(k, data.Length);
            else if (k < 0)
                continue;
            else if (k >= data.Length)
                break;
            data[k] += (float)(other.Data[i] * gain);
        }
        return this;
    }

    /// <summary>Multiplies two sounds: sums and differences of their pitches appear, the sound of electricity.</summary>
    public Tone Times(Tone other)
    {
        for (var i = 0; i < data.Length; i++)
            data[i] *= other.Data[Math.Min(i, other.Data.Length - 1)];
        return this;
    }

    /// <summary>Highest sample becomes <paramref name="peak"/>.</summary>
    public Tone Normal(double peak = 1)
    {
        var highest = 0f;
        foreach (var x in data)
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
        foreach (var quarter in s_between)
        {
            var sum = 0.0;
            for (var tap = 0; tap < TAPS; tap++)
            {
                var k = i + tap - TAPS / 2 + 1;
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
        var x = tap - TAPS / 2 + 1 - quarter / 4.0;
        return Math.Sin(Math.PI * x) / (Math.PI * x) * Math.Pow(Math.Cos(Math.PI * x / (TAPS + 1)), 2);
    }).ToArray()).ToArray();

    /// <summary>
    /// Runs something with a memory (a filter, an echo) over the samples. On a ring it goes round twice and only the
    /// second lap counts: by then its memory holds what the end of the loop left behind.
    /// </summary>
    public Tone Each(Func<double, double, double> step)
    {
        var n = data.Length;
        for (var i = ring ? -n : 0; i < n; i++)
        {
            var k = i < 0 ? i + n : i;
            var y = step(data[k], (double)k / RATE);
            if (i >= 0)
                data[k] = (float)y;
        }
        return this;
    }
}
