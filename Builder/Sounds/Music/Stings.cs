/*
 * Builds short pieces that end instead of looping. Each method sets up a Score with ring off,
 * which leaves three seconds for the tails, adds its parts and renders them anew at each call.
 * Where there is a Harmony, it gets the same CALL that is played, so that the held voices keep
 * clear of the tune. Bars count from 1, and the bars within one string must be equally long, or
 * Notes.Read throws. A part's title seeds its small random shifts in Part.Render, so renaming one
 * changes the sound slightly.
 */
namespace Builder.Sounds;

/// <summary>Short music for single moments. All of it is made of the Lamps' calls, so it belongs to every track.</summary>
public static class Stings
{
    /// <summary>The first Lamp's call, answered by everybody.</summary>
    public static Mix Victory()
    {
        var score = new Score("victory", 112, 4, 3, -17, ring: false);
        const string CALL = "D4:.75 G4:.25 A4:.5 B4:1.5 D5 | E5:1.5 D5:.5 B4 D5 | G5:4";
        // Six chords of two beats fill the three bars, so bar 3 starts at the fifth chord.
        var h = new Harmony("G Em C D7sus G G", 2, Notes.Read(CALL), 50, 74);
        score.Part("horns", Band.Horns, -19, -8).Play(CALL, 1, 0.85).Hold(h, 3, 1, "1", 0.8);
        score.Part("strings", Band.Strings, -23, -7).Hold(h, 1, 3, "0123", 0.7).Play("- - - - | - - - - | D6:4", 1, 0.6);
        score.Part("choir", Band.Choir, -25, -4).Hold(h, 2, 2, "123", 0.9);
        // Low 31 puts the last G at 31 instead of 43, an octave deeper for the ending.
        score.Part("engine", Band.LowString, -24, -14).Walk(h, 1, 2, "2", 0.9).Walk(h, 3, 1, "2", 0.9, 31);
        score.Part("glass", Band.Glass, -25, -5, 0.2).Play("-:4 | -:4 | G5:.25 B5:.25 D6:.25 E6:.25 G6:3", 1, 0.7);
        // Spaces drop out, which leaves 16 signs a bar, each a quarter of a beat.
        score.Part("great drum", Band.GreatDrum, -22, -8).Beat("X.....x. ..x.x...", 1, 1).Beat("X.....x. X.x.xxXX", 2, 1)
            .Beat("X....... ........", 3, 1);
        score.Part("snare", Band.Snare, -29, -9).Beat("........ ....oooo", 1, 1).Beat("....x..o x.x.xxxx", 2, 1)
            .Beat("X....... ........", 3, 1);
        return score.Render();
    }

    /// <summary>The last Lamp's call, half finished, on a piano. It stops on a question: you may try again.</summary>
    public static Mix Defeat()
    {
        var score = new Score("defeat", 84, 3, 4, -20, ring: false);
        const string CALL = "B4:1.5 A4:.5 E4 | G4:3 | E4 G4 A4 | D4:3";
        var h = new Harmony("Em Cmaj7 Am7 Gadd9", 3, Notes.Read(CALL), 50, 69);
        // Pedal has to come last, since it only lengthens notes already in the part. The B4 at
        // beat 10 then rings until beat 12.
        score.Part("keys", Band.Keys, -20, -9).Play(CALL, 1, 0.5).Play("- - - | - - - | - - - | - B4 D5", 1, 0.25).Pedal();
        score.Part("concertina", Band.Reeds, -26, -9, -0.1).Hold(h, 1, 4, "013", 0.3);
        score.Part("strings", Band.Strings, -25, -6).Hold(h, 1, 4, "012", 0.25);
        score.Part("low string", Band.LowString, -24, -14).Walk(h, 1, 4, "3", 0.6);
        // Three signs in a bar of three make one a beat, so the drum falls only on the first beat
        // of bars 1 and 3.
        score.Part("great drum", Band.GreatDrum, -30, -6).Beat("x..", 1, 1, 0.6).Beat("o..", 3, 1, 0.6);
        return score.Render();
    }

    /// <summary>
    /// The call climbs to a high D while the chords go from G through D7sus back to G.
    /// </summary>
    public static Mix LevelUp()
    {
        var score = new Score("level up", 132, 4, 2, -18, ring: false);
        const string CALL = "D5:.5 G5:.5 A5:.5 B5:2.5 | D6:4";
        // Three chords share eight beats and change at about 2.67 and 5.33, off the bar line. The
        // .0 matters: 8 / 3 in integers would be 2.
        var h = new Harmony("G D7sus G", 8 / 3.0, Notes.Read(CALL), 55, 76);
        score.Part("glass", Band.Glass, -20, -7).Play(CALL, 1, 0.8).Play("- - - D5 | G5:4", 1, 0.5);
        // Twelve notes of an eighth of a beat take 1.5 beats, so the run reaches B5 together with
        // the glass.
        score.Part("harp", Band.Harp, -23, -9, -0.2)
            .Play("G3:.125 A3:.125 B3:.125 D4:.125 E4:.125 G4:.125 A4:.125 B4:.125 D5:.125 E5:.125 G5:.125 A5:.125 B5:2.5 | G3:4", 1, 0.7);
        // A string holds one line only, so the chord in bar 2 is stacked from three calls of Play.
        score.Part("horns", Band.Horns, -22, -7, 0.1).Play("D4:.5 G4:.5 A4:.5 B4:2.5 | D5:3 -", 1, 0.6).Play("-:4 | G4:3 -", 1, 0.5)
            .Play("-:4 | B4:3 -", 1, 0.5);
        score.Part("strings", Band.Strings, -24, -6).Hold(h, 1, 2, "0123", 0.55);
        score.Part("great drum", Band.GreatDrum, -25, -8).Beat("x..x..x.", 1, 1).Beat("X.......", 2, 1);
        return score.Render();
    }

    /// <summary>Two notes that say: here they come. Over before the first shot.</summary>
    public static Mix WaveStart()
    {
        var score = new Score("wave start", 126, 4, 1, -18, ring: false);
        // The second call doubles the first an octave higher and softer.
        score.Part("horns", Band.Horns, -19, -7).Play("E3:.5 B3:2.5 -", 1, 0.9).Play("E4:.5 B4:2.5 -", 1, 0.6);
        score.Part("low", Band.Engine, -24, -12).Play("E2:.5 E2:2 -:1.5", 1, 0.7);
        score.Part("great drum", Band.GreatDrum, -20, -7).Beat("X.x.X...", 1, 1);
        score.Part("anvil", Band.Anvil, -28, -6).Beat("..x.X...", 1, 1);
        return score.Render();
    }

    /// <summary>One ship against all of them: the first Lamp's call, alone, on a horn with a hull round it.</summary>
    public static Mix Sortie()
    {
        var score = new Score("sortie", 116, 4, 2, -17, ring: false);
        // The closing rest fills bar 2 up to four beats, as Notes.Read demands.
        score.Part("horns", Band.Horns, -18, -7).Play("D3:.75 G3:.25 A3:1 B3:2 | D4:3 -", 1, 0.9).Play("-:4 | G3:3 -", 1, 0.6);
        // With horns and bass this makes G, D and A in bar 2, a chord without a third.
        score.Part("choir", Band.Choir, -25, -4).Play("-:4 | D4:3 -", 1, 0.6).Play("-:4 | A4:3 -", 1, 0.5);
        score.Part("low", Band.Engine, -24, -13).Play("G2:.5 G2:1.5 D2:2 | G2:3 -", 1, 0.8);
        score.Part("great drum", Band.GreatDrum, -21, -8).Beat("X..x..X. x.x.x.xx", 1, 1).Beat("X....... ........", 2, 1);
        // The first stroke is the 13th of 16 signs, so it falls on beat 3 counted from 0, and the
        // next opens bar 2.
        score.Part("anvil", Band.Anvil, -30, -7).Beat("........ ....X...", 1, 1).Beat("X....... ........", 2, 1);
        return score.Render();
    }
}
