namespace Builder.Sounds;

/// <summary>What an ear notices of a sound, in numbers.</summary>
public sealed class SoundProfile
{
    private const int WINDOW = 2048, HOP = 256, NEIGHBOURS = 12;

    private readonly float[] m_middle;
    private readonly int m_rate;

    /// <summary>The power at each pitch, for one moment after the other.</summary>
    private readonly float[][] m_moments;

    public SoundProfile(Waveform sound)
    {
        float[] levels = sound.ToLevels();
        float[] Channel(int side) => [.. levels.Chunk(sound.channels).Select(frame => frame[side % sound.channels])];

        var mix = new Mix(new Tone(Channel(0)), new Tone(Channel(1)));
        m_middle = mix.Left.Copy().Add(mix.Right).Data;
        m_rate = sound.rate;
        Loudest = Loudness.Loudest(mix);
        Whole = Loudness.Whole(mix);
        Peak = 20 * Math.Log10(levels.Max(MathF.Abs));
        m_moments = [.. Enumerable.Range(0, m_middle.Length / HOP).Select(moment => Spectrum(moment * HOP - WINDOW / 2))];

        double[] powers = [.. m_moments.Select(moment => (double)moment.Sum())];
        double most = powers.Max();
        int onset = Array.FindIndex(powers, power => power > most / 2), end = Array.FindLastIndex(powers, power => power > most / 100) + 1;
        Attack = (double)onset * HOP / m_rate;
        Length = (double)end * HOP / m_rate;
        Centre = CentreOf(m_moments);
        Drift = Math.Log2(CentreOf(m_moments[(end / 3)..end]) / CentreOf(m_moments[..(end / 3 + 1)]));
        Tonality = m_moments.Sum(InLines) / powers.Sum();
    }

    /// <summary>The loudest 0.4 s and the whole in LUFS, and the highest sample in dB.</summary>
    public double Loudest { get; }

    public double Whole { get; }
    public double Peak { get; }

    /// <summary>Seconds until it has half its greatest power.</summary>
    public double Attack { get; }

    /// <summary>Seconds until it has fallen by 20 dB for good.</summary>
    public double Length { get; }

    /// <summary>The pitch round which its power lies, in Hz.</summary>
    public double Centre { get; }

    /// <summary>By how many octaves that rises from its first third to the rest.</summary>
    public double Drift { get; }

    /// <summary>The share of its power that stands in single pitches: near 0 for noise, near 1 for a bell.</summary>
    public double Tonality { get; }

    /// <summary>The bend from the last sample to the first, beside the sharpest within 50 ms of it: a loop above 1 clicks.</summary>
    public double Seam
    {
        get
        {
            double Bend(int at) => Math.Abs(Sample(at - 1) - 2 * Sample(at) + Sample(at + 1));
            float Sample(int at) => m_middle[Curves.Wrap(at, m_middle.Length)];

            return Math.Max(Bend(-1), Bend(0)) / (Enumerable.Range(1, m_rate / 20).Max(at => Math.Max(Bend(at), Bend(-1 - at))) + 1e-9);
        }
    }

    /// <summary>The share of its power between two pitches, in dB.</summary>
    public double Band(double from, double to) =>
        10 * Math.Log10(m_moments.Sum(moment => moment.Where((_, line) => Hz(line) >= from && Hz(line) < to)
            .Sum()) / m_moments.Sum(Enumerable.Sum) + 1e-9);

    /// <summary>The power of the lines that stand 12 dB above what is usual round them.</summary>
    private static double InLines(float[] moment)
    {
        double sum = 0;
        Span<float> round = stackalloc float[2 * NEIGHBOURS + 1];
        float faint = moment.Max() / 1000;
        for (int line = 0; line < moment.Length; line++)
        {
            if (moment[line] <= faint)
                continue;
            int reach = Math.Min(NEIGHBOURS, Math.Min(line, moment.Length - 1 - line));
            Span<float> sorted = round[..(2 * reach + 1)];
            moment.AsSpan(line - reach, sorted.Length).CopyTo(sorted);
            sorted.Sort();
            sum += moment[line] > 16 * sorted[reach] ? moment[line] : 0;
        }
        return sum;
    }

    private double Hz(int line) => (double)line * m_rate / WINDOW;

    private double CentreOf(float[][] moments) =>
        Math.Exp(moments.Sum(moment => moment.Select((power, line) => power * Math.Log(Hz(Math.Max(1, line))))
            .Sum()) / moments.Sum(Enumerable.Sum));

    private float[] Spectrum(int from)
    {
        var fourier = new Fourier(WINDOW);
        for (int i = Math.Max(0, -from); i < Math.Min(WINDOW, m_middle.Length - from); i++)
            fourier.Re[i] = m_middle[from + i] * (1 - float.CosPi(2f * i / WINDOW));
        fourier.Forth();
        return [.. fourier.Re.Zip(fourier.Im, (re, im) => re * re + im * im).Take(WINDOW / 2)];
    }
}
