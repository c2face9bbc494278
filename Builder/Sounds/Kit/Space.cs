namespace Builder.Sounds;

/// <summary>
/// A room, as the echo of one clap: a few early walls, then noise that dies away, its high tones first. Left and right
/// have noises of their own, which is what makes a room wide.
/// </summary>
public sealed class Space
{
    public static readonly Space
        Cabin = new(0.32, 7000, 220, 0.004, 0.1, 11),
        Hangar = new(1.3, 5200, 120, 0.014, 0.3, 12),
        Void = new(3.2, 2600, 90, 0.03, 0.6, 13),
        Hall = new(2.6, 5600, 180, 0.022, 0.5, 14),
        Glasshouse = new(2.0, 11000, 320, 0.01, 0.25, 15);

    private readonly Lazy<Fourier> m_left, m_right;

    /// <param name="seconds">until the tail has fallen by 60 dB</param>
    /// <param name="bright">corner of the first echoes; the last ones end near a tenth of it</param>
    /// <param name="floor">below this pitch (Hz) the room is silent: rumble in the echo is what muddies a mix</param>
    /// <param name="gap">seconds before anything comes back</param>
    /// <param name="size">0 to 1: how slowly the echoes thicken</param>
    public Space(double seconds, double bright, double floor, double gap, double size, int seed)
    {
        Seconds = gap + seconds * 1.15;
        m_left = new(() => Spectrum(Side(seed * 2)));
        m_right = new(() => Spectrum(Side(seed * 2 + 1)));

        Tone Side(int own)
        {
            var random = new Random(own);
            double thicken = 0.004 + 0.05 * size;
            Tone tail = Source.White(seconds * 1.15, own)
                .Shape(t => Math.Exp(-6.9 * t / seconds) * (1 - Math.Exp(-t / thicken)))
                .Low(t => bright * Math.Exp(-2.3 * t / seconds))
                .High(floor);
            for (int wall = 0; wall < 9; wall++)
            {
                int at = Tone.Count(0.002 + random.NextDouble() * (0.012 + 0.07 * size));
                if (at < tail.Data.Length)
                    tail.Data[at] += (float)((random.Next(2) * 2 - 1) * (0.9 - 0.07 * wall) * 1.4);
            }
            Tone whole = Tone.Silence(Seconds).Add(tail, gap);
            return whole.Gain(1 / Math.Sqrt(whole.Data.Sum(x => (double)x * x)));
        }
    }

    /// <summary>The length of the echo.</summary>
    public double Seconds { get; }

    /// <summary>What the room answers to a sound: the sound, shifted and scaled by every sample of the clap.</summary>
    public Mix Answer(Mix sound, double seconds) =>
        new(Answer(sound.Left, m_left.Value, seconds), Answer(sound.Right, m_right.Value, seconds));

    private static Fourier Spectrum(Tone clap)
    {
        var spectrum = new Fourier((int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)(clap.Data.Length * 1.5)));
        clap.Data.CopyTo(spectrum.Re, 0);
        spectrum.Forth();
        return spectrum;
    }

    private Tone Answer(Tone sound, Fourier room, double seconds)
    {
        int size = room.Re.Length, block = size - Tone.Count(Seconds);
        var answer = Tone.Silence(seconds, sound.Ring);
        var f = new Fourier(size);
        for (int from = 0; from < sound.Data.Length; from += 2 * block) // two blocks at once, as real and imaginary part
        {
            Take(from, f.Re);
            Take(from + block, f.Im);
            f.Forth();
            for (int i = 0; i < size; i++)
                (f.Re[i], f.Im[i]) = (f.Re[i] * room.Re[i] - f.Im[i] * room.Im[i], f.Re[i] * room.Im[i] + f.Im[i] * room.Re[i]);
            f.Back();
            answer.Add(f.Re, from, 1f / size).Add(f.Im, from + block, 1f / size);
        }
        return answer;

        void Take(int from, float[] into)
        {
            Array.Clear(into);
            Span<float> rest = sound.Data.AsSpan(Math.Min(from, sound.Data.Length));
            rest[..Math.Min(block, rest.Length)].CopyTo(into);
        }
    }
}
