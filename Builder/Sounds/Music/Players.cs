namespace Builder.Sounds;

/// <summary>Ways to play a harmony.</summary>
public static class Players
{
    /// <summary>Holds the chosen voices. A tone that the next chord shares isn't struck again.</summary>
    public static Part Hold(this Part part, Harmony harmony, int fromBar, int bars, string voices = "0123", double force = 0.5, int up = 0)
    {
        foreach (int voice in voices.Select(v => v - '0'))
        {
            Note? held = null;
            foreach ((double beat, int chord) in Steps(harmony, fromBar, bars, part.Beats))
            {
                int pitch = harmony.Voices[chord][voice] + up;
                if (held is { } h && h.Pitch == pitch)
                    held = h with { Length = h.Length + harmony.Every };
                else
                { if (held is { } done) part.Notes.Add(done); held = new(beat, harmony.Every, pitch, force); }
            }
            if (held is { } last)
                part.Notes.Add(last);
        }
        return part;
    }

    /// <summary>
    /// Breaks the chords: "b" bass, "0" to "3" voices, "'" behind one lifts it an octave, "." waits; spread evenly over each
    /// chord. Notes ring until the next bass unless <paramref name="length"/> says otherwise.
    /// </summary>
    public static Part Break(this Part part, Harmony harmony, int fromBar, int bars, string pattern, double force = 0.5,
        double length = 0, int low = 36)
    {
        var steps = new List<(int Voice, int Up)>();
        foreach (char c in pattern.Where(c => c != ' '))
            if (c == '\'')
                steps[^1] = (steps[^1].Voice, 12);
            else
                steps.Add((c == '.' ? -2 : c == 'b' ? -1 : c - '0', 0));
        foreach ((double beat, int chord) in Steps(harmony, fromBar, bars, part.Beats))
            for (int i = 0; i < steps.Count; i++)
            {
                (int voice, int up) = steps[i];
                if (voice == -2)
                    continue;
                double at = i * harmony.Every / steps.Count;
                int pitch = (voice < 0 ? harmony.Bass(chord, low) : harmony.Voices[chord][voice]) + up;
                part.Notes.Add(new(beat + at, length > 0 ? length : harmony.Every - at, pitch, force));
            }
        return part;
    }

    /// <summary>
    /// The bass alone, in a rhythm of lengths: "3" holds a bar of three, "1.5 1.5 1" skips. "5" behind a colon takes the fifth, "8" the
    /// octave.
    /// </summary>
    public static Part Walk(this Part part, Harmony harmony, int fromBar, int bars, string rhythm, double force = 0.6,
        int low = 36, double gap = 0)
    {
        foreach ((double beat, int chord) in Steps(harmony, fromBar, bars, part.Beats))
        {
            double at = beat;
            foreach (string word in rhythm.Split(' '))
            {
                string[] parts = word.Split(':');
                double length = double.Parse(parts[0].TrimStart('-'));
                int pitch = harmony.Bass(chord, low)
                    + (parts.Length < 2 ? 0 : parts[1] switch { "5" => Fifth(harmony.Chords[chord]), "8" => 12, "7" => 10, _ => 0 });
                if (word[0] != '-')
                    part.Notes.Add(new(at, length - gap, pitch, force * (at == beat ? 1.1 : 0.9)));
                at += length;
            }
        }
        return part;
    }

    private static int Fifth(Chord chord)
    {
        // The nearest chord tone four to eight steps above the bass, so that chords over a foreign bass stay clean.
        for (int up = 7; up < 10; up++)
        if (chord.Tones.Contains((chord.Bass + up) % 12))
            return up;
        return 12;
    }

    private static IEnumerable<(double Beat, int Chord)> Steps(Harmony harmony, int fromBar, int bars, int beats)
    {
        for (double beat = (fromBar - 1.0) * beats; beat < (fromBar - 1 + bars) * beats - 1e-6; beat += harmony.Every)
            yield return (beat, (int)Math.Round(beat / harmony.Every) % harmony.Chords.Length);
    }
}
