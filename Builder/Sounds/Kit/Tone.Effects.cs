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
        var level = 1 / Math.Tanh(amount);
        return Each((sample, _) =>
        {
            var x = sample * amount;
            var area = Math.Abs(x) + Math.Log(1 + Math.Exp(-2 * Math.Abs(x))) - Math.Log(2); // ln cosh x
            var y = Math.Abs(x - before) > 1e-4 ? (area - areaBefore) / (x - before) : Math.Tanh((x + before) / 2);
            (before, areaBefore) = (x, area);
            return y * level;
        });
    }

    /// <summary>A short echo fed back into itself: hollow tubes, flanging, metal. Time in seconds.</summary>
    public Tone Comb(Curve time, double feedback, double wet = 0.5)
    {
        var memory = new double[RATE / 4];
        var at = 0;
        var damp = 0.0;
        return Each((x, t) =>
        {
            var back = Math.Clamp(time(t) * RATE, 1, memory.Length - 2);
            var whole = (int)back;
            var part = back - whole;
            var old = memory[(at - whole + memory.Length) % memory.Length] * (1 - part)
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
        var moved = new float[(int)(data.Length / by)];
        for (var i = 0; i < moved.Length; i++)
        {
            var at = i * by;
            var k = (int)at;
            var x = at - k;
            double a = data[Math.Max(0, k - 1)], b = data[k], c = data[Math.Min(k + 1, data.Length - 1)],
                d = data[Math.Min(k + 2, data.Length - 1)];
            moved[i] = (float)(b + 0.5 * x * (c - a + x * (2 * a - 5 * b + 4 * c - d + x * (3 * (b - c) + d - a))));
        }
        return new Tone(moved, ring);
    }

    /// <summary>Fades the first and last moments, so that nothing clicks.</summary>
    public Tone Fade(double into, double away)
    {
        for (var i = 0; i < Math.Min(data.Length, into * RATE); i++)
            data[i] *= (float)Curves.Smooth(i / (into * RATE));
        for (var left = 1; left <= Math.Min(data.Length, away * RATE); left++)
            data[^left] *= (float)Curves.Smooth(left / (away * RATE));
        return this;
    }
}
