namespace Builder.Sounds;

/// <summary>One way in which a struck thing rings: pitch beside the lowest one, loudness, seconds to -60 dB.</summary>
public readonly record struct Mode(double Ratio, double Db, double Decay);

/// <summary>Things that ring when struck or plucked, built from the way they swing.</summary>
public static class Bodies
{
    public static readonly Mode[]
        Glass = [new(1, 0, 1.3), new(2.005, -3, 1.1), new(2.76, -9, 0.35), new(3.98, -5, 0.7), new(5.42, -13, 0.24), new(6.6, -13, 0.2),
            new(9.4, -17, 0.12), new(12.8, -21, 0.07)],
        Bell = [new(0.5, -7, 3.2), new(1, 0, 2.6), new(1.19, -9, 1.9), new(1.5, -13, 1.4), new(2, -5, 1.6),
            new(2.52, -14, 0.9), new(3.01, -13, 0.7), new(4.1, -17, 0.45), new(5.4, -22, 0.3)],
        Wood = [new(1, 0, 0.055), new(1.47, -2, 0.05), new(2.16, -2, 0.042), new(2.93, -3, 0.034), new(4.1, -4, 0.026), new(5.6, -7, 0.02),
            new(7.8, -10, 0.014)],
        Brass = [new(1, 0, 0.3), new(1.71, -3, 0.24), new(2.64, -6, 0.2), new(3.92, -7, 0.15), new(5.13, -10, 0.11), new(7.2, -14, 0.07)],
        Plate = [new(1, 0, 0.9), new(1.48, -2, 0.8), new(2.09, -4, 0.62), new(2.56, -3, 0.55),
            new(3.37, -6, 0.42), new(4.21, -7, 0.36), new(5.32, -9, 0.26), new(6.9, -11, 0.2), new(8.7, -14, 0.14)],
        Skin = [new(1, 0, 0.42), new(1.59, -1, 0.36), new(2.14, -3, 0.28), new(2.3, -5, 0.24), new(2.65, -6, 0.2), new(2.92, -7, 0.17),
            new(3.6, -9, 0.13), new(4.2, -11, 0.1)];

    /// <summary>
    /// A blow on a body. <paramref name="soft"/> is how long the beater touches it (seconds): felt 0.002, wood 0.0005,
    /// steel 0.0001. A long touch leaves the high modes asleep. Each blow lands a little elsewhere, so no two are equal.
    /// </summary>
    public static Tone Strike(double seconds, double hz, Mode[] modes, double soft, int seed, double ring = 1, double bend = 0)
    {
        var random = new Random(seed);
        var tone = Tone.Silence(seconds);
        foreach (Mode mode in modes)
        {
            double pitch = hz * mode.Ratio * (1 + (random.NextDouble() - 0.5) * 0.003);
            if (pitch > 18000)
                continue;
            double touch = pitch * soft;
            double gain = Curves.Db(mode.Db + (random.NextDouble() - 0.5) * 3) * Math.Exp(-1.1 * touch * touch);
            if (gain < 1e-4)
                continue;
            double decay = mode.Decay * ring;
            double rise = Math.Max(soft, 0.0002) * Tone.RATE;
            int n = Math.Min(tone.Data.Length, Tone.Count(decay * 1.3) + (int)rise);
            double x = 0, y = gain, cos = 0, sin = 0; // a pointer that turns and shrinks draws the dying sine
            for (int i = 0; i < n; i++)
            {
                if (i % 32 == 0 && (i == 0 || bend != 0))
                {
                    double t = (double)i / Tone.RATE;
                    double shrink = Math.Exp(-6.9 / decay / Tone.RATE);
                    (sin, cos) = Math.SinCos(Math.Tau * pitch * (1 + bend * Math.Exp(-t * 30)) / Tone.RATE);
                    sin *= shrink;
                    cos *= shrink;
                }
                tone.Data[i] += (float)(x * Math.Min(1, i / rise));
                (x, y) = (x * cos + y * sin, y * cos - x * sin);
            }
        }
        return tone;
    }

    /// <summary>
    /// A plucked string: a burst of noise runs round a delay one period long and loses its high tones on the way.
    /// <paramref name="bright"/> 0 to 1, <paramref name="where"/> is the place of the finger along the string.
    /// </summary>
    public static Tone Pluck(double seconds, double hz, double decay, double bright, int seed, double where = 0.18)
    {
        double period = Tone.RATE / hz;
        double loss = 0.5 - 0.45 * bright;                     // share of the sample before: the string's own damping
        double left = Math.Pow(10, -3 / (hz * decay));
        int whole = (int)(period - loss - 0.2);
        double part = period - loss - whole; // the rest is one all-pass step
        double bend = (1 - part) / (1 + part);

        Tone finger = Source.White((whole + 1.0) / Tone.RATE, seed).Low(600 + 9000 * bright);
        float average = finger.Data.Average();
        double[] line = finger.Data.Select(x => (double)(x - average)).ToArray();
        int nail = Math.Max(1, (int)(line.Length * where));
        line = line.Select((x, i) => x - line[(i + line.Length - nail) % line.Length]).ToArray();

        var tone = Tone.Silence(seconds);
        int at = 0;
        double before = 0, passIn = 0, passOut = 0;
        for (int i = 0; i < tone.Data.Length; i++)
        {
            double old = line[at % whole];
            double damped = left * ((1 - loss) * old + loss * before);
            before = old;
            passOut = bend * damped + passIn - bend * passOut;
            passIn = damped;
            line[at % whole] = passOut;
            tone.Data[i] = (float)old;
            at++;
        }
        return tone.High(hz * 0.6).Normal().Shape(t => Math.Min(1, t / 0.0012)); // a finger leaves the string, it doesn't click
    }

    /// <summary>
    /// Cuts a sound into grains and scatters them over time, pitch (semitones) and sides: a moment that stands still, a
    /// swarm, the memory of a bell.
    /// </summary>
    public static Mix Cloud(Tone source, double seconds, double grain, double rate, double detune, int seed, bool ring = false)
    {
        var mix = new Mix(seconds, ring);
        var random = new Random(seed);
        int length = Math.Min(Tone.Count(grain), source.Data.Length - 1);
        for (double at = 0.0; at < seconds - (ring ? 0 : grain); at += (0.5 + random.NextDouble()) / rate)
        {
            int from = random.Next(source.Data.Length - length);
            Tone piece = new Tone(source.Data[from..(from + length)]).Speed(Math.Pow(2, detune * (random.NextDouble() * 2 - 1) / 12));
            double half = piece.Seconds / 2;
            mix.Add(piece.Shape(Curves.Swell(half, half * 2, half)), at, 0, random.NextDouble() * 1.8 - 0.9);
        }
        return mix;
    }
}
