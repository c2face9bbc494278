namespace Builder.Sounds;

/// <summary>A note: when it starts and how long it lasts (in beats), how high (60 is middle C), how hard (0 to 1).</summary>
public readonly record struct Note(double Beat, double Length, int Pitch, double Force);

public static class Notes
{
    private const string STEPS = "C.D.EF.G.A.B";

    public static double Hz(double pitch) => 440 * Math.Pow(2, (pitch - 69) / 12);

    /// <summary>"F#4" is 66.</summary>
    public static int Pitch(string name) => Step(name) + 12 * (name[^1] - '0' + 1);

    /// <summary>0 for C to 11 for B, with # and b.</summary>
    public static int Step(string name) => STEPS.IndexOf(name[0]) + (name.Length > 1 ? name[1] switch { '#' => 1, 'b' => -1, _ => 0 } : 0);

    /// <summary>
    /// "D4:1.5 G4:.5 A4 | B4:3": names with their length in beats, 1 unless told. "-" is a rest, "|" ends a bar (all must be equally long),
    /// "&gt;" before a name accents it.
    /// </summary>
    public static List<Note> Read(string text, double from = 0, double force = 0.65, int up = 0)
    {
        var notes = new List<Note>();
        double start = from, bar = 0;
        foreach (string word in (text.ReplaceLineEndings(" | ") + " |").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (word == "|")
            {
                if (from == start)
                    continue;
                if (bar == 0)
                    bar = from - start;
                if (Math.Abs(from - start - bar) > 0.01)
                    throw new ArgumentException($"The bar before beat {from} has {from - start} beats, the first one {bar}: {text}");
                start = from;
                continue;
            }
            string[] parts = word.Split(':');
            double length = parts.Length > 1 ? double.Parse(parts[1]) : 1;
            if (parts[0] != "-")
                notes.Add(new(from, length, Pitch(parts[0].TrimStart('>')) + up, parts[0][0] == '>' ? Math.Min(1, force + 0.2) : force));
            from += length;
        }
        return notes;
    }
}

/// <summary>A chord by name: "G", "Em7", "Cmaj7", "D/F#", "Asus". Tones are steps from 0 to 11, the root first.</summary>
public sealed class Chord
{
    public readonly string Name;
    public readonly int Bass;
    public readonly int[] Tones;

    /// <summary>What the voices above the bass sing. A major seventh leaves the root to the bass, or the two would rub.</summary>
    public int[] Upper => (Tones.Length > 3 && (Tones[3] - Tones[0] + 12) % 12 == 11) ? Tones[1..] : Tones;

    public Chord(string name)
    {
        Name = name;
        string[] halves = name.Split('/');
        int length = halves[0].Length > 1 && halves[0][1] is '#' or 'b' ? 2 : 1;
        int root = Notes.Step(halves[0][..length]);
        int[] shape = halves[0][length..] switch
        {
            "" => [0, 4, 7],
            "m" => [0, 3, 7],
            "7" => [0, 4, 7, 10],
            "m7" => [0, 3, 7, 10],
            "maj7" => [0, 4, 7, 11],
            "sus" => [0, 5, 7],
            "7sus" => [0, 5, 7, 10],
            "sus2" => [0, 2, 7],
            "m9" => [0, 3, 7, 10, 2],
            "add9" => [0, 4, 7, 2],
            "6" => [0, 4, 7, 9],
            "5" => [0, 7],
            var other => throw new ArgumentException($"Chord {name}: nobody knows '{other}'.")
        };
        Tones = shape.Select(s => (root + s) % 12).ToArray();
        Bass = halves.Length > 1 ? (Notes.Step(halves[1]) + 12) % 12 : root;
    }

    public bool Has(int pitch) => Tones.Contains(pitch % 12) || Bass == pitch % 12;
}
