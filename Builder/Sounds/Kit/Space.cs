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

    public readonly Tone Left, Right;

    /// <param name="seconds">until the tail has fallen by 60 dB</param>
    /// <param name="bright">corner of the first echoes; the last ones end near a tenth of it</param>
    /// <param name="floor">below this pitch (Hz) the room is silent: rumble in the echo is what muddies a mix</param>
    /// <param name="gap">seconds before anything comes back</param>
    /// <param name="size">0 to 1: how slowly the echoes thicken</param>
    public Space(double seconds, double bright, double floor, double gap, double size, int seed)
    {
        Left = Side(seed * 2);
        Right = Side(seed * 2 + 1);

        Tone Side(int own)
        {
            var random = new Random(own);
            var thicken = 0.004 + 0.05 * size;
            var tail = Source.White(seconds * 1.15, own)
                .Shape(t => Math.Exp(-6.9 * t / seconds) * (1 - Math.Exp(-t / thicken)))
                .Low(t => bright * Math.Exp(-2.3 * t / seconds))
                .High(floor);
            for (var wall = 0; wall < 9; wall++)
            {
                var at = Tone.Count(0.002 + random.NextDouble() * (0.012 + 0.07 * size));
                if (at < tail.Data.Length)
                    tail.Data[at] += (float)((random.Next(2) * 2 - 1) * (0.9 - 0.07 * wall) * 1.4);
            }
            var whole = Tone.Silence(gap + tail.Seconds).Add(tail, gap);
            return whole.Gain(1 / Math.Sqrt(whole.Data.Sum(x => (double)x * x)));
        }
    }

    /// <summary>What the room answers to a sound: the sound, shifted and scaled by every sample of the clap.</summary>
    public static Tone Answer(Tone sound, Tone clap, double seconds)
    {
        var size = 1 << 15;
        while (size < clap.Data.Length * 3)
            size <<= 1;
        var block = size - clap.Data.Length;
        var wall = new Fourier(size);
        for (var i = 0; i < clap.Data.Length; i++)
            wall.Re[i] = clap.Data[i];
        wall.Forth();

        var answer = Tone.Silence(seconds, sound.Ring);
        for (var from = 0; from < sound.Data.Length; from += 2 * block) // two blocks at once, as real and imaginary part
        {
            var f = new Fourier(size);
            for (var i = 0; i < block; i++)
            {
                if (from + i < sound.Data.Length)
                    f.Re[i] = sound.Data[from + i];
                if (from + block + i < sound.Data.Length)
                    f.Im[i] = sound.Data[from + block + i];
            }
            f.Forth();
            for (var i = 0; i < size; i++)
                (f.Re[i], f.Im[i]) = (f.Re[i] * wall.Re[i] - f.Im[i] * wall.Im[i], f.Re[i] * wall.Im[i] + f.Im[i] * wall.Re[i]);
            f.Back();
            Put(f.Re, from);
            Put(f.Im, from + block);

            void Put(double[] part, int start)
            {
                for (var i = 0; i < size; i++)
                {
                    var k = start + i;
                    if (sound.Ring)
                        k %= answer.Data.Length;
                    else if (k >= answer.Data.Length)
                        break;
                    answer.Data[k] += (float)(part[i] / size);
                }
            }
        }
        return answer;
    }
}
