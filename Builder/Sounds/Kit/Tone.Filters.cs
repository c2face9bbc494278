namespace Builder.Sounds;

public sealed partial class Tone
{
    private enum Kind { Low, High, Band, Bell, HighShelf }

    /// <summary>Samples between two looks at a corner that moves, and at one that stands still.</summary>
    private const int MOVING = 8, STILL = 512;

    // 12 dB per octave. q = 0.7 is neutral, 2 colours, 8 whistles. Two in a row are twice as steep.
    public Tone Low(Curve hz, double q = 0.7) => Filter(Kind.Low, hz, MOVING, q);
    public Tone Low(double hz, double q = 0.7) => Filter(Kind.Low, _ => hz, STILL, q);
    public Tone High(Curve hz, double q = 0.7) => Filter(Kind.High, hz, MOVING, q);
    public Tone High(double hz, double q = 0.7) => Filter(Kind.High, _ => hz, STILL, q);
    public Tone Band(Curve hz, double q = 1) => Filter(Kind.Band, hz, MOVING, q);
    public Tone Band(double hz, double q = 1) => Filter(Kind.Band, _ => hz, STILL, q);
    public Tone Bell(double hz, double db, double q = 1) => Filter(Kind.Bell, _ => hz, STILL, q, db);
    public Tone HighShelf(double hz, double db) => Filter(Kind.HighShelf, _ => hz, STILL, 0.7, db);

    private Tone Filter(Kind kind, Curve hz, int step, double q, double db = 0)
    {
        var filter = new StateFilter(kind, q, db);
        if (ring)
            Run(data[^RunUp..], data.Length - RunUp);
        Run(data, 0);
        return this;

        void Run(float[] samples, int first)
        {
            for (int i = 0; i < samples.Length; i += step)
                filter.Run(samples.AsSpan(i, Math.Min(step, samples.Length - i)), Math.Clamp(hz((double)(first + i) / RATE), 10, 20000));
        }
    }

    /// <summary>The mouth: resonances side by side make a vowel of whatever goes in.</summary>
    public Tone Mouth(params (double Hz, double Db, double Width)[] formants)
    {
        Tone source = Copy();
        Array.Clear(data);
        foreach ((double hz, double db, double width) in formants)
            Add(source.Copy().Band(hz, hz / width), 0, Curves.Db(db));
        return this;
    }

    /// <summary>State-variable filter in its trapezoid form: stays stable however fast its corner moves.</summary>
    private sealed class StateFilter
    {
        // What has died away this far counts as nothing: the processor crawls over numbers that are almost zero.
        private const double SILENCE = 1e-12;

        private readonly double m_damping, m_shift, m_ofInput, m_ofBand, m_ofLow;
        private double m_band, m_low, m_corner, m_gain;

        public StateFilter(Kind kind, double q, double db)
        {
            double a = Math.Pow(10, db / 40);
            m_damping = kind == Kind.Bell ? 1 / (q * a) : 1 / q;
            m_shift = kind == Kind.HighShelf ? Math.Sqrt(a) : 1;
            (m_ofInput, m_ofBand, m_ofLow) = kind switch
            {
                Kind.Low => (0, 0, 1),
                Kind.High => (1, -m_damping, -1),
                Kind.Band => (0, m_damping, 0),
                Kind.Bell => (1, m_damping * (a * a - 1), 0),
                _ => (a * a, m_damping * (1 - a) * a, 1 - a * a)
            };
        }

        public void Run(Span<float> samples, double corner)
        {
            if (corner != m_corner)
            {
                m_corner = corner;
                m_gain = Math.Tan(Math.PI * corner / RATE) * m_shift;
            }

            // Multiplied out, so that each sample waits for the one before it as briefly as can be.
            double scale = 2 / (1 + m_gain * (m_gain + m_damping));
            double cross = m_gain * scale, intoLow = m_gain * cross, keepBand = scale - 1, keepLow = 1 - intoLow;
            double band = m_band, low = m_low, ofInput = m_ofInput, ofBand = m_ofBand / 2, ofLow = m_ofLow / 2;
            foreach (ref float sample in samples)
            {
                double x = sample;
                double nextBand = cross * x + keepBand * band - cross * low, nextLow = intoLow * x + cross * band + keepLow * low;
                sample = (float)(ofInput * x + ofBand * (band + nextBand) + ofLow * (low + nextLow));
                band = nextBand;
                low = nextLow;
            }
            (m_band, m_low) = Math.Abs(band) + Math.Abs(low) < SILENCE ? (0, 0) : (band, low);
        }
    }
}
