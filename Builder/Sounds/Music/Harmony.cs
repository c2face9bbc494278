/*
 * Turns a line of chord names into four moving voices with a bass beneath. The constructor parses
 * the chords, then Lead picks one shape for each: Shapes lists the candidates, Own prices a shape
 * by itself and against the tune, Move prices the step from one shape to the next. Players reads
 * the result from Voices, together with Bass. Chord i covers the beats from i * Every to (i + 1) *
 * Every.
 */
namespace Builder.Sounds;

/// <summary>Chords, one a bar (or <paramref name="every"/> beats), and the voices that sing them.</summary>
public sealed class Harmony
{
    public readonly Chord[] Chords;
    public readonly double Every;

    /// <summary>For each chord four pitches, lowest first. The bass is not among them.</summary>
    public readonly int[][] Voices;

    /// <summary>
    /// From low to high there must be room for at least one shape of each chord, or Lead throws.
    /// </summary>
    public Harmony(string chords, double every, IReadOnlyList<Note> melody, int low = 52, int high = 72)
    {
        // Lead reads Every and Chords, so both must be set before it runs.
        Every = every;
        Chords = chords.Split([' ', '|', '\r', '\n'], StringSplitOptions.RemoveEmptyEntries).Select(c => new Chord(c)).ToArray();
        Voices = Lead(melody, low, high);
    }

    /// <summary>
    /// The tiny addend keeps a beat that rounding left just under a border out of the chord before.
    /// With three chords of 2 beats, beat 7 gives 3 % 3: the first chord again.
    /// </summary>
    public Chord At(double beat) => Chords[(int)(beat / Every + 1e-6) % Chords.Length];

    public int Bass(int chord, int low = 36)
    {
        // Lands between low - 2 and low + 9. With low 36, D is 38, but B would be 47 and drops to
        // 35.
        int pitch = low + (Chords[chord].Bass - low % 12 + 12) % 12;
        return pitch > low + 9 ? pitch - 12 : pitch;
    }

    /// <summary>
    /// The cheapest path through all ways to sing the chords. Cheap is: small steps, no parallel fifths or octaves, no
    /// muddy low thirds, no semitone beside the tune. The path closes, since the music does.
    /// </summary>
    private int[][] Lead(IReadOnlyList<Note> melody, int low, int high)
    {
        (int[] Voices, double Cost)[][] choices = Chords.Select((chord, i) => Shapes(chord, low, high)
            .Select(v => (Voices: v, Cost: Own(v, chord, melody.Where(n => n.Beat < (i + 1) * Every && n.Beat + n.Length > i * Every))))
            .ToArray()).ToArray();
        int count = Chords.Length;
        // Two laps: the second one starts from where the first has ended.
        double[] cost = choices[0].Select(c => c.Cost).ToArray();
        // The first row is only a filler, so that from[step] belongs to step.
        var from = new List<int[]> { new int[cost.Length] };
        for (int step = 1; step < count * 2; step++)
        {
            (int[] Voices, double Cost)[] before = choices[(step - 1) % count];
            (int[] Voices, double Cost)[] now = choices[step % count];
            double[] next = new double[now.Length];
            int[] came = new int[now.Length];
            for (int j = 0; j < now.Length; j++)
            {
                next[j] = double.MaxValue;
                for (int i = 0; i < before.Length; i++)
                {
                    double total = cost[i] + Move(before[i].Voices, now[j].Voices, Bass((step - 1) % count), Bass(step % count));
                    if (total < next[j])
                    {
                        next[j] = total;
                        came[j] = i;
                    }
                }
                // A shape's own cost is the same whichever shape came before, so it can wait until
                // the cheapest way in is known.
                next[j] += now[j].Cost;
            }
            cost = next;
            from.Add(came);
        }
        int[][] voices = new int[count][];
        int at = Array.IndexOf(cost, cost.Min());
        // Walks back from the cheapest end through the second lap only; the first lap just gave it
        // a start.
        for (int step = count * 2 - 1; step >= count; step--)
        { voices[step % count] = choices[step % count][at].Voices; at = from[step][at]; }
        return voices;
    }

    private static IEnumerable<int[]> Shapes(Chord chord, int low, int high)
    {
        int[] pitches = Enumerable.Range(low, high - low + 1).Where(p => chord.Upper.Contains(p % 12)).ToArray();
        // A "m9" has five tones for four voices, so without this no shape could hold them all.
        IEnumerable<int> needed = chord.Upper.Length > 3 ? chord.Upper.Where((_, i) => i != 2) : chord.Upper; // the fifth may go
        // Rising indices keep the voices in order and on four different pitches.
        for (int a = 0; a < pitches.Length; a++)
            for (int b = a + 1; b < pitches.Length; b++)
                for (int c = b + 1; c < pitches.Length; c++)
                    for (int d = c + 1; d < pitches.Length; d++)
                    {
                        int[] v = [pitches[a], pitches[b], pitches[c], pitches[d]];
                        if (v[3] - v[0] <= 19 && v[1] - v[0] <= 12 && v[2] - v[1] <= 9 && v[3] - v[2] <= 9
                            && needed.All(t => v.Any(p => p % 12 == t)))
                            yield return v;
                    }
    }

    private static double Own(int[] v, Chord chord, IEnumerable<Note> melody)
    {
        double cost = Math.Abs(v.Average() - 62) * 0.4;
        for (int i = 1; i < 4; i++)
        if (v[i] - v[i - 1] < 3)
            cost += v[i] - v[i - 1] == 1 ? 6 : 1.5;
        if (v[0] < 55 && v[1] - v[0] < 5)
            cost += 5;
        for (int i = 0; i < 4; i++)
        for (int k = i + 1; k < 4; k++)
        if (v[k] - v[i] == 13)
            cost += 9;
        // In a plain triad the middle tone, mostly the third, should be sung once.
        if (chord.Tones.Length == 3 && v.Count(p => p % 12 == chord.Tones[1]) > 1)
            cost += 2;
        // A semitone or a minor ninth against the tune costs 8, less for notes under a beat: half
        // a beat costs 4.
        foreach (Note note in melody)
            foreach (int p in v)
                if (Math.Abs(p - note.Pitch) == 1 || p - note.Pitch == 13 || note.Pitch - p == 13)
                    cost += 8 * Math.Min(1, note.Length);
        return cost;
    }

    private static double Move(int[] a, int[] b, int bassA, int bassB)
    {
        double cost = 0.0;
        for (int i = 0; i < 4; i++)
        {
            // A move of 5 semitones costs 5, one of 6 costs 10, so leaps are a last resort.
            cost += Math.Abs(a[i] - b[i]) + (Math.Abs(a[i] - b[i]) > 5 ? 4 : 0);
            if (Parallel(bassA, a[i], bassB, b[i]))
                cost += i == 3 ? 24 : 16;
            for (int k = i + 1; k < 4; k++)
            if (Parallel(a[i], a[k], b[i], b[k]))
                cost += 9;
        }
        return cost;
    }

    /// <summary>
    /// Both lines must move and keep a fifth or octave, whatever octaves lie between: 48 and 55
    /// going to 50 and 69 counts, as 19 % 12 is 7.
    /// </summary>
    public static bool Parallel(int lowA, int highA, int lowB, int highB) =>
        lowA != lowB && highA != highB && (highA - lowA) % 12 == (highB - lowB) % 12
            && Math.Abs(highA - lowA) % 12 is 0 or 7 && lowA != lowB;
}
