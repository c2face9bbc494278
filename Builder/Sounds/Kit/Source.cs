namespace Builder.Sounds;

/// <summary>A repeating wave, given by its harmonics and kept in one table an octave, so that none passes half the rate.</summary>
public sealed class Wave
{
    private const int SIZE = 4096, OCTAVES = 11;
    private readonly float[][] m_tables = new float[OCTAVES][];

    public static readonly Wave Saw = new(n => 1.0 / n);
    public static readonly Wave Square = new(n => n % 2 == 1 ? 1.0 / n : 0);

    /// <summary>Thin brass tongues: strong low harmonics, then a slow fall.</summary>
    public static readonly Wave Reed = new(n => (n % 2 == 1 ? 1.0 : 0.62) / Math.Pow(n, 0.85) * Math.Exp(-n / 26.0));

    /// <summary>Vocal cords.</summary>
    public static readonly Wave Voice = new(n => 1 / Math.Pow(n, 1.35));

    public Wave(Func<int, double> harmonic)
    {
        for (int octave = 0; octave < OCTAVES; octave++)
        {
            var spectrum = new Fourier(SIZE);
            for (int n = 1; n <= 1024 >> octave; n++)
                spectrum.Im[SIZE - n] = (float)harmonic(n);
            spectrum.Back();
            m_tables[octave] = spectrum.Re;
        }
        float peak = m_tables[2].Max(Math.Abs);
        foreach (float[] table in m_tables)
        for (int i = 0; i < SIZE; i++)
            table[i] /= peak;
    }

    /// <summary>The table for a tone of <paramref name="hz"/>.</summary>
    public float[] For(double hz) => m_tables[Math.Clamp(Math.ILogB(Math.Max(hz, 10) * (1024.0 / 20500)) + 1, 0, OCTAVES - 1)];

    /// <summary>A table's value at <paramref name="phase"/>, in turns.</summary>
    public static double Read(float[] table, double phase)
    {
        double at = (phase - Math.Floor(phase)) * SIZE;
        int i = (int)at;
        double part = at - i;
        return table[i & SIZE - 1] * (1 - part) + table[i + 1 & SIZE - 1] * part;
    }
}

/// <summary>Where sound begins: tones and noises, before anything shapes them.</summary>
public static class Source
{
    public static Tone Osc(Wave wave, double seconds, Curve hz, double phase = 0, bool ring = false)
    {
        const int STEP = 16; // samples between looks at the curve; straight lines in between
        var tone = Tone.Silence(seconds, ring);
        double next = hz(0);
        for (int from = 0; from < tone.Data.Length; from += STEP)
        {
            double now = next;
            next = hz((double)(from + STEP) / Tone.RATE);
            float[] table = wave.For(Math.Max(now, next));
            double speed = now / Tone.RATE, rise = (next - now) / (STEP * Tone.RATE);
            foreach (ref float sample in tone.Data.AsSpan(from, Math.Min(STEP, tone.Data.Length - from)))
            {
                sample = (float)Wave.Read(table, phase);
                phase += speed;
                speed += rise;
            }
        }
        return tone;
    }

    public static Tone Osc(Wave wave, double seconds, double hz, double phase = 0, bool ring = false) =>
        Osc(wave, seconds, _ => hz, phase, ring);

    public static Tone Sine(double seconds, Curve hz, double phase = 0, bool ring = false)
    {
        var tone = Tone.Silence(seconds, ring);
        for (int i = 0; i < tone.Data.Length; i++)
        {
            tone.Data[i] = (float)Math.Sin(phase * Math.Tau);
            phase += hz((double)i / Tone.RATE) / Tone.RATE;
        }
        return tone;
    }

    public static Tone Sine(double seconds, double hz, double phase = 0, bool ring = false) => Sine(seconds, _ => hz, phase, ring);

    /// <summary>
    /// One sine bends the phase of another: glassy, electric or roaring, by <paramref name="ratio"/> and <paramref name="depth"/>.
    /// </summary>
    public static Tone Fm(double seconds, Curve hz, double ratio, Curve depth, double feedback = 0, bool ring = false)
    {
        var tone = Tone.Silence(seconds, ring);
        double carrier = 0, bender = 0, last = 0;
        for (int i = 0; i < tone.Data.Length; i++)
        {
            double t = (double)i / Tone.RATE;
            double now = hz(t);
            last = Math.Sin(bender * Math.Tau + last * feedback);
            tone.Data[i] = (float)Math.Sin(carrier * Math.Tau + last * depth(t));
            carrier += now / Tone.RATE;
            bender += now * ratio / Tone.RATE;
        }
        return tone;
    }

    /// <summary>All pitches alike: air, steam, sparks.</summary>
    public static Tone White(double seconds, int seed, bool ring = false)
    {
        var tone = Tone.Silence(seconds, ring);
        var random = new Random(seed);
        for (int i = 0; i < tone.Data.Length; i++)
            tone.Data[i] = (float)(random.NextDouble() * 2 - 1);
        return tone;
    }

    /// <summary>-3 dB per octave: wind, surf, most of what an ear calls natural.</summary>
    public static Tone Pink(double seconds, int seed, bool ring = false)
    {
        double a = 0, b = 0, c = 0;
        return White(seconds, seed, ring).Each((x, _) =>
        {
            a = 0.99765 * a + x * 0.0990460;
            b = 0.96300 * b + x * 0.2965164;
            c = 0.57000 * c + x * 1.0526913;
            return (a + b + c + x * 0.1848) * 0.25;
        });
    }

    /// <summary>-6 dB per octave: rumble, far thunder.</summary>
    public static Tone Brown(double seconds, int seed, bool ring = false)
    {
        double sum = 0.0;
        return White(seconds, seed, ring).Each((x, _) => sum = 0.996 * sum + x * 0.09);
    }

    /// <summary>Single sparks at random moments, <paramref name="rate"/> a second: embers, debris, geiger ticks.</summary>
    public static Tone Dust(double seconds, Curve rate, int seed, bool ring = false)
    {
        var tone = Tone.Silence(seconds, ring);
        var random = new Random(seed);
        for (int i = 0; i < tone.Data.Length; i++)
            if (random.NextDouble() < rate((double)i / Tone.RATE) / Tone.RATE)
                tone.Data[i] = (float)((random.Next(2) * 2 - 1) * Math.Pow(random.NextDouble(), 2));
        return tone;
    }
}
