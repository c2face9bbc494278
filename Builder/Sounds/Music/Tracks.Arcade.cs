/*
 * Composes three short scores, Drift, Portal and Port, for the track list that the build renders.
 * Each method creates a Score, writes one chord per bar, reads its melodies into note lists,
 * builds a Harmony from the chords and those notes, and then adds parts that play the melodies or
 * draw figures from the harmony. Notes.Read starts at a beat counted from zero, while parts name
 * bars counted from one, so beat 32 in four-beat time is bar 9. Moving a section means changing
 * both.
 */
namespace Builder.Sounds;

// The small games borrow the calls of the Lamps, and are shorter: nobody stays in them for long.
public static partial class Tracks
{
    /// <summary>Airy: glass and far voices over ice, for the Lantern Drift.</summary>
    public static Score Drift()
    {
        var score = new Score("drift", 88, 4, 24, -21, air: 3, sway: 0.03);
        const string CHORDS = """
            Em7 Em7 A/E A/E | Em7 G Dadd9 A | Cmaj7 D/F# Em7 Cmaj7 | G/B Am7 Bm7 Cmaj7
            Em7 G Dadd9 A | Em7 A/C# Em7 Asus
            """;
        // Four calls of two bars each run from beat 32 to beat 64, bars 9 to 16. The final 12
        // lifts them an octave.
        List<Note> open = Notes.Read($"{Lamps.InFour(3)} | {Lamps.InFour(6)} | {Lamps.InFour(4)} | {Lamps.InFour(8)}", 32, 0.55, 12);
        var h = new Harmony(CHORDS, 4, [.. open]);

        // Bars 1 to 8, 9 to 16, 17 to 23 and 24 join without gap or overlap, so a change to one
        // count has to move the next start.
        score.Part("harp", Band.Harp, -26, -9, -0.3).Break(h, 1, 8, "b..2..3.", 0.4).Break(h, 9, 8, "b0213'212", 0.46)
            .Break(h, 17, 7, "b..2.03.", 0.4)
            .Break(h, 24, 1, "b...2...", 0.3);
        score.Part("glass", Band.Glass, -24, -4, 0.3).Play(open)
            .Play("-:2 B5:2 | -:4 | -:3 E6 | -:4 | -:2 D6:2 | -:4 | -:3 A5 | B5:4", 1, 0.5)
            .Play("-:4 | -:2 D6:2 | -:4 | -:3 E6 | -:4 | -:2 A5 B5 | -:4 | -:4", 17, 0.4).Echo(1.5, 0.5, 0.5);
        score.Part("choir", Band.Choir, -25, -3).Hold(h, 1, 8, "12", 0.12).Hold(h, 9, 8, "123", 0.32).Hold(h, 17, 8, "12", 0.16);
        score.Part("strings", Band.Strings, -29, -6).Hold(h, 5, 4, "01", 0.2).Hold(h, 9, 8, "0123", 0.42).Hold(h, 17, 8, "013", 0.2);
        score.Part("low string", Band.LowString, -27, -15).Walk(h, 9, 8, "2.5 1.5:5", 0.5).Walk(h, 17, 7, "4", 0.4);
        score.Part("shaker", Band.Shaker, -37, -13).Beat("..o...o...o...o.", 5, 4).Beat("o.x.o.x.o.x.o.xo", 9, 8)
            .Beat("..o...o...o...o.", 17, 7);
        score.Part("air", Air, -38, -11).Beat("x...", 1, 24);
        return score;
    }

    /// <summary>Skipping, for the Endless Portal: a small ship that hops from gate to gate.</summary>
    public static Score Portal()
    {
        var score = new Score("portal", 138, 4, 32, -21, air: 2);
        const string CHORDS = """
            Em G C G/B | Em D Bm7 Am7 | C Am7 G Em | C D7sus G D
            Em G C G/B | Em D Bm7 Am7 | Em C G C | Bm7 Am7 Em Em
            """;
        // Fills bars 17 to 24, and end follows at beat 96 for bars 25 to 32, so the whistle waits
        // through the first half.
        List<Note> theme = Notes.Read($"{Lamps.InFour(1)} | {Lamps.InFour(2)} | {Lamps.InFour(3)} | {Lamps.InFour(7)}", 64, 0.6, 12);
        List<Note> end = Notes.Read($"{Lamps.InFour(6)} | {Lamps.InFour(6)} | {Lamps.InFour(7)} | E5:4 | -:4", 96, 0.6, 12);
        var h = new Harmony(CHORDS, 4, [.. theme, .. end]);

        score.Part("harp", Band.Harp, -23, -12, -0.25).Break(h, 1, 8, "0..2.3.2", 0.5).Break(h, 9, 8, "0.23.12.", 0.5)
            .Break(h, 17, 15, "0..23.12", 0.6)
            .Break(h, 32, 1, "0...2...", 0.4);
        score.Part("whistle", Band.Whistle, -21, -8, 0.15).Play(theme).Play(end);
        score.Part("keys", Band.Keys, -25, -12, 0.2).Break(h, 5, 4, "..3...1.", 0.35).Break(h, 9, 8, ".2..3..1", 0.4)
            .Break(h, 17, 15, "..3.1.2.", 0.35);
        // Twenty-seven bars from bar 5 end at bar 31, as do the keys, drum and shaker; the last
        // bar is left to the closing harp figure and the strings.
        score.Part("low string", Band.LowString, -25, -17).Walk(h, 5, 27, "1.5 1.5:5 1", 0.55);
        score.Part("strings", Band.Strings, -30, -8).Hold(h, 9, 8, "012", 0.3).Hold(h, 17, 16, "0123", 0.35);
        score.Part("hand drum", Band.HandDrum, -30, -11).Beat("x..o..x. ..o.x...", 1, 16).Beat("x..o..x. ..o.x.oo", 17, 15);
        score.Part("shaker", Band.Shaker, -36, -15, 0.1).Beat("..x...x. ..x...xo", 5, 27);
        return score;
    }

    /// <summary>Driving, for the fight before the closed port.</summary>
    public static Score Port()
    {
        var score = new Score("port", 132, 4, 32, -21, air: 2, first: 9);
        const string CHORDS = """
            Em Em Em C | Em Em G D | Em G C G/B | Em D Bm7 Am7
            Em G Em D | Em C G D7sus | Em C G C | Bm7 Am7 Em Em
            """;
        // The calls of the Portal theme, here without the octave lift. With back at beat 64 and
        // end at beat 96, the tune goes on from bar 9 until the rest in bar 32.
        List<Note> theme = Notes.Read($"{Lamps.InFour(1)} | {Lamps.InFour(2)} | {Lamps.InFour(3)} | {Lamps.InFour(7)}", 32, 0.75);
        List<Note> back = Notes.Read($"{Lamps.InFour(1)} | {Lamps.InFour(3)} | {Lamps.InFour(6)} | {Lamps.InFour(4)}", 64, 0.7);
        List<Note> end = Notes.Read($"{Lamps.InFour(6)} | {Lamps.InFour(6)} | {Lamps.InFour(7)} | E5:4 | -:4", 96, 0.8);
        var h = new Harmony(CHORDS, 4, [.. theme, .. back, .. end]);

        // The lengths are in beats and add up to a bar, here eight times .5. A number after a
        // colon adds no length.
        score.Part("engine", Band.Engine, -25, -30).Walk(h, 1, 31, ".5 .5 .5:8 .5 .5 .5:8 .5 .5:5", 0.65, 31, 0.12)
            .Walk(h, 32, 1, "4", 0.6, 31);
        score.Part("bows", Band.Spiccato, -25, -12).Break(h, 5, 4, "0.20.20.", 0.5, 0.3).Break(h, 9, 23, "02130213", 0.65, 0.3);
        score.Part("concertina", Band.Reeds, -22, -11, -0.1).Play(theme);
        score.Part("horns", Band.Horns, -22, -8, 0.1).Play(back).Play(end);
        score.Part("strings", Band.Strings, -27, -8).Hold(h, 17, 16, "0123", 0.5);
        score.Part("great drum", Band.GreatDrum, -27, -10).Beat("X..o..x. ..x.o...", 1, 8, 0.8).Beat("X..o..x. ..x.x.o.", 9, 23)
            .Beat("X....... ....x.xX", 32, 1);
        score.Part("snare", Band.Snare, -29, -12).Beat("....x..o ....x...", 9, 8).Beat("....X..o ....X.oo", 17, 15);
        score.Part("anvil", Band.Anvil, -31, -10).Beat("........ ......x.", 5, 27);
        score.Part("shaker", Band.Shaker, -34, -16, 0.1).Beat("o.x.o.x.o.x.o.x.", 1, 31);
        return score;
    }
}
