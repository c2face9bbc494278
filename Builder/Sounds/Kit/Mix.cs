namespace Builder.Sounds;

/// <summary>Two channels of sound. Works like <see cref="Tone"/>: in place, sentence by sentence.</summary>
public sealed class Mix(Tone left, Tone right)
{
    public Tone Left => left;
    public Tone Right => right;
    public int Length => left.Data.Length;
    public double Seconds => left.Seconds;
    public bool Ring => left.Ring;

    public Mix(double seconds, bool ring = false) : this(Tone.Silence(seconds, ring), Tone.Silence(seconds, ring)) { }

    public Mix Copy() => new(left.Copy(), right.Copy());

    /// <param name="pan">-1 left to 1 right; equally loud everywhere</param>
    public Mix Add(Tone tone, double at = 0, double db = 0, double pan = 0)
    {
        double angle = (Math.Clamp(pan, -1, 1) + 1) * Math.PI / 4;
        double gain = Curves.Db(db) * Math.Sqrt(2);
        left.Add(tone, at, Math.Cos(angle) * gain);
        right.Add(tone, at, Math.Sin(angle) * gain);
        return this;
    }

    public Mix Add(Mix other, double at = 0, double db = 0)
    {
        left.Add(other.Left, at, Curves.Db(db));
        right.Add(other.Right, at, Curves.Db(db));
        return this;
    }

    public Mix Both(Action<Tone> change) { change(left); change(right); return this; }

    public Mix Shape(Curve gain)
    {
        float[] leftData = left.Data, rightData = right.Data;
        for (int i = 0; i < leftData.Length; i++)
        {
            float now = (float)gain((double)i / Tone.RATE);
            leftData[i] *= now;
            rightData[i] *= now;
        }
        return this;
    }

    public Mix Db(double db) => Both(t => t.Db(db));

    /// <summary>Puts the sound into a room that answers <paramref name="db"/> beside it. The tail makes it longer.</summary>
    public Mix In(Space space, double db)
    {
        double length = Seconds + (Ring ? 0 : space.Seconds);
        return new Mix(length, Ring).Add(this).Add(space.Answer(this, length), 0, db);
    }

    /// <summary>Difference between the channels, louder or softer; below 150 Hz it goes, for bass belongs to the middle.</summary>
    public Mix Widen(double by)
    {
        Tone side = left.Copy().Add(right, 0, -1).Gain(0.5).High(150);
        for (int i = 0; i < Length; i++)
        {
            float middle = (left.Data[i] + right.Data[i]) / 2;
            float s = side.Data[i] * (float)by;
            left.Data[i] = middle + s;
            right.Data[i] = middle - s;
        }
        return this;
    }

    /// <summary>Turns loud passages down by <paramref name="ratio"/>, both channels alike.</summary>
    public Mix Squeeze(double db, double ratio, double attack = 0.01, double release = 0.15)
    {
        double level = 0, up = 1 - Math.Exp(-1 / (attack * Tone.RATE)), down = 1 - Math.Exp(-1 / (release * Tone.RATE));
        double threshold = Curves.Db(db);
        Tone gain = Loudest().Each((x, _) =>
        {
            level += (x - level) * (x > level ? up : down);
            return level > threshold ? Math.Pow(level / threshold, 1 / ratio - 1) : 1;
        });
        return Both(t => t.Times(gain));
    }

    /// <summary>Nothing above <paramref name="db"/>, not even between samples: it looks 2 ms ahead and turns down in time.</summary>
    public Mix Limit(double db = -1)
    {
        const int AHEAD = 88;
        double ceiling = Curves.Db(db - 0.1);
        double back = 1 - Math.Exp(-1 / (0.06 * Tone.RATE));
        float[] room = Enumerable.Repeat(1f, Length).ToArray();
        for (int i = 0; i < Length; i++)
        {
            double peak = Math.Max(left.Peak(i, ceiling * 0.6), right.Peak(i, ceiling * 0.6));
            if (peak <= ceiling)
                continue;
            for (int k = i - AHEAD; k <= i + AHEAD; k++)
                if (Ring || k >= 0 && k < Length)
                    room[Curves.Wrap(k, Length)] = (float)Math.Min(room[Curves.Wrap(k, Length)], ceiling / peak);
        }
        double now = 1.0;
        Tone gain = new Tone(room, Ring).Each((x, _) => now = Math.Min(x, now + (1 - now) * back));

        // Averaged over the same reach, the gain bends instead of stepping, and is still low enough at each peak.
        float[] smooth = new float[Length];
        double sum = 0.0;
        for (int k = -AHEAD; k < AHEAD; k++)
            sum += At(k);
        for (int i = 0; i < Length; i++)
        { sum += At(i + AHEAD); smooth[i] = (float)(sum / (2 * AHEAD + 1)); sum -= At(i - AHEAD); }
        return Both(t => t.Times(new Tone(smooth)));

        double At(int k) => gain.Data[Ring ? Curves.Wrap(k, Length) : Math.Clamp(k, 0, Length - 1)];
    }

    /// <summary>The same ring, begun at another place.</summary>
    public Mix From(double seconds)
    {
        int from = Tone.Count(seconds);
        return new Mix(
            new Tone([.. left.Data[from..], .. left.Data[..from]], Ring),
            new Tone([.. right.Data[from..], .. right.Data[..from]], Ring));
    }

    /// <summary>Cuts the silence behind the sound and lets the last moments fade.</summary>
    public Mix Trim(double db = -56)
    {
        double floor = Curves.Db(db) * Math.Max(left.Data.Max(Math.Abs), right.Data.Max(Math.Abs));
        int end = Length;
        while (end > 1 && Math.Abs(left.Data[end - 1]) < floor && Math.Abs(right.Data[end - 1]) < floor)
            end--;
        end = Math.Min(Length, end + Tone.RATE / 100);
        double fade = Math.Min(0.08, 0.25 * end / Tone.RATE);
        return new Mix(new Tone(left.Data[..end]).Fade(0, fade), new Tone(right.Data[..end]).Fade(0, fade));
    }

    private Tone Loudest()
    {
        float[] both = new float[Length];
        for (int i = 0; i < Length; i++)
            both[i] = Math.Max(Math.Abs(left.Data[i]), Math.Abs(right.Data[i]));
        return new Tone(both, Ring);
    }
}
