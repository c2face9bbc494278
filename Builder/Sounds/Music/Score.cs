namespace Builder.Sounds;

/// <summary>
/// A piece that ends where it begins. Tails and echoes of the last bar ring on in the first one, so no seam can be heard.
/// </summary>
/// <param name="first">The bar with which the piece begins when it is played. It goes on to the last one and round.</param>
public sealed class Score(string name, double tempo, int beats, int bars, double loud, bool ring = true, double air = 0, double sway = 0,
    int first = 1)
{
    public string Name => name;
    public double Seconds => bars * beats * 60 / tempo + (ring ? 0 : 3);
    public readonly List<Part> Parts = [];

    /// <param name="level">the part's own loudness in LUFS, pauses left out: a balance that needs no ears</param>
    /// <param name="hall">how loud the hall answers, in dB beside the part</param>
    public Part Part(string title, Instrument instrument, double level, double hall = -12, double pan = 0)
    {
        var part = new Part(title, instrument, level, hall, pan, beats);
        Parts.Add(part);
        return part;
    }

    public Mix Render()
    {
        var whole = new Mix(Seconds, ring);
        var sent = new Mix(Seconds, ring);
        // One after the other: the tracks are made side by side, and all parts of all of them at once would take gigabytes.
        foreach (Part part in Parts)
        {
            Mix dry = part.Render(Seconds, tempo, ring, sway);
            whole.Add(dry);
            sent.Add(dry, 0, part.Hall);
        }
        whole.Add(Space.Hall.Answer(sent, Seconds));
        whole.Both(t => t.High(30).HighShelf(4200, air)).Widen(1.2).Squeeze(-20, 1.6, 0.03, 0.3);
        return whole.Db(loud - Loudness.Whole(whole)).Limit().From((first - 1) * beats * 60 / tempo);
    }
}

/// <summary>One player and all that he plays.</summary>
public sealed class Part(string title, Instrument instrument, double level, double hall, double pan, int beats)
{
    public double Hall => hall;
    public int Beats => beats;
    public readonly List<Note> Notes = [];
    private (double Beats, double Left, double Wet) m_echo;

    /// <summary>Repeats everything after some beats, changing sides, each time softer.</summary>
    public Part Echo(double after, double left, double wet) { m_echo = (after, left, wet); return this; }

    /// <summary>A tune from a bar on (the first is 1), <paramref name="up"/> semitones higher.</summary>
    public Part Play(string notes, double bar, double force = 0.65, int up = 0) =>
        Play(Sounds.Notes.Read(notes, (bar - 1) * beats, force, up));

    public Part Play(IEnumerable<Note> notes) { Notes.AddRange(notes); return this; }

    /// <summary>Lets notes ring to the end of their bar, as a foot on the pedal does.</summary>
    public Part Pedal()
    {
        for (int i = 0; i < Notes.Count; i++)
            Notes[i] =
                Notes[i] with { Length = Math.Max(Notes[i].Length, Math.Ceiling((Notes[i].Beat + 0.01) / beats) * beats - Notes[i].Beat) };
        return this;
    }

    /// <summary>Drums: "X" hard, "x" plain, "o" soft, "." nothing; the pattern fills one bar and repeats.</summary>
    public Part Beat(string pattern, double bar, int times, double force = 1)
    {
        pattern = pattern.Replace(" ", "");
        for (int round = 0; round < times; round++)
            for (int i = 0; i < pattern.Length; i++)
                if (pattern[i] != '.')
                    Notes.Add(new((bar - 1 + round) * beats + (double)i * beats / pattern.Length, 0.25, 60,
                        force * pattern[i] switch { 'X' => 0.95, 'x' => 0.6, _ => 0.3 }));
        return this;
    }

    /// <param name="sway">seconds by which the band leans into each four bars and out again; players breathe, machines don't</param>
    public Mix Render(double seconds, double tempo, bool ring, double sway)
    {
        var mix = new Mix(seconds, ring);
        var random = new Random(title.Sum(c => c));
        double middle = Notes.Average(n => n.Pitch);
        var moved = Notes.Select((n, i) => (n, i,
            Late: 0.004 * (random.NextDouble() + random.NextDouble()) + sway * Math.Sin(n.Beat / beats / 4 * Math.Tau),
            Force: n.Force * (0.95 + 0.1 * random.NextDouble()) * Accent(n))).ToList();
        foreach ((Note note, int i, double late, double force) in moved)
        {
            Mix played = instrument(Sounds.Notes.Hz(note.Pitch), note.Length * 60 / tempo, force, i * 17 + title.Length);
            mix.Add(played.Both(t => t.Fade(0, 0.02)), note.Beat * 60 / tempo + late);
        }
        if (m_echo.Wet > 0)
        {
            Mix dry = mix.Copy();
            double wet = m_echo.Wet;
            dry.Both(t => t.Low(2600).High(250));
            for (double at = m_echo.Beats * 60 / tempo; wet > 0.01
                && (ring || at < seconds); at += m_echo.Beats * 60 / tempo, wet *= m_echo.Left)
            {
                dry = new Mix(dry.Right, dry.Left);
                mix.Add(dry, at, 20 * Math.Log10(wet));
            }
        }
        if (pan != 0)
        { mix.Left.Gain(Math.Min(1, 1 - pan)); mix.Right.Gain(Math.Min(1, 1 + pan)); }
        return mix.Db(level - Loudness.Whole(mix));

        // The bar leans on its first beat, and whoever climbs gets louder.
        double Accent(Note n) =>
            (n.Beat % beats < 0.01 ? 1.08 : n.Beat % 1 < 0.01 ? 1 : 0.9) * (1 + 0.012 * Math.Clamp(n.Pitch - middle, -12, 12));
    }
}
