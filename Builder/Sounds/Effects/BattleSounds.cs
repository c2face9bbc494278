/*
 * Builds the clips for guns, missiles, hits, shields, explosions and signals by layering short
 * synthesised tones. A method makes a Mix of a given length in seconds, adds tones with a start
 * time, a level in decibels and a place between left and right, and mostly ends with In, which
 * puts the whole into a Space. Curves count their seconds from the start of their own tone, not of
 * the mix. Scatter comes from fixed seeds that take shifts, so takes differ but can be repeated.
 * Horn gives a Tone instead, which Alarm and WaveNext layer.
 */
using static Builder.Sounds.Parts;

namespace Builder.Sounds;

/// <summary>
/// Harm falls, help rises, hindrance wavers: the direction of the pitch tells what happened before anyone looks.
/// </summary>
public static partial class BattleSounds
{
    /// <summary>Dry, quick, in the middle of the band: six rounds, none like the other.</summary>
    public static Mix MachineGun(int take = 0)
    {
        var mix = new Mix(0.9);
        // The seed fixes the whole sequence, and the rounds draw from it in turn, so an extra draw
        // anywhere in the loop alters everything after it.
        var random = new Random(100 + take);
        for (int i = 0; i < 6; i++)
        {
            // Rounds start 64 ms apart with up to 6 ms of jitter. The first draws its level
            // between 0 and -1.5 dB and the rest 1 dB lower, so the burst opens with an accent.
            double at = i * 0.064 + random.NextDouble() * 0.006;
            double hit = -1.5 * random.NextDouble() - (i == 0 ? 0 : 1);
            int seed = 100 + take * 20 + i;
            mix.Add(Crack(seed, 1700, 0.02), at, hit - 1, 0.1)
               .Add(Source.White(0.07, seed).Band(Curves.Slide(1900, 750, 0.012), 1.1).Shape(Curves.Hit(0.0006, 0.065))
                   .Drive(4), at, hit + 1)
               .Add(Thump(250 + 20 * random.NextDouble(), 115, 0.07), at, hit - 6)
               .Add(Bodies.Strike(0.09, 1180 * (0.97 + 0.06 * random.NextDouble()), Bodies.Brass, 0.0002, seed, 0.3),
                   at + 0.011, hit - 15, -0.15);
        }
        return mix.In(Space.Hangar, -21);
    }

    /// <summary>A door slammed by a giant; then the gun slides back.</summary>
    public static Mix Cannon(int take = 0) => new Mix(1.5)
        .Add(Crack(130 + take, 1400, 0.03), 0, -5)
        .Add(Thump(260, 84, 0.3, 3), 0, -3)
        .Add(Blast(0.4, 4200, 420, 131 + take, 4), 0, 0)
        .Add(Bodies.Strike(0.4, 285, Bodies.Plate, 0.0004, 132 + take, 0.4), 0.13, -13, -0.2)
        .Add(Bodies.Strike(0.2, 520, Bodies.Brass, 0.0002, 133 + take, 0.5), 0.2, -14, 0.2)
        .In(Space.Hangar, -15);

    /// <summary>Tuned light: a fast fall onto two clear notes a fifth apart.</summary>
    public static Mix Laser(int take = 0)
    {
        double root = take % 2 == 0 ? A : G;
        Curve shake = Curves.Wander(40, 140 + take);
        // Starts at six times the pitch and closes in on it fast: after 22 ms the factor is 1 + 5
        // / e, about 2.8. Beam and body share the curve, so they land together.
        Curve fall = t => 1 + 5 * Math.Exp(-t / 0.022);
        Tone beam = Source.Fm(0.6, t => root * fall(t) * (1 + 0.004 * shake(t)), 2.003, t => 3.2 * Math.Exp(-t / 0.13) + 0.5)
            .Shape(Curves.Hit(0.0015, 0.62));
        Tone body = Source.Osc(Wave.Saw, 0.6, t => root * 1.4983 * fall(t)).Add(Source.Osc(Wave.Saw, 0.6, t => root * 1.006 * fall(t), 0.4))
            .Band(Curves.Slide(5200, 1300, 0.09), 2.2).Shape(Curves.Hit(0.002, 0.5));
        Tone sizzle = Source.White(0.35, 141 + take).Times(Source.Sine(0.35, Curves.Slide(3800, 1500, 0.08))).High(2600)
            .Shape(Curves.Hit(0.001, 0.3));
        return new Mix(1.0)
            .Add(beam.Drive(1.3), 0, -4).Add(body.Copy(), 0, -3, -0.45).Add(body, 0.0006, -3, 0.45)
            .Add(sizzle, 0, -11, 0.2).Add(Thump(300, 120, 0.1), 0, -8)
            .In(Space.Glasshouse, -18);
    }

    /// <summary>Draws breath, holds it for one beat of nothing, and lets go: the gap makes it big.</summary>
    public static Mix DeathRay()
    {
        // FIRE is when the beam starts; HOLD is how long it keeps its strength from there. The
        // gathering tones last FIRE - 0.1, that is 0.4 s, which leaves 0.1 s of silence before the
        // shot.
        const double FIRE = 0.5, HOLD = 0.8;
        var mix = new Mix(3.4);
        // Phase of the throbbing, in turns. Its rate climbs from 7 to about 34 a second, so it is
        // summed step by step; the curve therefore counts on being called once per sample and in
        // order.
        double pulse = 0.0;
        Tone gather = Source.Fm(FIRE - 0.1, t => E / 4 * Math.Pow(2, 2.4 * t * t / FIRE / FIRE), 1.4983, t => 0.5 + 2.5 * t)
            .Shape(t => { pulse += (7 + 34 * t / FIRE) / Tone.RATE; return Math.Pow(t / FIRE,
                1.6) * (0.6 + 0.4 * Math.Cos(pulse * Math.Tau)); }).Fade(0.02, 0.03);
        mix.Add(gather, 0, -6);
        for (int side = -1; side <= 1; side += 2)
            mix.Add(Swish(FIRE - 0.1, t => 260 * Math.Pow(14, t / FIRE), t => Math.Pow(t / FIRE, 2.5), 150 + side, 2).Fade(0, 0.02),
                0, -8, side * 0.8)
               .Add(Source.Osc(Wave.Saw, FIRE - 0.1, t => B / 2 * Math.Pow(2, t / FIRE) * (1 + side * 0.004))
               .Low(t => 200 + 5600 * Math.Pow(t / FIRE, 2)).Shape(t => Math.Pow(t / FIRE, 3)).Fade(0, 0.02), 0, -13, side * 0.5);

        // Loudness eases from 1 to 0.82 during HOLD and is gone 0.7 s later. Over those same 0.7 s
        // sag lowers the pitch to 0.35 of itself, so the beam sinks as it dies.
        Curve power = Curves.Line((0, 1), (HOLD, 0.82), (HOLD + 0.7, 0));
        Curve sag = t => t < HOLD ? 1 : Math.Pow(0.35, (t - HOLD) / 0.7);
        Curve throat = Curves.Wander(7, 152);
        Curve tremble = Curves.Wander(23, 153);
        for (int side = -1; side <= 1; side += 2)
        {
            Tone roar = Source.Osc(Wave.Saw, HOLD + 0.7, t => E / 8 * sag(t) * (1 + side * 0.006 + 0.01 * tremble(t)))
                .Add(Source.Osc(Wave.Saw, HOLD + 0.7, t => E / 4 * sag(t) * (1 - side * 0.009), 0.3), 0, 0.7)
                .Add(Source.Pink(HOLD + 0.7, 154 + side), 0, 0.9).Drive(3);
            // Two moving bands give the roar a kind of voice. The second reads throat 9 s further
            // on, so they don't move in step. They filter copies, since roar itself is still
            // needed for the low layer.
            Tone growl = roar.Copy().Band(t => (620 + 260 * throat(t)) * sag(t), 3)
                .Add(roar.Copy().Band(t => (1750 + 500 * throat(t + 9)) * sag(t), 4), 0, 0.6);
            mix.Add(roar.Low(t => 420 * sag(t) + 60).High(55).Gain(0.6).Add(growl, 0, 1.8).Shape(power).Fade(0.004, 0.05),
                FIRE, -4, side * 0.6);
            mix.Add(Source.Fm(HOLD + 0.6, t => B * 2 * sag(t) * (1 + 0.002 * side), 1.0072, t => 2.2 + tremble(t)).High(900).Shape(power)
                .Fade(0.01, 0.05), FIRE, -17, side * 0.4);
        }
        return mix.Widen(1.2).Add(Crack(156, 900, 0.05), FIRE, -1).Add(Thump(190, 45, 0.8, 3), FIRE, -2)
            .Add(Embers(1.6, 90, 157), FIRE + HOLD, -12)
            .In(Space.Void, -14);
    }

    /// <summary>A match, a breath that swells, and gone: the roar gets duller and lower as it leaves.</summary>
    public static Mix MissileLaunch(int take = 0)
    {
        const double FULL = 0.2;
        Curve cough = Curves.Wander(46, 160 + take);
        // Both branches meet at FULL: 700 + 7500 * 0.2 and 1950 + 250 are both 2200 Hz. A change
        // to one side needs the other adapted, or the filter jumps.
        Curve away = t => t < FULL ? 700 + 7500 * t : 1950 * Math.Exp(-(t - FULL) / 0.26) + 250;
        Curve swell = t => t < FULL ? 0.1 + 0.9 * Curves.Smooth(t / FULL) : Math.Exp(-2.8 * (t - FULL));
        Tone Roar(int seed) => Source.Pink(1.3, seed).Drive(3).Band(away, 1.3).Low(t => 2.5 * away(t))
            .Shape(t => swell(t) * (0.75 + 0.3 * cough(t))).Fade(0.01, 0.25);
        return new Mix(1.6)
            .Add(Crack(161 + take, 1200, 0.02), 0, -15).Add(Thump(260, 130, 0.12, 2.5), 0, -14)
            .Add(Roar(162 + take), 0.015, 4, -0.3).Add(Roar(166 + take), 0.015, 4, 0.3)
            .Add(Source.Osc(Wave.Saw, 1.1, Curves.Slide(520, 170, 0.4)).Band(away, 1.2).Shape(swell).Fade(0.01, 0.3), 0.02, -19)
            .In(Space.Hangar, -18);
    }

    /// <summary>Seamless. Pitch it by speed.</summary>
    public static Mix MissileFly()
    {
        // The loop closes only if each motion fits LAP a whole number of times. The flutter is
        // given LAP, the vibrato makes 6 turns, and 218 Hz makes 327 cycles in 1.5 s; with another
        // LAP, check that product again.
        const double LAP = 1.5;
        var mix = new Mix(LAP, true);
        for (int side = -1; side <= 1; side += 2)
        {
            Curve flutter = Curves.Wander(30, 170 + side, LAP);
            mix.Add(Source.Pink(LAP, 171 + side, true).Band(1250, 0.8).Shape(t => 0.8 + 0.35 * flutter(t)).Drive(2), 0, -2, side * 0.5);
        }
        return mix.Add(Source.Osc(Wave.Saw, LAP, t => 218 + 4 * Math.Sin(Math.Tau * t * 6 / LAP), 0, true).Band(700, 2), 0, -15)
            .Add(Source.Brown(LAP, 173, true).Low(180), 0, -4);
    }

    /// <summary>Unlike a cannon's one slam it cracks twice, burns on and rains scraps.</summary>
    public static Mix MissileHit(int take = 0) => new Mix(1.8)
        .Add(Crack(180 + take, 1500, 0.05), 0, 0).Add(Thump(240, 60, 0.34, 2.5), 0, -5)
        .Add(Blast(0.95, 8500, 520, 181 + take, 4), 0, -2, -0.3)
        .Add(Crack(184 + take, 1000, 0.04), 0.07, -4, 0.3).Add(Blast(0.8, 5000, 420, 185 + take, 3), 0.07, -4, 0.3)
        .Add(Bodies.Strike(0.7, 390 + 40 * take, Bodies.Plate, 0.0002, 182 + take, 0.6), 0.004, -15, 0.2)
        .Add(Embers(1.1, 170, 183 + take), 0.1, -5)
        .In(Space.Hangar, -16);

    /// <summary>No tone at all: torn air. Strikes again and again, each time weaker.</summary>
    public static Mix Lightning(int take = 0)
    {
        var random = new Random(190 + take);
        // The later strikes follow 12 to 62 ms apart. The time is moved on before the loudness is
        // worked out, so a strike at 0.2 s gets 0.35 to 0.85 times about 0.5. The last one may
        // fall a little after 0.42 s, since the test precedes the step.
        var strikes = new List<(double At, double Loud)> { (0, 1) };
        for (double at = 0.0; at < 0.42;)
            strikes.Add((at += 0.012 + 0.05 * random.NextDouble(), (0.35 + 0.5 * random.NextDouble()) * Math.Exp(-3.5 * at)));
        // A ramp of 0.3 ms softens the very start. After it, every strike that has begun adds its
        // own decay of 11 ms, so strikes close together pile up.
        Curve torn = t => { double sum = 0.0; if (t < 0.0003) return t / 0.0003; foreach ((double at, double loud) in strikes) if (
            t >= at) sum += loud * Math.Exp(-(t - at) / 0.011); return sum; };
        // Phase of a buzz at 118 Hz, which the sixth power below narrows to spikes. It advances
        // with each call of the curve and is shared by both sides, so it isn't reset between them.
        double arc = 0.0;
        Tone Side(int seed) => Source.White(0.7, seed).Shape(torn).High(900).Drive(5)
            .Add(Source.White(0.7, seed + 50)
                .Shape(t => { arc += 118 / (double)Tone.RATE; return torn(t) * Math.Pow(0.5 + 0.5 * Math.Cos(arc * Math.Tau), 6); })
            .Band(2900, 1.5).Drive(4), 0, 0.8);
        return new Mix(1.5)
            .Add(Side(191 + take), 0, -5, -0.5).Add(Side(195 + take), 0, -5, 0.5)
            .Add(Blast(0.5, 900, 120, 192 + take, 3), 0.004, -5).Add(Thump(120, 55, 0.25, 2), 0.002, -6)
            .Add(Source.Dust(0.8, t => 900 * Math.Exp(-5 * t), 193 + take).High(3500).Gain(2), 0.05, -9, 0.3)
            .In(Space.Void, -17);
    }

    /// <summary>A shot that gets through: sheet metal, short and falling.</summary>
    public static Mix HullHit(int take = 0) => new Mix(0.7)
        .Add(Crack(196 + take, 1500, 0.02), 0, -4).Add(Thump(230, 105, 0.1, 2), 0, -5)
        .Add(Bodies.Strike(0.5, 310 + 60 * take, Bodies.Plate, 0.00015, 197 + take, 0.2, 0.08), 0, -6, 0.15)
        .Add(Bodies.Strike(0.5, 790 + 90 * take, Bodies.Plate, 0.0001, 199 + take, 0.28, 0.08), 0, -5, -0.15)
        .Add(Embers(0.35, 90, 198 + take, 3000), 0.02, -10)
        .In(Space.Hangar, -20);

    /// <summary>
    /// Four notes rise by an octave, each entering 35 ms after the one before, 1 dB softer and
    /// further right: their places run from -0.75 to 0.75.
    /// </summary>
    public static Mix ShieldUp()
    {
        var mix = new Mix(1.8);
        foreach ((double hz, int i) in new[] { G / 2, D, G, B }.Select((hz, i) => (hz, i)))
        {
            double late = 0.035 * i;
            // Begins at hz * 0.5 * 2, which is hz, and settles at twice that, so the array holds
            // the starting pitches and not the ones that remain.
            Curve rise = t => hz * (1 - 0.5 * Math.Exp(-t / 0.07)) * 2;
            mix.Add(Source.Fm(1.3, rise, 2.0, t => 1.4 * Math.Exp(-t / 0.25) + 0.15)
                .Shape(t => Curves.Smooth(t / 0.09) * Math.Exp(-3.6 * t) * (
                    1 - 0.35 * Math.Exp(-t) * (0.5 + 0.5 * Math.Cos(t * (15 + i) * Math.Tau))))
                .Fade(0, 0.2), late, -9 - i, (i - 1.5) * 0.5);
        }
        return mix
            .Add(Swish(0.5, Curves.Slide(300, 3200, 0.18), Curves.Swell(0.14, 0.5, 0.34), 200), 0, -6, -0.4)
            .Add(Swish(0.5, Curves.Slide(340, 3600, 0.18), Curves.Swell(0.16, 0.5, 0.32), 201), 0, -6, 0.4)
            .Add(Source.Sine(0.6, Curves.Slide(55, 110, 0.15)).Shape(Curves.Swell(0.08, 0.6, 0.5)), 0, -4)
            .In(Space.Glasshouse, -14);
    }

    /// <summary>A soft glove on a glass honeycomb: dull knock, then a ring that bends upwards while the cells crackle out.</summary>
    public static Mix ShieldHit(int take = 0)
    {
        // Takes run through three notes and then start over, so take 3 has the pitch of take 0
        // again. A negative take would fall outside the array.
        double hz = new[] { G * 2, A * 2, B * 2 }[take % 3];
        var mix = new Mix(1.1);
        // Starts at 0.58 of the pitch and reaches 0.85 after 75 ms. The partials and the comb of
        // the cells below both follow it, which ties ring and crackle together.
        Curve bend = t => 1 - 0.42 * Math.Exp(-t / 0.075);
        mix.Add(Source.Pink(0.1, 210 + take).Low(700).Shape(Curves.Hit(0.002, 0.1)).Gain(2), 0, -8).Add(Thump(190, 130, 0.08, 1.2), 0, -14);
        // From 2.76 on the ratios leave the harmonic series, which sounds like glass rather than a
        // string. Higher partials are softer and shorter: Hit gets 0.96 s for ratio 1 and 0.63 s
        // for 4.9.
        foreach ((double ratio, double db, double pan) in new[] { (1.0, -7.0, 0.0), (1.5, -9, -0.5), (2.0, -12, 0.5), (2.76, -15, -0.7),
            (3.63, -19, 0.7),
            (4.9, -23, 0.2) })
            mix.Add(Source.Sine(0.9, t => hz * ratio * bend(t)).Add(Source.Sine(0.9, t => hz * ratio * 1.011 * bend(t), 0.1), 0, 0.45)
                .Shape(Curves.Hit(0.004, 1.1 / (1 + 0.15 * ratio))).Fade(0, 0.1), 0, db, pan);
        Tone cells = Source.Dust(0.3, t => 700 * Math.Exp(-t / 0.08), 211 + take).Comb(t => 1 / (hz * 2 * bend(t)), 0.86, 0.8)
            .High(900).Gain(2.4);
        return mix.Add(cells, 0.004, -6, 0.3).In(Space.Glasshouse, -16);
    }

    /// <summary>The ring that used to rise falls, and takes a window with it.</summary>
    public static Mix ShieldBreak()
    {
        var mix = new Mix(2.2);
        var random = new Random(220);
        mix.Add(Crack(221, 2500, 0.04), 0, -2).Add(Thump(260, 58, 0.45, 2), 0, -2)
           .Add(Source.Fm(0.9, Curves.Slide(B * 4, B / 2, 0.2), 1.41, t => 2 * Math.Exp(-t / 0.2)).Shape(Curves.Hit(0.002, 0.8)), 0, -8);
        for (int i = 0; i < 70; i++)
        {
            // Shards crowd at the start and thin out: a draw of 0.5 gives 0.18 s. The factor 0.985
            // keeps the logarithm away from zero and the delay below 1.1 s.
            double at = -0.26 * Math.Log(1 - 0.985 * random.NextDouble());
            double hz = 1300 * Math.Pow(5.2, random.NextDouble());
            mix.Add(Bodies.Strike(0.35, hz, Bodies.Glass, 0.00008, 222 + i, 0.12 + 0.25 * random.NextDouble()), at,
                -9 - 14 * at - 8 * random.NextDouble(), random.NextDouble() * 1.8 - 0.9);
        }
        return mix.Add(Source.White(0.5, 223).High(3800).Shape(Curves.Hit(0.002, 0.45)), 0, -12).In(Space.Glasshouse, -15);
    }

    /// <summary>0 a drone, 1 a ship, 2 a flagship. Bigger is not louder, but lower, later and longer.</summary>
    public static Mix Explosion(int size, int take = 0)
    {
        // The size is the index into both arrays, so anything but 0 to 2 throws. The second array
        // holds the pitch that the thump falls to.
        double length = new[] { 0.6, 1.3, 2.6 }[size], floor = new[] { 78, 52, 38 }[size];
        // The layers use seed to seed + 6, so a step of 7 keeps them apart between takes; one more
        // layer with its own seed would need a wider step.
        int seed = 240 + size * 40 + take * 7;
        var mix = new Mix(length * 1.6 + 0.8);
        mix.Add(Crack(seed, 1100 - 250 * size, 0.04 + 0.02 * size), 0, 0)
           .Add(Thump(floor * 4.2, floor, 0.3 + 0.25 * size, 3), 0, -4)
           .Add(Blast(length, 9000, 620 - 120 * size, seed + 1, 5), 0, -1, -0.5)
           .Add(Blast(length, 8000, 620 - 120 * size, seed + 2, 5), 0.002, -1, 0.5);
        // The second blast comes 90 ms after the first for a ship and 180 ms for a flagship. A
        // drone has none, and with size 0 its thump would have no length.
        if (size > 0) // the tanks go after the hull has gone
            mix.Add(Crack(seed + 3, 700, 0.06), 0.09 * size, -2, 0.3).Add(Thump(floor * 3, floor * 0.85, 0.45 * size, 3), 0.09 * size, -4)
               .Add(Blast(length * 0.9, 5200, 420, seed + 4, 4), 0.09 * size, -1, 0.2)
               .Add(Source.Brown(length * 1.3, seed + 5).Low(170).Shape(Curves.Swell(0.12, length * 1.3, length)).Drive(2), 0.05, -11);
        var random = new Random(seed);
        // That makes 4, 11 or 18 scraps by size. Multiplying two draws favours low pitches: the
        // mean is 435 Hz in a range from 210 to 1110.
        for (int i = 0; i < 4 + 7 * size; i++) // scraps of hull
            mix.Add(Bodies.Strike(0.8, 210 + 900 * random.NextDouble() * random.NextDouble(), Bodies.Plate, 0.0003, seed + 10 + i,
                0.25 + 0.3 * random.NextDouble()),
                0.06 + length * 0.55 * random.NextDouble(), -13 - 8 * random.NextDouble(), random.NextDouble() * 1.8 - 0.9);
        return mix.Add(Embers(length * 1.3, 110 + 60 * size, seed + 6, 2300), 0.12, -5)
            .In(size == 0 ? Space.Hangar : Space.Void, -16 + 2 * size);
    }

    /// <summary>
    /// Five lamps climb the chord of G, B and D within 0.38 s, over a glow that holds the same
    /// notes.
    /// </summary>
    public static Mix Heal() => new Mix(2.0)
        .Add(Lamp(G, 0.7, 300, 0.0009), 0, -6, -0.3).Add(Lamp(B, 0.7, 301, 0.0009), 0.09, -6, 0.1)
        .Add(Lamp(D * 2, 0.9, 302, 0.0009), 0.18, -5, 0.35)
        .Add(Lamp(G * 2, 0.8, 303, 0.0009), 0.27, -6, 0)
        .Add(Lamp(B * 2, 0.9, 306, 0.0009), 0.38, -8, -0.2)
        .Add(Glow(1.3, 0.3, 304, 1900, G, D * 2, G * 2), 0.1, -9)
        .Add(Swish(0.9, Curves.Slide(700, 2600, 0.3), Curves.Swell(0.3, 0.9, 0.55), 305, 3), 0, -13)
        .In(Space.Glasshouse, -12);

    /// <summary>A bell under water that can't decide on its pitch.</summary>
    public static Mix Stun()
    {
        // Wavers 7.5 times a second by up to 5.5 %, a depth it reaches after a third of a second,
        // while the pitch sinks by 12 % of its start each second.
        Curve sway = t => 1 + 0.055 * Math.Sin(t * 7.5 * Math.Tau) * Math.Min(1, t * 3) - 0.12 * t;
        Mix mix = new Mix(1.6).Add(Thump(190, 85, 0.25), 0, -5).Add(Crack(310, 2000, 0.02), 0, -9);
        // The place of a partial also shifts its wavering, by 12 ms at most, so they don't bend in
        // lockstep.
        foreach ((double ratio, double db, double pan) in new[] { (1.0, -5.0, 0.0), (1.506, -6, -0.6), (2.41, -7, 0.6), (3.1, -9, 0.2),
            (4.4, -12, -0.3) })
            mix.Add(Source.Fm(1.1, t => E * ratio * sway(t + pan * 0.02), 0.253, t => 0.9 * Math.Exp(-t / 0.3))
                .Shape(Curves.Hit(0.004, 1.3 / (1 + 0.15 * ratio)))
                .Low(t => 900 + 2600 * Math.Exp(-t / 0.2)), 0, db, pan);
        Tone bubbles = Source.Pink(1, 311).Band(t => 900 * sway(t) * sway(t), 6)
            .Shape(t => Math.Exp(-3 * t) * (0.5 + 0.5 * Math.Sin(t * 7.5 * Math.Tau)));
        return mix.Add(bubbles, 0, 3, -0.2).In(Space.Hangar, -14);
    }

    public static Mix ChargeReady() => new Mix(1.2)
        .Add(Swish(0.16, Curves.Slide(600, 4200, 0.06), Curves.Swell(0.1, 0.16, 0.05), 320, 1), 0, -9)
        .Add(Lamp(D * 2, 0.5, 321), 0.1, -4, -0.2).Add(Lamp(A * 2, 0.6, 322), 0.13, -4, 0.2)
        .Add(Glow(0.5, 0.06, 323, 1500, D, A), 0.1, -9).Add(Embers(0.5, 60, 324, 4200), 0.1, -15)
        .In(Space.Glasshouse, -17);

    public static Mix Boost()
    {
        // The band climbs from 220 to 2640 Hz within 0.35 s and then falls back towards 180.
        // Loudness peaks at 0.3 s, which is where the thump is placed, so the two must be moved
        // together.
        Curve path = t => t < 0.35 ? 220 * Math.Pow(12, t / 0.35) : 2640 * Math.Exp(-(t - 0.35) / 0.38) + 180;
        Curve loud = t => t < 0.3 ? Math.Pow(t / 0.3, 1.5) : Math.Exp(-2.6 * (t - 0.3));
        var mix = new Mix(2.2);
        for (int side = -1; side <= 1; side += 2)
            mix.Add(Source.Pink(1.7, 330 + side).Band(path, 0.8).Shape(loud).Drive(3).Fade(0, 0.3), 0, 0, side * 0.6)
               .Add(Source.Osc(Wave.Saw, 1.7,
                   t => (t < 0.35 ? 70 * Math.Pow(2, t / 0.35) : 70 + 70 * Math.Exp(-(t - 0.35) / 0.5)) * (1 + side * 0.006))
               .Low(t => path(t) * 0.7).Shape(loud).Fade(0, 0.3), 0, -9, side * 0.4);
        return mix.Add(Thump(130, 46, 0.6, 2), 0.3, -2).In(Space.Hangar, -16);
    }

    /// <summary>A ship's horn and bell, not a siren: low enough to stay friends with.</summary>
    public static Mix Alarm()
    {
        var mix = new Mix(2.4);
        // The same two notes twice. A horn sounds for 0.48 s with its tail, so it overlaps the
        // next one 0.42 s later, while 50 ms stay free between the pairs.
        foreach ((double at, double root) in new[] { (0.0, B / 2), (0.42, E / 2), (0.95, B / 2), (1.37, E / 2) })
            mix.Add(Horn(root, 0.36, 340), at, 0, -0.2).Add(Horn(root * 1.4983, 0.36, 341), at, -5, 0.2)
               .Add(Bodies.Strike(1.2, root * 4, Bodies.Bell, 0.0002, 342, 0.4), at, -13, 0.3);
        return mix.In(Space.Hangar, -13);
    }

    /// <summary>The next wave: everybody takes a breath, and the drum says go.</summary>
    public static Mix WaveNext()
    {
        var mix = new Mix(1.6);
        // Strokes 160 ms apart grow from -7 to 0 dB. The horns enter on the second and third, so
        // their times must move with these.
        foreach ((double at, double db) in new[] { (0.0, -7.0), (0.16, -5.0), (0.32, 0.0) })
            mix.Add(Thump(150, 62, 0.4, 2), at, db).Add(Bodies.Strike(0.3, 190, Bodies.Wood, 0.001, 343, 1.4), at, db - 4, 0.2);
        return mix.Add(Horn(D / 2, 0.14, 344), 0.16, -9, -0.3).Add(Horn(A / 2, 0.5, 345), 0.32, -6, -0.3)
            .Add(Horn(D, 0.5, 346), 0.32, -9, 0.3).In(Space.Hangar, -13);
    }

    /// <summary>Everything sinks, and the last thing heard hangs in the air in crumbs.</summary>
    public static Mix SlowIn()
    {
        var mix = new Mix(1.6);
        // The sides start 1 % above and below D but both end on D / 4, two octaves down, so their
        // beating dies away as the sound sinks.
        for (int side = -1; side <= 1; side += 2)
            mix.Add(Source.Osc(Wave.Saw, 0.9, t => Curves.Slide(D * (1 + 0.01 * side), D / 4, 0.22)(t))
                    .Low(Curves.Slide(4200, 130, 0.2)).Shape(Curves.Swell(0.02, 0.9, 0.7)), 0, -5, side * 0.6)
               .Add(Swish(0.8, Curves.Slide(2600, 140, 0.2), Curves.Swell(0.05, 0.8, 0.6), 350 + side), 0, -4, side * 0.7);
        Mix frozen = Bodies.Cloud(Lamp(D * 2, 0.6, 352).Add(Lamp(A * 2, 0.6, 353)), 1.4, 0.09, 60, 0.4, 354)
            .Shape(Curves.Swell(0.15, 1.4, 1.1));
        return mix.Add(Thump(120, 60, 0.7), 0.08, -5).Add(frozen, 0.1, -17).In(Space.Void, -15);
    }

    /// <summary>Time is back a moment after the finger has let go, and so must the swell be.</summary>
    public static Mix SlowOut()
    {
        // Everything aims at this moment: the pitch is back at D, two octaves up, and thump and
        // crack strike. The tones run 50 ms longer, where t / BACK goes on to 1.5 and the curves
        // overshoot, so the closing fade has to cover that stretch.
        const double BACK = 0.1;
        var mix = new Mix(0.9);
        for (int side = -1; side <= 1; side += 2)
            mix.Add(Source.Osc(Wave.Saw, BACK + 0.05, t => D / 4 * Math.Pow(4, Math.Pow(t / BACK, 2)) * (1 + 0.01 * side))
                .Low(t => 150 + 4800 * Math.Pow(t / BACK, 2))
                .Shape(t => Math.Pow(t / BACK, 1.5)).Fade(0.01, 0.05), 0, -6, side * 0.6)
               .Add(Swish(BACK + 0.05, t => 180 * Math.Pow(16, t / BACK), t => Math.Pow(t / BACK, 2), 360 + side).Fade(0, 0.05),
                   0, -4, side * 0.7);
        return mix.Add(Thump(170, 80, 0.2), BACK, -6).Add(Crack(362, 2500, 0.02), BACK, -12).In(Space.Hangar, -17);
    }

    /// <summary>Brass gets brighter as it gets louder; without that it is an organ.</summary>
    public static Tone Horn(double hz, double seconds, int seed)
    {
        Curve drift = Curves.Wander(5, seed);
        // The tail of 0.12 s comes on top of seconds, so a horn sounds longer than asked for;
        // whoever places notes in a row must count it in.
        Curve breath = Curves.Swell(0.05, seconds + 0.12, 0.14);
        // The pitch starts 3 % flat and slides up within a few hundredths of a second. The low
        // pass follows breath: in silence it sits at hz, and at full breath without drift at 6.1
        // times hz, with a second one fixed at 3200.
        return Source.Osc(Wave.Saw, seconds + 0.12, t => hz * (1 - 0.03 * Math.Exp(-t / 0.025) + 0.003 * drift(t)), seed * 0.13)
            .Add(Source.Osc(Wave.Saw, seconds + 0.12, t => hz * 1.004 * (1 - 0.025 * Math.Exp(-t / 0.03)), seed * 0.31))
            .Low(t => hz * (1 + 6 * breath(t) * (0.85 + 0.15 * drift(t * 2))), 0.9).Low(3200).Shape(breath).Drive(1.4);
    }
}
