namespace Builder.Sounds;

public sealed partial class Tone
{
    /// <summary>
    /// Soft saturation: density for drums, grit for engines. Averages the curve between two samples instead of reading
    /// it at one, which keeps most of the false high tones away that such a bend otherwise folds back.
    /// </summary>
    public Tone Drive(double amount)
    {
        double before = 0, areaBefore = 0;
        double level = 1 / Math.Tanh(amount);
        return Each((sample, _) =>
        {
            double x = sample * amount;
            double area = Math.Abs(x) + Math.Log(1 + Math.Exp(-2 * Math.Abs(x))) - Math.Log(2); // ln cosh x
            double y = Math.Abs(x - before) > 1e-4 ? (area - areaBefore) / (x - before) : Math.Tanh((x + before) / 2);
            before = x;
            areaBefore = area;
            return y * level;
        });
    }

    /// <summary>A short echo fed back into itself: hollow tubes, flanging, metal. Time in seconds.</summary>
    public Tone Comb(Curve time, double feedback, double wet = 0.5)
    {
        double[] memory = new double[RATE / 4];
        int at = 0;
        double damp = 0.0;
        return Each((x, t) =>
        {
            double back = Math.Clamp(time(t) * RATE, 1, memory.Length - 2);
            int whole = (int)back;
            double part = back - whole;
            double old = memory[(at - whole + memory.Length) % memory.Length] * (1 - part)
                    + memory[(at - whole - 1 + memory.Length) % memory.Length] * part;
            damp += 0.7 * (old - damp);
            memory[at] = x + damp * feedback;
            at = (at + 1) % memory.Length;
            return x * (1 - wet) + old * wet;
        });
    }

    /// <summary>Plays it faster and higher, or slower and lower.</summary>
    public Tone Speed(double by)
    {
        float[] moved = new float[(int)(data.Length / by)];
        for (int i = 0; i < moved.Length; i++)
        {
            double at = i * by;
            int k = (int)at;
            double x = at - k;
            double a = data[Math.Max(0, k - 1)], b = data[k], c = data[Math.Min(k + 1, data.Length - 1)],
                d = data[Math.Min(k + 2, data.Length - 1)];
            moved[i] = (float)(b + 0.5 * x * (c - a + x * (2 * a - 5 * b + 4 * c - d + x * (3 * (b - c) + d - a))));
        }
        return new Tone(moved, ring);
    }

    /// <summary>Fades the first and last moments, so that nothing clicks.</summary>
    public Tone Fade(double into, double away)
    {
        for (int i = 0; i < Math.Min(data.Length, into * RATE); i++)
            data[i] *= (float)Curves.Smooth(i / (into * RATE));
        for (int left = 1; left <= Math.Min(data.Length, away * RATE); left++)
            data[^left] *= (float)Curves.Smooth(left / (away * RATE));
        return this;
    }
}
