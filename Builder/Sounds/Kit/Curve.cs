namespace Builder.Sounds;

/// <summary>A value that changes with time (seconds): a loudness, a pitch, a filter's corner.</summary>
public delegate double Curve(double time);

public static class Curves
{
    /// <summary>Rises within <paramref name="attack"/>, then dies away; <paramref name="decay"/> is the time to -60 dB.</summary>
    public static Curve Hit(double attack, double decay) => t =>
        t < attack ? Smooth(t / attack) : Math.Exp(-6.9 * (t - attack) / decay);

    /// <summary>From one pitch to another: fast first, then ever slower, as falling and heated things do.</summary>
    public static Curve Slide(double from, double to, double time) => t => to * Math.Pow(from / to, Math.Exp(-t / time));

    /// <summary>Rises, stays at 1, falls; soft at every corner.</summary>
    public static Curve Swell(double rise, double length, double fall) => t =>
        t < 0 || t >= length ? 0 : t < rise ? Smooth(t / rise) : t > length - fall ? Smooth((length - t) / fall) : 1;

    /// <summary>Straight lines between points.</summary>
    public static Curve Line(params (double Time, double Value)[] points) => t =>
    {
        if (t <= points[0].Time)
            return points[0].Value;
        for (int i = 1; i < points.Length; i++)
            if (t < points[i].Time)
            {
                (double Time, double Value) a = points[i - 1];
                (double Time, double Value) b = points[i];
                return a.Value + (b.Value - a.Value) * (t - a.Time) / (b.Time - a.Time);
            }
        return points[^1].Value;
    };

    /// <summary>
    /// Drifts between -1 and 1, about <paramref name="rate"/> turns a second. With a <paramref name="lap"/> it returns
    /// to where it began after that many seconds. Nothing alive stands still: every held tone wants one of these.
    /// </summary>
    public static Curve Wander(double rate, int seed, double lap = 0)
    {
        var random = new Random(seed);
        int count = lap > 0 ? Math.Max(2, (int)Math.Round(lap * rate)) : 512;
        if (lap > 0)
            rate = count / lap;
        double[] values = Enumerable.Range(0, count).Select(_ => random.NextDouble() * 2 - 1).ToArray();
        return t =>
        {
            double at = t * rate;
            int i = (int)Math.Floor(at);
            double part = Smooth(at - i);
            return values[Wrap(i, count)] * (1 - part) + values[Wrap(i + 1, count)] * part;
        };
    }

    public static double Smooth(double x) => x <= 0 ? 0 : x >= 1 ? 1 : x * x * (3 - 2 * x);
    public static double Db(double decibels) => Math.Pow(10, decibels / 20);
    public static int Wrap(int i, int count) => (i % count + count) % count;
}
