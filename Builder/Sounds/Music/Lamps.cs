namespace Builder.Sounds;

/// <summary>
/// Eight Lamps, eight calls of two bars. Each uses only D, E, G, A and B, so it can sound over any track of the game;
/// one after the other they are the tune of the lobby.
/// </summary>
public static class Lamps
{
    public static readonly string[] CALLS =
    [
        "D4:1.5 G4:.5 A4 | B4:3",                        // First Light: up, as a flame catches
        "B4 A4:.5 G4:.5 E4 | G4:3",                      // The Toll Road: down the stairs to work
        "G4 D5 B4 | A4:3",                               // Choir of Glass: one wide leap
        "B4:.5 A4:.5 B4:.5 D5:.5 B4 | A4:2 G4",          // Moth Country: flutters round one note
        "D4:3 | A4:3",                                   // The Long Quiet: two notes, far apart
        "E4:.5 G4:.5 A4:.5 B4:.5 D5 | E5:3",             // Winter Run: climbs without looking back
        "D5:.5 A4:.5 B4:.5 G4:.5 A4:.5 E4:.5 | G4:2 A4", // Knotwork: crosses itself
        "B4 A4 D4 | G4:3",                               // The Last Lamp: the first one backwards, and home
    ];

    public static string All => string.Join(" | ", CALLS);

    /// <summary>For music in four: the last note of each bar waits a beat longer.</summary>
    public static string InFour(int lamp) => string.Join(" | ", CALLS[lamp - 1].Split('|').Select(bar =>
    {
        string[] words = bar.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        string[] last = words[^1].Split(':');
        return string.Join(' ', words[..^1].Append($"{last[0]}:{(last.Length > 1 ? double.Parse(last[1]) : 1) + 1}"));
    }));

    /// <summary>What the Ullage remember of it: the notes that carry light (G and B) are missing.</summary>
    public static string Unlit(string call) => string.Join(' ', call.Split(' ')
        .Select(word => word[0] is 'G' or 'B' ? "-" + (word.Contains(':') ? word[word.IndexOf(':')..] : "") : word));
}
