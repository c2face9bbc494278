/*
 * Turns single notes into stereo mixes, one public method for each instrument, all in the shape of
 * the Instrument delegate so that a player can swap one for another. A method builds tones from
 * oscillators, noise, plucked or struck bodies or, for the keys, partials drawn by Pointer, then
 * lays them into a Mix with a delay, a level in dB and a place between left and right. Filters and
 * an envelope follow, and force sets the final level. Mixes usually outlast the note to leave room
 * for its release. The drums and other percussion, apart from the roll, ignore pitch and length.
 * Notes share nothing but two fixed tables, s_whistle and s_bronze.
 */
namespace Builder.Sounds;

/// <summary>Plays one note: pitch in Hz, seconds until it is let go, force 0 to 1, and a seed, since no two notes are equal.</summary>
public delegate Mix Instrument(double hz, double seconds, double force, int seed);

/// <summary>The harbour band: felt keys, lamp glass, plucked strings, reeds, bowed strings, voices, horns, drums.</summary>
public static class Band
{
    /// <summary>A small piano with felt between hammers and strings.</summary>
    public static Mix Keys(double hz, double seconds, double force, int seed)
    {
        // Both strings draw from this one generator in turn, so their partials differ in gain and
        // phase while the same seed repeats the same note. An extra draw anywhere in the loop
        // would change every partial after it.
        var random = new Random(seed);
        // Low strings ring longer: 7.5 s at 220 Hz, about 3.5 s at 880 Hz.
        double ring = 7.5 * Math.Pow(220 / hz, 0.55);
        // A key held longer than the string rings doesn't lengthen the mix. At 220 Hz a note of 2
        // s takes 2.5 s, and one of 20 s stops at 7.5 s.
        double length = Math.Min(seconds + 0.5, ring);
        var mix = new Mix(length);
        for (int twin = -1; twin <= 1; twin += 2)
        {
            var tone = Tone.Silence(length);
            // Two strings for one key, slightly apart: at 440 Hz they differ by about 0.3 Hz, a
            // slow beat of some three seconds.
            double own = hz * (1 + twin * 0.00035);
            for (int n = 1; n <= 26; n++)
            {
                double pitch = own * n * Math.Sqrt(1 + 0.00035 * n * n); // stiff strings ring a little sharp
                // Partials only climb, so the first one too high ends the loop. At 440 Hz the
                // 19th, near 8870 Hz, is the last to sound.
                if (pitch > 9000)
                    break;
                // The sine thins out partials near multiples of 8.3, as a hammer striking at that
                // fraction of the string would; the 8th keeps about a ninth. Force decides how
                // much treble survives: a partial at 1000 Hz is scaled by 0.24 at force 0 and by
                // 0.74 at force 1.
                double gain = Math.Abs(Math.Sin(Math.PI * n / 8.3)) / Math.Pow(n,
                    1.15) * Math.Exp(-pitch / (700 + 2600 * force)) * (0.85 + 0.3 * random.NextDouble());
                double decay = ring / (1 + 0.32 * n);
                double phase = random.NextDouble();
                // Three quarters of a partial die quickly and one quarter lingers, which gives the
                // strong start and long, quiet tail of a piano. Both use the same phase, so at the
                // start they add up to the full gain.
                Pointer(tone, pitch, gain * 0.75, decay * 0.4, phase);
                Pointer(tone, pitch, gain * 0.25, decay, phase);
            }
            mix.Add(tone, 0, 0, twin * 0.22);
        }
        // The knock of the hammer, the same at every pitch. It goes in before the envelope below,
        // so it shares the attack and release of the strings.
        Tone felt = Source.Pink(0.05, seed).Low(1100).Shape(Curves.Hit(0.002, 0.045))
            .Add(Source.Sine(0.05, 92).Shape(Curves.Hit(0.003, 0.05)), 0, 0.5);
        // A rise of 2 ms prevents a click, since partials start at random phases. After the key is
        // let go the sound shrinks with a time constant of 0.09 s and is some 48 dB down when the
        // extra half second ends. The 0.25 keeps the logarithm finite at force 0; force 0.75 adds
        // nothing to the -14 dB.
        return mix.Add(felt, 0, -22 + 8 * force).Shape(t => Math.Min(1, t / 0.002) * (t < seconds ? 1 : Math.Exp(-(t - seconds) / 0.09)))
            .Db(-14 + 20 * Math.Log10(0.25 + force));
    }

    /// <summary>The sound of a Lamp.</summary>
    public static Mix Glass(double hz, double seconds, double force, int seed) =>
        new Mix(2.6).Add(Parts.Lamp(hz, Math.Clamp(520 / hz, 0.5, 1.5), seed, 0.0016 - 0.0012 * force), 0, -8, (seed % 5 - 2) * 0.13)
            .Db(20 * Math.Log10(0.25 + force));

    /// <summary>Lanes are strings, and strings are plucked.</summary>
    public static Mix Harp(double hz, double seconds, double force, int seed)
    {
        // Held at 4.5 s below 200 Hz and at 0.9 s above 1000 Hz; between them it falls as the
        // pitch rises.
        double decay = Math.Clamp(900 / hz, 0.9, 4.5);
        double length = Math.Min(seconds + 1.2, decay);
        Tone One(double tune, int own) => Bodies.Pluck(length, hz * tune, decay, 0.18 + 0.42 * force, own, 0.27);
        // The second string is a little sharp, 0.7 ms late and on the other side, which widens the
        // pluck. Damping starts only 0.25 s after the note's end, so neighbouring notes run into
        // each other.
        return new Mix(length).Add(One(1, seed), 0, -8, -0.15).Add(One(1.0013, seed + 1), 0.0007, -11, 0.25)
            .Both(t => t.Bell(230, 3, 1.2).Bell(1900, -2).Low(2400 + 5000 * force)
                .Shape(x => x < seconds + 0.25 ? 1 : Math.Exp(-(x - seconds - 0.25) / 0.12)))
            .Db(20 * Math.Log10(0.25 + force));
    }

    /// <summary>A concertina that has been to sea.</summary>
    public static Mix Reeds(double hz, double seconds, double force, int seed)
    {
        double length = seconds + 0.25;
        // One bellows for all three reeds: their loudness moves together, while their slight
        // mistuning makes them beat.
        Curve bellows = Curves.Wander(1.4, seed);
        var mix = new Mix(length);
        foreach ((double tune, double pan) in new[] { (0.9986, -0.4), (1.0, 0.05), (1.0017, 0.4) })
            mix.Add(Source.Osc(Wave.Reed, length, hz * tune, seed * 0.37 + pan), 0, -17, pan);
        return mix.Both(t => t.Low(900 + 2600 * force).Bell(620, 4, 1.4).Bell(1500, 2, 2))
            .Shape(t => Curves.Swell(0.1, length, 0.22)(t) * (0.88 + 0.12 * bellows(t))).Db(20 * Math.Log10(0.35 + force));
    }

    /// <summary>Eight bows. Each has its own seat, its own hand and never quite the same pitch.</summary>
    public static Mix Strings(double hz, double seconds, double force, int seed) =>
        Bowed(hz, seconds, force, seed, Math.Min(0.42 - 0.25 * force, seconds * 0.4), 0.5);

    /// <summary>The same players, bows bouncing.</summary>
    public static Mix Spiccato(double hz, double seconds, double force, int seed) =>
        Bowed(hz, 0.11, force, seed, 0.012, 0.16).Shape(t => Math.Exp(-7 * t));

    /// <summary>Bows that tremble: the sound of waiting for something large.</summary>
    public static Mix Tremble(double hz, double seconds, double force, int seed) =>
        Bowed(hz, seconds, force, seed, Math.Min(0.3, seconds * 0.4), 0.4, 0.6);

    /// <summary>
    /// Strings, Spiccato and Tremble differ in the rise, fall and tremble they pass here, and
    /// Spiccato also in its fixed length. Rise and fall are in seconds, and the fall is added after
    /// the note. Tremble is the share of loudness lost at the weakest point of a stroke, 0 for
    /// none.
    /// </summary>
    private static Mix Bowed(double hz, double seconds, double force, int seed, double rise, double fall, double tremble = 0)
    {
        double length = seconds + fall;
        var random = new Random(seed);
        var mix = new Mix(length);
        for (int player = 0; player < 8; player++)
        {
            // Eight numbers are set aside per seed, so no two players share a drift, even across
            // notes: seed 3 uses 24 to 31, seed 4 uses 32 to 39.
            Curve drift = Curves.Wander(2.2, seed * 8 + player);
            double rate = 4.9 + random.NextDouble();
            double start = random.NextDouble();
            // Up to 18 ms behind the beat. The tone is made shorter by the same amount, so that it
            // still ends with the mix.
            double late = random.NextDouble() * 0.018;
            double own = hz * (1 + (random.NextDouble() - 0.5) * 0.004);
            // The vibrato, 0.24 % either way, takes half a second to reach full width, as a hand
            // settles on the string.
            Tone bow = Source.Osc(
                Wave.Saw, length - late,
                    t => own * (1 + 0.0024 * Math.Sin((t * rate + start) * Math.Tau) * Math.Min(1, t / 0.5) + 0.0016 * drift(t)), start);
            // With tremble at 0.6 the gain swings between 0.4 and 1, twelve or so times a second,
            // each player at a rate of their own.
            if (tremble > 0)
                bow.Shape(t => 1 - tremble * (0.5 + 0.5 * Math.Cos((t * (rate + 7) + start) * Math.Tau)));
            mix.Add(bow, late, -21, (player - 3.5) / 3.5 * 0.8);
        }
        // Used twice below, for brightness and for loudness, so that the bows open up as they
        // swell. At 440 Hz and force 0.5 the corner climbs from 1780 towards 5030 Hz.
        Curve swell = Curves.Swell(rise, length, fall);
        return mix.Both(t => t.Low(x => Math.Min(10000, hz * 2 + 900 + 6500 * force * swell(x))).Bell(300, 2).Bell(1100, -3, 0.8)
            .High(hz * 0.7)).Shape(swell)
            .Db(20 * Math.Log10(0.3 + force));
    }

    /// <summary>Six people behind glass. Force opens their mouths, from "oo" to "ah".</summary>
    public static Mix Choir(double hz, double seconds, double force, int seed)
    {
        double length = seconds + 0.6;
        var random = new Random(seed);
        var mix = new Mix(length);
        for (int singer = 0; singer < 6; singer++)
        {
            Curve drift = Curves.Wander(3, seed * 6 + singer);
            double rate = 5 + random.NextDouble() * 0.9, start = random.NextDouble(), own = hz * (1 + (random.NextDouble() - 0.5) * 0.006);
            // Each voice slides into its note from 1 % below, most of the way within a tenth of a
            // second. The vibrato needs 0.9 s to open fully.
            Curve pitch = t => own * (1 + 0.0065 * Math.Sin((t * rate + start) * Math.Tau) * Math.Min(1, t / 0.9) + 0.003 * drift(t)
                - 0.01 * Math.Exp(-t / 0.06));
            mix.Add(Source.Osc(Wave.Voice, length, pitch, start), 0, -14, (singer - 2.5) / 2.5 * 0.85);
        }
        // Breath joins before the mouth does its work, so it is coloured by the same vowel as the
        // voices.
        mix.Add(Source.Pink(length, seed).High(1500), 0, -33, 0.2);
        // Force 0 leaves the mouth a fifth open. For low notes the first resonance then lies at
        // 424 Hz, and at 760 Hz with force 1; above 300 Hz all four move up by 12 %. The clamp
        // holds only the vowel; the level below uses force as it comes.
        double open = 0.2 + 0.8 * Math.Clamp(force, 0, 1), size = hz > 300 ? 1.12 : 1; // small people, small mouths
        return mix.Both(t => t.Mouth((size * (340 + 420 * open), 0, 95), (size * (760 + 440 * open), -5, 110),
            (size * 2650, -20 + 6 * open, 190), (size * 3500, -24 + 6 * open, 260)))
            .Shape(Curves.Swell(Math.Min(0.45, seconds * 0.4), length, 0.6)).Db(5 + 20 * Math.Log10(0.3 + force));
    }

    /// <summary>A wooden whistle: more breath than tone at first.</summary>
    public static Mix Whistle(double hz, double seconds, double force, int seed)
    {
        double length = seconds + 0.14;
        Curve drift = Curves.Wander(4, seed);
        Curve swell = Curves.Swell(Math.Min(0.07, seconds * 0.3), length, 0.16);
        Tone tone = Source.Osc(s_whistle, length, t => hz * (
            1 - 0.018 * Math.Exp(-t / 0.03) + 0.0045 * Math.Sin(t * 5.1 * Math.Tau) * Curves.Smooth((t - 0.25) / 0.5) + 0.0012 * drift(t)))
            .Shape(t => swell(t) * (0.85 + 0.15 * drift(t * 1.5)));
        // Noise around the octave above the note, plus a higher hiss. Two high-passes in a row
        // keep it clear of the tone's fundamental. It starts at 2.3 times the swell and settles to
        // half, while the swell itself is still rising.
        Tone breath = Source.Pink(length, seed).Band(hz * 2.02, 4).Add(Source.Pink(length, seed + 1).Band(4200, 0.9), 0, 0.8)
            .High(hz * 1.2).High(hz * 1.2)
            .Shape(t => swell(t) * (0.5 + 1.8 * Math.Exp(-t / 0.05)));
        return new Mix(length).Add(tone, 0, -10).Add(breath, 0, -15, 0.1).Db(20 * Math.Log10(0.35 + force));
    }

    /// <summary>
    /// Strength of each harmonic, counted from 1 for the note itself. Above the seventh there is
    /// nothing, so a note at 880 Hz reaches no higher than 6160 Hz.
    /// </summary>
    private static readonly Wave s_whistle =
        new(n => n switch { 1 => 1, 2 => 0.4, 3 => 0.3, 4 => 0.13, 5 => 0.1, 6 => 0.05, 7 => 0.04, _ => 0 });

    /// <summary>Three horns on a pier.</summary>
    public static Mix Horns(double hz, double seconds, double force, int seed)
    {
        double length = seconds + 0.2;
        var mix = new Mix(length);
        for (int player = 0; player < 3; player++)
        {
            Curve drift = Curves.Wander(4, seed * 3 + player);
            double own = hz * (1 + (player - 1) * 0.0016);
            // The players come in one after another, rising over 0.06, 0.08 and 0.10 s, but never
            // over more than 30 % of the note, so short notes still speak.
            Curve swell = Curves.Swell(Math.Min(0.06 + 0.02 * player, seconds * 0.3), length, 0.2);
            // The corner follows the swell, so a horn grows brighter as it grows louder. Shape
            // stands before Drive on purpose: the saturation bites most at the height of the
            // swell, and swapping them would make it even throughout.
            mix.Add(Source.Osc(Wave.Saw, length, t => own * (1 - 0.022 * Math.Exp(-t / 0.03) + 0.0025 * drift(t)), player * 0.31)
                .Low(t => hz * (0.8 + (1.5 + 8 * force) * swell(t) * (0.9 + 0.1 * drift(t * 2))), 0.8).Low(1800 + 4200 * force).Shape(swell)
                .Drive(1.3), 0, -13, (player - 1) * 0.45);
        }
        return mix.Both(t => t.Bell(450, 3)).Db(20 * Math.Log10(0.4 + force));
    }

    /// <summary>A tall string bass, plucked.</summary>
    public static Mix LowString(double hz, double seconds, double force, int seed) => new Mix(Math.Min(seconds + 0.25, 3.5))
        .Add(Bodies.Pluck(Math.Min(seconds + 0.25, 3.5), hz, 3.2, 0.12 + 0.25 * force, seed, 0.3).Low(1800), 0, -7)
        .Add(Source.Sine(Math.Min(seconds + 0.25, 3.5), hz).Shape(Curves.Hit(0.012, 3)), 0, -10)
        .Shape(t => t < seconds ? 1 : Math.Exp(-(t - seconds) / 0.06)).Db(20 * Math.Log10(0.3 + force));

    /// <summary>The engine room: two saws through a mouth that snaps shut.</summary>
    public static Mix Engine(double hz, double seconds, double force, int seed)
    {
        double length = seconds + 0.05;
        // Drive comes after the closing filter, so the grit fades as the mouth shuts. The
        // high-pass then thins the driven sound around the note itself, and a clean sine puts a
        // steady bottom back.
        return new Mix(length).Add(Source.Osc(Wave.Saw, length, hz).Add(Source.Osc(Wave.Square, length, hz * 1.004, 0.3), 0, 0.5)
                .Low(t => hz * 1.5 + (700 + 2600 * force) * Math.Exp(-t / 0.1), 1.3).Drive(2.5).High(hz * 1.3)
                .Add(Source.Sine(length, hz), 0, 0.3)
                .Shape(t => Math.Min(1, t / 0.004) * (0.55 + 0.45 * Math.Exp(-t / 0.12)) * (t < seconds ? 1
                    : Math.Exp(-(t - seconds) / 0.014))), 0, -8)
            .Db(20 * Math.Log10(0.4 + force));
    }

    /// <summary>A drum as tall as a deckhand.</summary>
    public static Mix GreatDrum(double hz, double seconds, double force, int seed) => new Mix(1.6)
        .Add(Bodies.Strike(1.4, 82.4, Bodies.Skin, 0.0034 - 0.0022 * force, seed, 1.1, 0.35 * force), 0, -3)
        .Add(Parts.Thump(150, 56, 0.5, 1 + force), 0, -5)
        .Add(Source.Pink(0.09, seed).Band(1100, 0.6).Shape(Curves.Hit(0.001, 0.09)).Gain(3), 0, -10 + 9 * force, 0.15)
        .Db(20 * Math.Log10(0.15 + force));

    /// <summary>
    /// Tuned to its own skin; hz and seconds go unused. The seed shifts the pitch in steps of 1 %,
    /// so repeated strokes don't sound copied, and force brings up the slap of the hand by 8 dB.
    /// </summary>
    public static Mix HandDrum(double hz, double seconds, double force, int seed) => new Mix(0.7)
        .Add(Bodies.Strike(0.6, 146.8 * (1 + 0.01 * (seed % 3)), Bodies.Skin, 0.0022 - 0.0012 * force, seed, 0.6, 0.2), 0, -5, 0.1)
        .Add(Source.Pink(0.05, seed).Band(2000, 0.6).Shape(Curves.Hit(0.0008, 0.05)).Gain(3), 0, -12 + 8 * force, 0.1)
        .Db(20 * Math.Log10(0.15 + force));

    /// <summary>
    /// Mostly noise, with a quiet skin beneath. Force lengthens the rattle from 0.12 to 0.27 as
    /// well as raising the level.
    /// </summary>
    public static Mix Snare(double hz, double seconds, double force, int seed) => new Mix(0.5)
        .Add(Source.White(0.28, seed).High(1300).Low(7500).Shape(Curves.Hit(0.001, 0.12 + 0.15 * force)), 0, -4, 0.08)
        .Add(Bodies.Strike(0.3, 196, Bodies.Skin, 0.0006, seed, 0.4, 0.2), 0, -13).Db(20 * Math.Log10(0.12 + force));

    /// <summary>Sand in a tin, pushed and pulled.</summary>
    public static Mix Shaker(double hz, double seconds, double force, int seed) => new Mix(0.16)
        .Add(Source.White(0.13, seed).Band(7000 + 900 * (seed % 3), 0.9)
            .Shape(t => Math.Pow(Curves.Swell(0.022, 0.09, 0.06)(t), 1.5)), 0, -10, 0.3)
        .Db(20 * Math.Log10(0.1 + force));

    /// <summary>A rivet hammer two decks down.</summary>
    public static Mix Anvil(double hz, double seconds, double force, int seed) => new Mix(0.9)
        .Add(Bodies.Strike(0.8, 880 + 70 * (seed % 3), Bodies.Plate, 0.0002, seed, 0.45), 0, -14, -0.35)
        .Add(Bodies.Strike(0.1, 520, Bodies.Wood, 0.0004, seed), 0, -14, -0.3).Db(20 * Math.Log10(0.12 + force));

    /// <summary>A thin sheet of bronze: hundreds of modes, too many to hear one.</summary>
    public static Mix Cymbal(double hz, double seconds, double force, int seed) => new Mix(3)
        .Add(Bodies.Strike(3, 300, s_bronze, 0.00005, seed), 0, -25, -0.3)
        .Add(Bodies.Strike(3, 317, s_bronze, 0.00005, seed + 1), 0.0008, -25, 0.3)
        .Add(Source.White(0.5, seed).High(5000).Shape(Curves.Hit(0.002, 0.45)), 0, -19).Both(t => t.High(500))
        .Db(20 * Math.Log10(0.1 + force));

    /// <summary>The same sheet, rolled with soft sticks until the next part begins.</summary>
    public static Mix Roll(double hz, double seconds, double force, int seed)
    {
        var mix = new Mix(seconds + 0.6);
        // Each side has its own noise and its own echo time, about 1.2 and 1.4 ms, so the roll is
        // wide and the two sides ring differently.
        for (int side = -1; side <= 1; side += 2)
            mix.Add(Source.White(seconds + 0.6, seed + side).High(2600).Comb(_ => 0.00131 + side * 0.0001, 0.6).Comb(_ => 0.00087, 0.5)
                .Bell(6200, 5), 0, -14, side * 0.7);
        // Growth is held back until late: halfway through, the roll is still about 16 dB below its
        // top. With seconds at 0 the first branch is never taken, so nothing is divided by zero.
        return mix.Shape(t => t < seconds ? Math.Pow(t / seconds, 2.6) : Math.Exp(-(t - seconds) / 0.08)).Db(20 * Math.Log10(0.1 + force));
    }

    /// <summary>
    /// Made once, from seeds of its own and not the note's, so every stroke hits the same sheet.
    /// The ratios climb by about 0.19 each with 3 % of scatter; the highest stays near 13 kHz for
    /// the strikes in Cymbal, within what the sample rate can hold. Modes around the 80th are
    /// strongest.
    /// </summary>
    private static readonly Mode[] s_bronze = Enumerable.Range(0, 210).Select(i =>
    {
        var random = new Random(900 + i);
        double ratio = (1 + i * 0.19) * (0.97 + 0.06 * random.NextDouble());
        return new Mode(ratio, -Math.Abs(i - 80) / 5.0 - 6 * random.NextDouble(), (0.4 + 2.2 * random.NextDouble()) / (1 + i * 0.005));
    }).ToArray();

    /// <summary>The harbour clock.</summary>
    public static Mix Clock(double hz, double seconds, double force, int seed) => new Mix(0.15)
        .Add(Bodies.Strike(0.12, seed % 2 == 0 ? 980 : 820, Bodies.Wood, 0.0003, seed), 0, -10, 0.25).Db(20 * Math.Log10(0.1 + force));

    /// <summary>
    /// Adds a dying sine to what the tone already holds, by turning a point (x, y) a fixed angle
    /// per sample. That costs a few multiplications instead of a sine each time, which counts with
    /// up to 26 partials, two strings and two decays per key.
    /// </summary>
    private static void Pointer(Tone tone, double hz, double gain, double decay, double phase)
    {
        (double sin, double cos) = Math.SinCos(Math.Tau * hz / Tone.RATE);
        // Shrinking is built into the turn: after decay seconds the factor is exp(-6.9), about a
        // thousandth, or 60 dB down.
        double shrink = Math.Exp(-6.9 / decay / Tone.RATE);
        sin *= shrink;
        cos *= shrink;
        (double x, double y) = Math.SinCos(phase * Math.Tau);
        x *= gain;
        y *= gain;
        // Stops at 1.2 times the decay, when some 72 dB are gone, or at the end of the tone if
        // that comes first.
        int n = Math.Min(tone.Data.Length, Tone.Count(decay * 1.2));
        for (int i = 0; i < n; i++)
        { tone.Data[i] += (float)x; (x, y) = (x * cos + y * sin, y * cos - x * sin); }
    }
}
