/*
 * Lists the tracks, composes nine of them and makes two noise instruments, Stove and Air. Each
 * composing method creates a Score, writes one chord per bar, reads its melodies into note lists
 * and builds a Harmony from both; the parts added last play those lists or draw broken chords,
 * held chords and bass lines from the harmony. The methods return the score, and the caller
 * renders it. Two counts of time meet here: Notes.Read starts at a beat counted from zero, the
 * parts at a bar counted from one, so a section moves only when both are changed.
 */
namespace Builder.Sounds;

/// <summary>
/// The tracks; those of the small games have a file of their own. Notes, chords and who plays when; everything else is rules.
/// </summary>
public static partial class Tracks
{
    /// <summary>
    /// The entries have to stay plain method names, because the build calls each file after its
    /// method: Lobby becomes music/lobby.qoa. Renaming a method renames its file, and a track
    /// missing from this list is not built.
    /// </summary>
    public static readonly Func<Score>[] All = [Lobby, Map, Battle, Boss, Longwick, Yards, Belts, Moths, Quiet, Drift, Portal, Port];

    /// <summary>G major in three, the whole tune of the Lamps, a walk outside, and the tune again with friends.</summary>
    public static Score Lobby()
    {
        // Has to match the chords: 16 bars of SONG, 16 of WALK and 16 of SONG again. The stove at
        // the end uses it too, to keep going to the last bar.
        const int BARS = 48;
        var score = new Score("lobby", 92, 3, BARS, -20, air: 4, sway: 0.035);
        const string SONG = "G G/B Cmaj7 Em7 | Em D Cmaj7 D7sus | G D/F# Em Cmaj7 | Bm7 Am7 D7 G";
        const string WALK = "Em Em/D Cmaj7 G/B | Am7 D/F# G Bm7 | C D Em A7/C# | D Am7 D7sus D7";
        const string OUTSIDE = """
            B3:2 E4 | G4:3 | E4:1.5 G4:.5 B4 | D5:2 B4 | C5 B4 A4 | F#4 A4:2 | B4:1.5 A4:.5 G4 | F#4:3
            E4 G4 C5 | A4:2 D5 | B4:2 G4 | A4 C#5 E5 | D5:3 | C5 B4 A4 | G4 A4 C5 | A4:3
            """;
        List<Note> tune = Notes.Read(Lamps.All);
        // Beat 48 is bar 17 in three-beat time, where WALK begins. OUTSIDE has sixteen bars as
        // WALK does, so it ends just where the tune returns, at beat 96 or bar 33.
        List<Note> outside = Notes.Read(OUTSIDE, 48);
        List<Note> again = Notes.Read(Lamps.All, 96);
        // SONG stands at both ends, so the returning tune meets the same chords as the first time.
        // The melodies go in at the beats where they will be played.
        var h = new Harmony(SONG + " " + WALK + " " + SONG, 3, [.. tune, .. outside, .. again]);

        // The keys carry the tune twice and turn to accompaniment for bars 17 to 32, while the
        // concertina has the melody.
        score.Part("keys", Band.Keys, -20, -13).Play(tune).Play(again)
            .Break(h, 17, 16, "..0213", 0.32).Pedal();
        score.Part("concertina", Band.Reeds, -20, -12, -0.1).Play(outside);
        // Doubles the returning tune twelve semitones higher. A melody given as text is placed by
        // its bar, so 33 here is the same moment as beat 96 above.
        score.Part("whistle", Band.Whistle, -23, -8, 0.15).Play(Lamps.All, 33, 0.5, 12)
            .Play("- - B5:.5 D6:.5 | E6:3 | - - B5 | D6:3", 21, 0.3);
        // Six steps share the three beats of a bar. The mark after a digit belongs to that digit
        // and takes no step of its own, so 0123'21 still counts six.
        score.Part("harp", Band.Harp, -32, -11, 0.25)
            .Break(h, 5, 12, ".0.2.3", 0.3).Break(h, 17, 8, "0.2.3.", 0.3).Break(h, 25, 8, "012321", 0.32).Break(h, 33, 14, "0123'21", 0.36)
            .Break(h, 47, 2, "0.2...", 0.3);
        // Each number is a length in beats: 2 1:5 fills a bar of three, and what follows the colon
        // adds nothing to the length. The last two bars fall back to one note each.
        score.Part("low string", Band.LowString, -26, -18).Walk(h, 3, 14, "3", 0.5).Walk(h, 17, 16, "2 1:5", 0.5)
            .Walk(h, 33, 14, "2 1:5", 0.6)
            .Walk(h, 47, 2, "3", 0.4);
        score.Part("strings", Band.Strings, -30, -8).Hold(h, 9, 8, "012", 0.25).Hold(h, 25, 8, "0123", 0.4).Hold(h, 33, 14, "0123", 0.35);
        score.Part("glass", Band.Glass, -28, -6, -0.25).Play("-:3 | - - G5 | -:3 | - - B5 | -:3 | - - A5 | -:3 | -:3", 1, 0.25)
            .Play("- - B5:.5 D6:.5 | B5:3 | -:3 | -:2 G5 | D6:3 | -:3 | -:3 | -:2 A5", 17, 0.3)
            .Play("-:2 D6 | -:3 | -:2 B5 | G5:3 | -:2 D6 | A5:3 | -:3 | -:3", 41, 0.35);
        score.Part("horns", Band.Horns, -26, -7, 0.2).Hold(h, 41, 6, "1", 0.3);
        score.Part("hand drum", Band.HandDrum, -34, -12).Beat("o..", 25, 8).Beat("x.o", 33, 14, 0.7);
        // One stroke per bar. Stove crackles alike for any pitch, length or force it is asked for;
        // the seed alone varies it.
        score.Part("stove", Stove, -48, -14, 0.3).Beat("x..", 1, BARS);
        return score;
    }

    /// <summary>E dorian in four: strings that run along lanes, and calls that are answered from far away.</summary>
    public static Score Map()
    {
        var score = new Score("map", 80, 4, 32, -21, sway: 0.025);
        const string CHORDS = """
            Em7 Em7 A/E A/E | Em7 G Dadd9 A | Em7 A/E G Em7 | G A Em7 G/B
            Cmaj7 D/F# Em7 Cmaj7 | G/B Am7 Bm7 Cmaj7 | Em7 G Dadd9 A | Em7 A/C# Em7 Asus
            """;
        // Doubles each length, so that a call of two bars fills four. E4:1.5 becomes E4:3, and a
        // note without a length, which counts as one beat, becomes E4:2. Bar signs are passed
        // through and then stand eight beats apart. Anything after a colon has to be a number, or
        // Parse throws.
        string Slow(int lamp) => string.Join(' ', Lamps.InFour(lamp).Split(' ')
            .Select(w => w == "|" ? w : w.Split(':') is { Length: 2 } p ? $"{p[0]}:{double.Parse(p[1]) * 2}" : w + ":2"));
        // A slowed call takes sixteen beats, so first fills bars 9 to 12 and second bars 13 to 16.
        // The four calls of open keep their normal speed in bars 17 to 24, and last is slowed
        // again from bar 25.
        List<Note> first = Notes.Read(Slow(1), 32, 0.5, 12);
        List<Note> second = Notes.Read(Slow(2), 48, 0.5, 12);
        List<Note> open = Notes.Read($"{Lamps.InFour(3)} | {Lamps.InFour(6)} | {Lamps.InFour(4)} | {Lamps.InFour(8)}", 64, 0.6, 12);
        List<Note> last = Notes.Read(Slow(5), 96, 0.45, 12);
        var h = new Harmony(CHORDS, 4, [.. first, .. second, .. open, .. last]);

        score.Part("lane left", Band.Harp, -26, -11, -0.35).Break(h, 1, 8, "b.2.03.2", 0.62).Break(h, 9, 8, "b02.0321", 0.42)
            .Break(h, 17, 8, "b0213'212", 0.48)
            .Break(h, 25, 7, "b.2.03.2", 0.4).Break(h, 32, 1, "b...2...", 0.3);
        // The instrument of the left lane, set on the other side. It enters at bar 5, four bars
        // after the left one, and leaves after bar 30, two bars before it.
        score.Part("lane right", Band.Harp, -30, -10, 0.4).Break(h, 5, 4, "..3'..1'..", 0.3).Break(h, 9, 8, ".3'..1'.2'.", 0.33)
            .Break(h, 17, 8, ".2'.1'.3'.2'", 0.38).Break(h, 25, 6, "..3'..1'..", 0.3).Echo(0.75, 0.4, 0.35);
        score.Part("whistle", Band.Whistle, -20, -6).Play(first).Play(second).Play(open).Play(last);
        // From bar 9 the glass rests during the first half of each slow call and answers over the
        // second half, in bars 11 and 12 and again in 15 and 16.
        score.Part("glass", Band.Glass, -26, -4, 0.3).Play("-:2 B5:2 | -:4 | -:3 E6 | -:4 | -:2 D6:2 | -:4 | -:3 A5 | B5:4", 1, 0.55)
            .Play("-:4 | -:4 | -:2 D5:2 | G5 A5 B5:2 | -:4 | -:4 | -:2 B5 A5 | G5 E5:3", 9, 0.3)
            .Play("-:2 E6 D6 | B5:4 | -:4 | -:2 A5 B5 | D6:4 | -:4 | -:4 | -:4", 25, 0.3).Echo(1.5, 0.5, 0.5);
        score.Part("strings", Band.Strings, -28, -6).Hold(h, 1, 8, "01", 0.22).Hold(h, 9, 8, "013", 0.22).Hold(h, 17, 8, "0123", 0.5)
            .Hold(h, 25, 8, "01", 0.12);
        score.Part("choir", Band.Choir, -25, -4).Hold(h, 13, 4, "12", 0.1).Hold(h, 17, 8, "123", 0.35).Hold(h, 29, 4, "12", 0.1);
        score.Part("low string", Band.LowString, -26, -16).Walk(h, 9, 8, "2.5 1.5:5", 0.5).Walk(h, 17, 8, "1.5 1.5:5 1", 0.65)
            .Walk(h, 25, 6, "4", 0.4);
        score.Part("horns", Band.Horns, -27, -5, -0.2).Hold(h, 21, 4, "2", 0.35);
        score.Part("hand drum", Band.HandDrum, -32, -9, -0.2).Beat("x.....o. o..o....", 9, 8).Beat("x..o..x. o..o..o.", 17, 8)
            .Beat("o....... ........", 25, 6);
        score.Part("shaker", Band.Shaker, -38, -14).Beat("..o...o...o...o.", 13, 4).Beat("o.x.o.x.o.x.o.xo", 17, 8);
        // The written rest moves each roll into the second bar: the one placed at 15 sounds in bar
        // 16 and leads into the full section at 17, the one at 19 sounds in bar 20 and leads to
        // the horns at 21.
        score.Part("roll", Band.Roll, -28, -10).Play("-:4 | C4:4", 15, 0.4).Play("-:4 | C4:4", 19, 0.3);
        // At 80 beats a minute a bar lasts three seconds and a breath of Air six, so each breath
        // overlaps the next and the wind does not break off between bars.
        score.Part("air", Air, -41, -12).Beat("x...", 1, 32);
        return score;
    }

    /// <summary>E minor at a run. Eight bars push, eight bars breathe: a fight of a minute must not become a headache.</summary>
    public static Score Battle()
    {
        var score = new Score("battle", 126, 4, 48, -21, air: 2, first: 29);
        const string CHORDS = """
            Em Em Em C | Em Em G D | Em G C G/B | Em D Bm7 Am7 | C Am7 G Em | C D7sus G D
            G D/A Em Em | C Em Am7 Bm7 | Em G Em D | Em C G D7sus | Em C G C | Bm7 Am7 Em Em
            """;
        // Five melodies of eight bars follow one another: beats 32, 64, 96, 128 and 160 are bars
        // 9, 17, 25, 33 and 41. The starts are fixed, so a longer melody would run into its
        // neighbour and a shorter one would leave a hole.
        List<Note> theme = Notes.Read($"{Lamps.InFour(1)} | {Lamps.InFour(2)} | {Lamps.InFour(3)} | {Lamps.InFour(7)}", 32, 0.75);
        List<Note> lift = Notes.Read($"{Lamps.InFour(6)} | E5:2 D5:2 | B4:4 | {Lamps.InFour(4)} | D5:2 B4:2 | A4:4", 64, 0.7);
        // Two calls, each followed by two empty bars, so the section keeps its eight bars while
        // the tune is silent for half of them.
        List<Note> quiet = Notes.Read($"{Lamps.InFour(5)} | -:4 | -:4 | {Lamps.InFour(2)} | -:4 | -:4", 96, 0.4);
        List<Note> back = Notes.Read($"{Lamps.InFour(1)} | {Lamps.InFour(3)} | {Lamps.InFour(6)} | {Lamps.InFour(4)}", 128, 0.8);
        List<Note> end = Notes.Read($"{Lamps.InFour(6)} | {Lamps.InFour(6)} | {Lamps.InFour(7)} | E5:4 | -:4", 160, 0.9);
        var h = new Harmony(CHORDS, 4, [.. theme, .. lift, .. quiet, .. back, .. end]);

        // The five stretches meet exactly, starting at bars 1, 25, 29, 33 and 48. The pattern for
        // each adds up to four beats; 3.5 .5 thins the bass to two notes a bar before the run of
        // half beats returns at 33.
        score.Part("engine", Band.Engine, -26, -30).Walk(h, 1, 24, ".5 .5 .5:8 .5 .5 .5:8 .5 .5:5", 0.55, 31, 0.12)
            .Walk(h, 25, 4, "3.5 .5", 0.3, 31, 0.1)
            .Walk(h, 29, 4, "1.5 1.5 1", 0.4, 31, 0.1).Walk(h, 33, 15, ".5 .5 .5:8 .5 .5 .5:8 .5 .5:5", 0.7, 31, 0.12)
            .Walk(h, 48, 1, "4", 0.6, 31);
        // Spaces only group the steps: the sixteen digits of the long pattern make four notes to
        // the beat, where 02130213 makes two. Bars 25 to 28 have no entry, which keeps the bows
        // out of the start of the quiet section.
        score.Part("bows", Band.Spiccato, -25, -12).Break(h, 5, 4, "0.20.20.", 0.5, 0.3).Break(h, 9, 8, "02130213", 0.6, 0.3)
            .Break(h, 17, 8, "0123 1230 1231 2313", 0.65, 0.2).Break(h, 29, 4, "2.......", 0.3, 0.3)
            .Break(h, 33, 15, "0123 1230 1231 2313", 0.75, 0.2);
        score.Part("horns", Band.Horns, -22, -8, -0.1).Play(theme).Play(back).Play(end);
        // The lift and the first held chords share bars 17 to 24, so this part sounds melody and
        // harmony together.
        score.Part("strings", Band.Strings, -25, -8).Play(lift).Hold(h, 17, 8, "012", 0.45).Hold(h, 25, 8, "012", 0.15)
            .Hold(h, 41, 7, "0123", 0.7);
        score.Part("choir", Band.Choir, -24, -5).Hold(h, 21, 4, "123", 0.5).Hold(h, 41, 7, "123", 0.9);
        // Raises copies of the notes by an octave. The list that the harmony was built from keeps
        // its written pitch.
        score.Part("glass", Band.Glass, -28, -5, 0.3).Play(quiet.Select(n => n with { Pitch = n.Pitch + 12 }))
            .Play("-:3 B5 | -:4 | -:3 D6 | -:4", 1, 0.3)
            .Echo(0.75, 0.45, 0.45);
        // Bars 32 and 48 are fills of a single bar, so the stretches before them stop early: seven
        // bars from 25 end at 31. One bar more would lay the steady pattern over the fill.
        score.Part("great drum", Band.GreatDrum, -27, -10).Beat("X..o..x. ..x.o...", 1, 8, 0.8).Beat("X..o..x. ..x.x.o.", 9, 16)
            .Beat("x....... ........", 25, 7, 0.7)
            .Beat("x..x..x. x.x.xxXX", 32, 1).Beat("X..o..x. ..x.x.o.", 33, 15).Beat("X....... ....x.xX", 48, 1);
        score.Part("snare", Band.Snare, -28, -12).Beat("....x..o ....x...", 9, 16).Beat("........ ....o.ox", 32, 1)
            .Beat("....X..o ....X.oo", 33, 15);
        score.Part("shaker", Band.Shaker, -34, -16, 0.1).Beat("o.x.o.x.o.x.o.x.", 1, 24).Beat("....o.......o...", 25, 8)
            .Beat("oox.oox.oox.ooxo", 33, 15);
        score.Part("anvil", Band.Anvil, -32, -10).Beat("........ ......x.", 9, 16).Beat("......x. ........", 33, 15);
        // Marks the first bar of each section from bar 9 on, and the closing bar 48.
        score.Part("cymbal", Band.Cymbal, -32, -12).Beat("x...", 9, 1).Beat("x...", 17, 1).Beat("o...", 25, 1).Beat("X...", 33, 1)
            .Beat("X...", 41, 1)
            .Beat("x...", 48, 1);
        // The long roll starts at bar 31 and lasts eight beats, ending as bar 33 begins. The
        // others take the single bar before 9, 17 and 41.
        score.Part("roll", Band.Roll, -25, -12).Play("C4:4", 8, 0.4).Play("C4:4", 16, 0.5).Play("C4:8", 31, 0.7).Play("C4:4", 40, 0.7);
        return score;
    }

    /// <summary>E phrygian, half as fast as it feels. The calls come back with their lit notes missing.</summary>
    public static Score Boss()
    {
        var score = new Score("boss", 100, 4, 40, -20, air: 3, first: 29);
        const string CHORDS = """
            Em Em F/E Em | Em Dm Em F | Em Em F/E Em | Am7 Am7 F Em | C Dm Em Em | F C Dm Em
            Em F/E Em F/E | Am7 Dm F F | Em F Em Dm | C Dm F Em
            """;
        // Removes the lit notes from a call. The melodies below are placed as if a call still took
        // two bars, so the gaps have to stay in the text as rests.
        string Gaps(int lamp) => Lamps.Unlit(Lamps.InFour(lamp));
        List<Note> calls = Notes.Read($"{Gaps(1)} | {Gaps(6)} | {Gaps(3)} | {Gaps(7)}", 32, 0.8);
        // This melody and fight are written out instead of being taken from the Lamps. Both need
        // exactly eight bars of four beats: hollow starts at beat 96, right after this one, and
        // fight ends with the track at beat 160.
        List<Note> answer = Notes.Read("E4:3 F4 | F4:2 D4:2 | E4:4 | G4:3 E4 | A4:3 G4 | E4:4 | F4:2 D4:2 | E4:4", 64, 0.8);
        List<Note> hollow = Notes.Read($"{Gaps(5)} | {Gaps(2)} | {Gaps(8)} | -:4 | -:4", 96, 0.4);
        List<Note> fight = Notes.Read("E5:3 F5 | F5:2 C5:2 | E5:2 B4:2 | D5:3 A4 | G4:2 C5:2 | D5:2 F5:2 | A4:2 C5:2 | B4:4", 128, 0.9);
        var h = new Harmony(CHORDS, 4, [.. calls, .. answer, .. hollow, .. fight], 50, 70);

        // A negative length is a rest and still takes up time, so -2 2 fills the bar with one note
        // on its third beat.
        score.Part("engine", Band.Engine, -27, -26).Walk(h, 1, 8, "3 .5 .5", 0.5, 28, 0.08)
            .Walk(h, 9, 16, "1.5 1 .5 .5 .5:8", 0.7, 28, 0.08)
            .Walk(h, 25, 7, "-2 2", 0.3, 28, 0.1).Walk(h, 33, 8, ".5 .5 .5 .5:8 .5 .5 .5 .5:8", 0.8, 28, 0.1);
        // The horns play their three melodies an octave below the written pitch. The expression
        // makes new notes, so the choir and strings can still use the same lists as they were
        // read.
        score.Part("horns", Band.Horns, -20, -7).Play(calls.Select(n => n with { Pitch = n.Pitch - 12 }))
            .Play(answer.Select(n => n with { Pitch = n.Pitch - 12 }))
            .Play(fight.Select(n => n with { Pitch = n.Pitch - 12 }));
        // The held chords leave bars 17 to 24 free for the answer, which is sung at its written
        // pitch with the force of each note set to 0.9 in place of the 0.8 it was read with.
        score.Part("choir", Band.Choir, -22, -4).Hold(h, 1, 8, "02", 0.15).Hold(h, 9, 8, "123", 0.45)
            .Play(answer.Select(n => n with { Force = 0.9 }))
            .Hold(h, 25, 8, "13", 0.1).Hold(h, 33, 8, "0123", 0.95);
        // Plays fight twice in the same bars, as written and an octave up. With the horns an
        // octave below, the melody of bars 33 to 40 sounds in three octaves at once.
        score.Part("strings", Band.Tremble, -25, -8).Hold(h, 5, 4, "012", 0.35).Hold(h, 17, 8, "0123", 0.6)
            .Hold(h, 29, 4, "0123", 0.3).Play(fight)
            .Play(fight.Select(n => n with { Pitch = n.Pitch + 12 }));
        score.Part("bows", Band.Spiccato, -26, -12).Break(h, 9, 16, "0.0.20.0 2.0.3.2.", 0.65, 0.2)
            .Break(h, 33, 8, "0020 0200 2003 2021", 0.85, 0.2);
        score.Part("glass", Band.Glass, -30, -3, 0.35).Play(hollow.Select(n => n with { Pitch = n.Pitch + 12 }))
            .Play("-:4 | -:2 E6:2 | -:4 | -:4 | -:4 | -:2 D6:2 | -:4 | -:4", 1, 0.3).Echo(1, 0.6, 0.5);
        score.Part("great drum", Band.GreatDrum, -25, -8).Beat("X....... ......x.", 1, 8, 0.9).Beat("X.....x. ..X...xx", 9, 8)
            .Beat("X..x..x. ..X..xxx", 17, 8)
            .Beat("x....... ........", 25, 7, 0.8).Beat("x.x.x.x. xxxxXXXX", 32, 1).Beat("X..x..X. x.X..xXx", 33, 8);
        score.Part("anvil", Band.Anvil, -29, -7).Beat("........ X.......", 9, 16).Beat("........ X.....x.", 33, 8);
        score.Part("snare", Band.Snare, -28, -10).Beat("........ x.....oo", 17, 8).Beat("........ oooxxxXX", 32, 1)
            .Beat("....o... X...o.xx", 33, 8);
        score.Part("shaker", Band.Shaker, -35, -12, 0.1).Beat("x...o...x...o...", 9, 8).Beat("x.o.x.o.x.o.x.o.", 17, 8)
            .Beat("xoo.xoo.xoo.xoxo", 33, 8);
        score.Part("cymbal", Band.Cymbal, -31, -10).Beat("x...", 1, 1).Beat("X...", 9, 1).Beat("x...", 13, 1).Beat("X...", 17, 1)
            .Beat("x...", 21, 1).Beat("o...", 25, 1)
            .Beat("X...", 33, 1).Beat("x...", 37, 1);
        score.Part("roll", Band.Roll, -24, -10).Play("C4:4", 8, 0.5).Play("C4:4", 16, 0.5).Play("C4:8", 31, 0.8).Play("C4:4", 40, 0.6);
        score.Part("air", Air, -37, -8).Beat("x...", 1, 40);
        return score;
    }

    /// <summary>
    /// D mixolydian, for one ship against ten waves: a run lasts for minutes, so it marches where other battles race. The first Lamp calls,
    /// deep in the horns; each time more of the crew fall in.
    /// </summary>
    public static Score Longwick()
    {
        var score = new Score("longwick", 112, 4, 48, -21, air: 2);
        const string CHORDS = """
            D D C G | D Am7 C D | G D/F# Em D | C G/B Am7 D | D D C G | D Am7 C D
            Em Em C G | Am7 C D D | G D/F# Em D | C G/B Am7 D | D D C G | D C G D
            """;
        // Three calls, a long D4 and an empty bar 14 make up the eight bars from 9 to 16. The crew
        // comes in at beat 64, directly after.
        List<Note> alone = Notes.Read($"{Lamps.InFour(1)} | {Lamps.InFour(8)} | D4:4 | -:4 | {Lamps.InFour(3)}", 32, 0.7);
        List<Note> crew = Notes.Read($"{Lamps.InFour(1)} | {Lamps.InFour(2)} | {Lamps.InFour(6)} | {Lamps.InFour(8)}", 64, 0.75);
        List<Note> dark = Notes.Read($"{Lamps.InFour(5)} | -:4 | -:4 | {Lamps.InFour(5)} | -:4 | -:4", 96, 0.4);
        // Two passes of eight bars, nearly alike until their ends: the first stops on A4, the
        // second goes down through G4 to D4. Sixteen bars from beat 128 reach beat 192, the end of
        // the track.
        List<Note> home = Notes.Read(
            $"{Lamps.InFour(6)} | D5:2 B4:2 | A4:4 | {Lamps.InFour(1)} | D5:3 B4 | A4:4 | " +
            $"{Lamps.InFour(6)} | D5:2 G4:2 | A4:4 | {Lamps.InFour(1)} | G4:4 | D4:4",
            128, 0.85);
        var h = new Harmony(CHORDS, 4, [.. alone, .. crew, .. dark, .. home]);

        score.Part("engine", Band.Engine, -26, -28).Walk(h, 1, 24, "1 .5 .5 1 .5 .5:5", 0.55, 31, 0.12).Walk(h, 25, 8, "3 1", 0.3, 31, 0.1)
            .Walk(h, 33, 15, "1 .5 .5 .5:8 .5 .5 .5:5", 0.7, 31, 0.12).Walk(h, 48, 1, "4", 0.6, 31);
        score.Part("horns", Band.Horns, -20, -8, -0.1).Play(alone.Select(n => n with { Pitch = n.Pitch - 12 }))
            .Play(crew.Select(n => n with { Pitch = n.Pitch - 12 }))
            .Play(home.Select(n => n with { Pitch = n.Pitch - 12 }));
        // Chords and melody take turns: held in bars 9 to 16 and 25 to 32, with crew between them
        // and home after. Both melodies lie an octave above the horns, which play them at the same
        // time.
        score.Part("strings", Band.Strings, -25, -8).Hold(h, 9, 8, "01", 0.25).Play(crew).Hold(h, 25, 8, "012", 0.15).Play(home);
        score.Part("bows", Band.Spiccato, -27, -12).Break(h, 5, 4, "0...2...", 0.4, 0.3).Break(h, 9, 8, "0.2.0.3.", 0.5, 0.3)
            .Break(h, 17, 8, "02130213", 0.6, 0.25)
            .Break(h, 33, 15, "0123 1230 1231 2313", 0.7, 0.2);
        score.Part("choir", Band.Choir, -24, -5).Hold(h, 21, 4, "123", 0.4).Hold(h, 33, 8, "13", 0.4).Hold(h, 41, 7, "123", 0.9);
        score.Part("glass", Band.Glass, -28, -5, 0.3).Play(dark.Select(n => n with { Pitch = n.Pitch + 12 }))
            .Play("-:4 | -:3 D6 | -:4 | -:3 B5", 5, 0.3).Echo(1, 0.5, 0.45);
        score.Part("great drum", Band.GreatDrum, -26, -10).Beat("X.......x.......", 1, 8, 0.8).Beat("X..x....x...x...", 9, 8)
            .Beat("X..x..x.X...x.x.", 17, 8)
            .Beat("x....... ........", 25, 7, 0.7).Beat("x...x... x.x.xxXX", 32, 1).Beat("X..x..x.X..x.xx.", 33, 15)
            .Beat("X....... ........", 48, 1);
        score.Part("snare", Band.Snare, -29, -12).Beat("....x... ....x.oo", 13, 12).Beat("........ o.o.oooo", 32, 1)
            .Beat("....X.oo ....X.oo", 33, 15);
        score.Part("anvil", Band.Anvil, -32, -9).Beat("........ X.......", 17, 8).Beat("....x... ....x...", 33, 15);
        score.Part("shaker", Band.Shaker, -35, -15, 0.1).Beat("o.x.o.x.o.x.o.x.", 9, 16).Beat("....o.......o...", 25, 8)
            .Beat("o.x.oox.o.x.ooxo", 33, 15);
        score.Part("cymbal", Band.Cymbal, -32, -12).Beat("x...", 9, 1).Beat("X...", 17, 1).Beat("o...", 25, 1).Beat("X...", 33, 1)
            .Beat("X...", 41, 1);
        score.Part("roll", Band.Roll, -25, -12).Play("C4:4", 16, 0.4).Play("C4:8", 31, 0.7).Play("C4:4", 40, 0.6);
        return score;
    }

    /// <summary>
    /// The Toll Road: G major at a working pace. Hammers keep the time, a concertina goes down the stairs with the call of its Lamp.
    /// </summary>
    public static Score Yards()
    {
        var score = new Score("yards", 96, 4, 32, -21, air: 1, sway: 0.02);
        const string CHORDS = """
            G G/B C D | Em C G D | G G/B C D | Em Am7 D G | C G/B Am7 G | C D Em D | G G/B C D | Em C D7sus G
            """;
        string call = Lamps.InFour(2);
        // The call opens each phrase of four bars, and the two bars after it change. Three phrases
        // from beat 16 fill bars 5 to 16 and end at beat 64, where noon starts.
        List<Note> shift = Notes.Read($"{call} | A4 B4 D5:2 | A4:4 | {call} | E4 G4 A4:2 | D4:4 | {call} | A4 B4 A4:2 | G4:4", 16, 0.6);
        List<Note> noon =
            Notes.Read("E5:1.5 D5:.5 B4:2 | D5:4 | E5 D5 B4 A4 | G4:4 | E5:1.5 D5:.5 G4:2 | A4:2 D5:2 | B4 D5 E5:2 | D5:4", 64, 0.65);
        List<Note> home = Notes.Read($"{call} | E4 G4 A4:2 | D5:4 | {call} | A4 B4 A4:2 | G4:4", 96, 0.65);
        var h = new Harmony(CHORDS, 4, [.. shift, .. noon, .. home]);

        score.Part("concertina", Band.Reeds, -20, -11, -0.1).Play(shift).Play(home);
        score.Part("whistle", Band.Whistle, -22, -8, 0.2).Play(noon).Play("- - B5:.5 A5:.5 G5 | D5:4", 29, 0.35);
        score.Part("harp", Band.Harp, -29, -11, 0.3).Break(h, 1, 4, "b.2.03.2", 0.4).Break(h, 5, 12, ".0.2.0.3", 0.35)
            .Break(h, 17, 8, "b0213'212", 0.42)
            .Break(h, 25, 8, ".0.2.0.3", 0.35);
        // All three patterns add up to four beats, as in 1.5 plus .5 plus 1 plus 1. The middle one
        // has three notes instead of four, which lightens the bass under the whistle.
        score.Part("low string", Band.LowString, -24, -16).Walk(h, 1, 16, "1.5 .5:5 1 1:8", 0.55).Walk(h, 17, 8, "2 1 1:5", 0.55)
            .Walk(h, 25, 8, "1.5 .5:5 1 1:8", 0.6);
        score.Part("strings", Band.Strings, -29, -8).Hold(h, 13, 4, "012", 0.25).Hold(h, 17, 8, "0123", 0.4).Hold(h, 29, 4, "012", 0.25);
        // Changes pitch and force together: home sounds an octave lower at force 0.4, under the
        // concertina that plays it as it was read.
        score.Part("horns", Band.Horns, -26, -7, -0.2).Hold(h, 21, 4, "1", 0.35)
            .Play(home.Select(n => n with { Pitch = n.Pitch - 12, Force = 0.4 }));
        score.Part("hand drum", Band.HandDrum, -30, -11, -0.15).Beat("x..o..x. o..x..o.", 1, 32);
        score.Part("anvil", Band.Anvil, -33, -8).Beat("....x... ....x..o", 1, 16).Beat("....o... ........", 17, 8)
            .Beat("....x... ....x..o", 25, 8);
        score.Part("shaker", Band.Shaker, -37, -14).Beat("o.x.o.x.o.x.o.xo", 5, 28);
        return score;
    }

    /// <summary>Choir of Glass: a slow three. Each phrase is sung once, and comes back with the notes that carry light missing.</summary>
    public static Score Belts()
    {
        var score = new Score("belts", 72, 3, 32, -21, air: 3, sway: 0.03);
        const string CHORDS = """
            Em7 Cmaj7 G/D D | Em7 Cmaj7 Am7 Bm7 | G D/F# Em7 Cmaj7 | Am7 Em/G Cmaj7 D7sus
            Em7 Cmaj7 G/D D | C G/B Am7 Em7 | Cmaj7 D Em7 Bm7 | Am7 Cmaj7 Em7 D7sus
            """;
        string call = Lamps.CALLS[2];
        // A call and two more bars, twice over, fill bars 9 to 16. As high waits until beat 72,
        // which is bar 25 in three-beat time, bars 17 to 24 are left open for the answer.
        List<Note> sung = Notes.Read($"{call} | B4:2 D5 | A4:3 | {call} | E4:2 G4 | D4:3", 24, 0.55);
        List<Note> high = Notes.Read($"{call} | E5:2 D5 | B4:3 | G4 A4 E5 | D5:3 | B4 A4 G4 | A4:3", 72, 0.6);
        var h = new Harmony(CHORDS, 3, [.. sung, .. high]);

        score.Part("choir", Band.Choir, -20, -4).Play(sung).Hold(h, 17, 8, "12", 0.2).Play(high);
        // A second choir, set to one side, sings over the chords that the first one holds. The
        // thinned call comes at bars 17 and 21, softer the second time, and a long E4 follows at
        // bar 23.
        score.Part("answer", Band.Choir, -27, -2, 0.35).Play(Lamps.Unlit(call), 17, 0.25).Play(Lamps.Unlit(call), 21, 0.2)
            .Play("E4:3 | -:3", 23, 0.15)
            .Echo(1.5, 0.5, 0.5);
        score.Part("glass", Band.Glass, -23, -4, -0.2).Break(h, 1, 8, "0.2.3.", 0.35).Break(h, 9, 8, "0.23'..", 0.3)
            .Break(h, 17, 8, "3'.....", 0.35)
            .Break(h, 25, 8, "0.23'2.", 0.38).Echo(1, 0.45, 0.4);
        score.Part("harp", Band.Harp, -28, -9, 0.3).Break(h, 9, 8, "b02132", 0.32).Break(h, 25, 7, "b02132", 0.36);
        score.Part("strings", Band.Strings, -28, -6).Hold(h, 1, 8, "01", 0.15).Hold(h, 13, 4, "012", 0.3).Hold(h, 25, 8, "0123", 0.4);
        score.Part("low string", Band.LowString, -27, -14).Walk(h, 9, 8, "3", 0.45).Walk(h, 25, 8, "3", 0.5);
        score.Part("air", Air, -41, -12).Beat("x..", 1, 32);
        return score;
    }

    /// <summary>Moth Country: a waltz for a city that is always up. The tune flutters round one note and pays for nothing.</summary>
    public static Score Moths()
    {
        var score = new Score("moths", 126, 3, 48, -21, air: 2, sway: 0.03);
        const string CHORDS = """
            Em Em Am Em | Em G D Em | Em Em Am Em | C D Em Em | G D Am Em | C G D Bm7
            G D Am Em | C D Em Em | Em Am Em Am | Em C D Bm7 | Em Em Am Em | C D Em Em
            """;
        string call = Lamps.CALLS[3];
        // Sixteen bars from beat 12 fill bars 5 to 20; sale then takes bars 21 to 28 and deal bars
        // 29 to 36. Adding a bar here means moving the two later starts by three beats each.
        List<Note> dance = Notes.Read(
            $"{call} | A4:.5 G4:.5 A4 E4 | G4:3 | {call} | A4 D5 A4 | B4:3 | " +
            $"{call} | A4:.5 G4:.5 A4 E4 | B4:3 | G4 E4 G4 | A4 B4 D5 | E5:3 | E4:3",
            12, 0.6);
        List<Note> sale = Notes.Read("D5:2 B4 | A4:2 D5 | E5 D5 A4 | B4:3 | E5:.5 D5:.5 E5 G4 | D5:2 B4 | A4:2 D5 | B4:3", 60, 0.65);
        List<Note> deal = Notes.Read("D5:2 B4 | A4:2 D5 | E5 D5 A4 | B4:3 | G4 E4 G4 | A4 B4 D5 | E4:3 | -:3", 84, 0.65);
        var h = new Harmony(CHORDS, 3, [.. dance, .. sale, .. deal]);

        // The last verse is given as text at bar 41 and brings the concertina to bar 48. In the
        // space before it the whistle has the call, at bar 37.
        score.Part("concertina", Band.Reeds, -19, -11, -0.15).Play(dance).Play(deal)
            .Play($"{call} | A4:.5 G4:.5 A4 E4 | B4:3 | G4 E4 G4 | A4 B4 D5 | E4:3 | -:3", 41, 0.6);
        score.Part("whistle", Band.Whistle, -22, -8, 0.2).Play(sale).Play(call, 37, 0.3, 12);
        score.Part("harp", Band.Harp, -26, -10, 0.25).Break(h, 1, 48, "b.2.3.", 0.42);
        // Four notes of a quarter beat make one beat, and -:2 fills the rest of the bar. Where a
        // rest of one beat comes first, the flutter falls on the second beat instead.
        score.Part("flutter", Band.Glass, -31, -4, 0.35).Play("B5:.25 A5:.25 B5:.25 D6:.25 -:2 | -:3", 1, 0.3)
            .Play("- B5:.25 A5:.25 B5:.25 D6:.25 - | -:3", 19, 0.25)
            .Play("B5:.25 A5:.25 B5:.25 D6:.25 -:2 | -:3", 35, 0.3).Play("- D6:.25 B5:.25 A5:.25 B5:.25 - | -:3", 39, 0.3)
            .Echo(0.75, 0.5, 0.5);
        // Drops to one note a bar for bars 33 to 40, the stretch in which the strings and the drum
        // thin out and the shaker is silent.
        score.Part("low string", Band.LowString, -24, -16).Walk(h, 1, 32, "1 -1 1:5", 0.55).Walk(h, 33, 8, "3", 0.4)
            .Walk(h, 41, 8, "1 -1 1:5", 0.6);
        score.Part("strings", Band.Strings, -28, -8).Hold(h, 21, 12, "0123", 0.35).Hold(h, 33, 8, "01", 0.15);
        score.Part("hand drum", Band.HandDrum, -30, -11, -0.2).Beat("x..o.o", 5, 28).Beat("x.....", 33, 8).Beat("x..o.o", 41, 8);
        score.Part("shaker", Band.Shaker, -36, -14, 0.2).Beat("..x.x.", 13, 20).Beat("..x.xo", 41, 8);
        return score;
    }

    /// <summary>The Long Quiet: two notes, far apart, and a clock that somebody has forgotten to stop.</summary>
    public static Score Quiet()
    {
        // At 60 beats a minute a beat is one second, so the twenty bars last eighty seconds.
        var score = new Score("quiet", 60, 4, 20, -23, air: 2, sway: 0.04);
        const string CHORDS = "Em7 Em7 Cmaj7 Am7 | Em7 Em7 D/E Bm7 | Cmaj7 Am7 Em7 Em7 | Am7 Bm7 Cmaj7 D7sus | Em7 Em7 Am7 Bm7";
        // Beat 8 is bar 3. The call takes two bars, and the keys are then silent until late begins
        // at bar 9.
        List<Note> call = Notes.Read(Lamps.InFour(5), 8, 0.45);
        List<Note> late = Notes.Read($"{Lamps.InFour(5)} | E4:2 D4:2 | B4:4", 32, 0.5);
        var h = new Harmony(CHORDS, 4, [.. call, .. late], 50, 70);

        score.Part("keys", Band.Keys, -24, -6, -0.1).Play(call).Play(late).Play("B3:4 | -:4", 15, 0.3).Play("D4:4 | A4:4", 17, 0.3).Pedal()
            .Echo(3, 0.4, 0.3);
        score.Part("strings", Band.Tremble, -29, -5).Hold(h, 1, 8, "0", 0.12).Hold(h, 9, 8, "01", 0.25).Hold(h, 17, 4, "0", 0.12);
        score.Part("choir", Band.Choir, -28, -2, 0.3).Play("-:4 | E4:4 | -:4 | D4:4", 5, 0.12).Play("-:4 | A4:4 | -:4 | -:4", 13, 0.12);
        score.Part("glass", Band.Glass, -32, -2, 0.35).Play("-:4 | -:3 D6 | -:4 | -:4 | -:2 A5:2 | -:4", 1, 0.25)
            .Play("-:3 E6 | -:4 | -:4 | -:2 D6:2 | -:4", 13, 0.25)
            .Echo(2.5, 0.6, 0.5);
        score.Part("low string", Band.LowString, -28, -12).Walk(h, 9, 8, "4", 0.4);
        // The clock stops for bars 13 and 14: the first stretch ends with bar 12, and the second
        // runs from 15 to the end at bar 20.
        score.Part("clock", Band.Clock, -40, -8).Beat("x...o...", 1, 12).Beat("x...o...", 15, 6);
        score.Part("air", Air, -34, -10).Beat("x...", 1, 20);
        return score;
    }

    /// <summary>
    /// Muffled and evened out: a part is set by its loudness, at which a few bare sparks would be the highest peaks of the track.
    /// </summary>
    private static Mix Stove(double hz, double seconds, double force, int seed) =>
        Parts.Embers(2.6, 30, seed, 1100).Both(t => t.Low(2400).Normal().Drive(3).Low(3200)).In(Space.Cabin, -3);

    /// <summary>
    /// Makes six seconds of wind from two bands of pink noise, one to each side. Pitch, length and
    /// force have no effect on it; the seed alone varies the gusts and the noise.
    /// </summary>
    private static Mix Air(double hz, double seconds, double force, int seed)
    {
        Curve gust = Curves.Wander(1, seed);
        var mix = new Mix(6);
        // Takes the values -1 and 1, as the step of 2 skips the middle. The side changes the noise
        // seed, so left and right differ, shifts the gust by a second either way, and places the
        // noise at -0.8 or 0.8. A gust of 1 centres the band on 660, a gust of -1 on 300. The
        // noise is as long as the mix it goes into.
        for (int side = -1; side <= 1; side += 2)
            mix.Add(Source.Pink(6, seed + side).Band(t => 480 + 180 * gust(t + side), 2).Shape(Curves.Swell(3, 6, 3)), 0, 0, side * 0.8);
        return mix;
    }
}
