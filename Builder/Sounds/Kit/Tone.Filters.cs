namespace Builder.Sounds;

public sealed partial class Tone
{
    private enum Kind { Low, High, Band, Bell, HighShelf }

    // 12 dB per octave. q = 0.7 is neutral, 2 colours, 8 whistles. Two in a row are twice as steep.
    public Tone Low(Curve hz, double q = 0.7) => Filter(Kind.Low, hz, q, 0);
    public Tone Low(double hz, double q = 0.7) => Filter(Kind.Low, _ => hz, q, 0);
    public Tone High(Curve hz, double q = 0.7) => Filter(Kind.High, hz, q, 0);
    public Tone High(double hz, double q = 0.7) => Filter(Kind.High, _ => hz, q, 0);
    public Tone Band(Curve hz, double q = 1) => Filter(Kind.Band, hz, q, 0);
    public Tone Band(double hz, double q = 1) => Filter(Kind.Band, _ => hz, q, 0);
    public Tone Bell(double hz, double db, double q = 1) => Filter(Kind.Bell, _ => hz, q, db);
    public Tone HighShelf(double hz, double db) => Filter(Kind.HighShelf, _ => hz, 0.7, db);

    /// <summary>State-variable filter in its trapezoid form: stays stable however fast its corner moves.</summary>
    private Tone Filter(Kind kind, Curve hz, double q, double db)
    {
        const int STEP = 8; // samples between looks at the curve
        var a = Math.Pow(10, db / 40);
        double low = 0, band = 0, g = 0, k = 0, corner = -1;
        double m0 = 0, m1 = 0, m2 = 0;
        var wait = 0;
        return Each((x, t) =>
        {
            if (wait-- == 0)
            {
                wait = STEP - 1;
                var next = Math.Clamp(hz(t), 10, 20000);
                if (next != corner)
                {
                    corner = next;
                    g = Math.Tan(Math.PI * corner / RATE);
                    k = 1 / q;
                    (m0, m1, m2) = kind switch
                    {
                        Kind.Low => (0, 0, 1),
                        Kind.High => (1, -k, -1),
                        Kind.Band => (0, k, 0),
                        Kind.Bell => (1, (k /= a) * (a * a - 1), 0),
                        _ => (a * a, k * (1 - a) * a, 1 - a * a)
                    };
                    if (kind == Kind.HighShelf)
                        g *= Math.Sqrt(a);
                }
            }
            var b = (band + g * (x - low)) / (1 + g * (g + k));
            var l = low + g * b;
            band = 2 * b - band;
            low = 2 * l - low;
            return m0 * x + m1 * b + m2 * l;
        });
    }

    /// <summary>The mouth: resonances side by side make a vowel of whatever goes in.</summary>
    public Tone Mouth(params (double Hz, double Db, double Width)[] formants)
    {
        var source = Copy();
        Array.Clear(data);
        foreach (var (hz, db, width) in formants)
            Add(source.Copy().Band(hz, hz / width), 0, Curves.Db(db));
        return this;
    }
}
