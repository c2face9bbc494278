using static Builder.Sounds.Parts;

namespace Builder.Sounds;

/// <summary>
/// The largest hulls: those that many players fight, and the player's own capital ship. They have time, and a voice of their own.
/// </summary>
public static class BossSounds
{
    /// <summary>Something huge turns to look: a bell that hangs under water, and a breath through a hull full of holes.</summary>
    public static Mix Call()
    {
        var mix = new Mix(4.2);
        Curve sway = Curves.Wander(3, 700);
        foreach ((double at, double root, double db) in new[] { (0.0, E / 4, 0.0), (1.25, D / 4, -2.0) })
        {
            mix.Add(Bodies.Strike(3, root * 2, Bodies.Bell, 0.003, 701, 1.1, 0.04).Low(1500), at, db - 3, -0.15)
                .Add(BattleSounds.Horn(root, 1.1, 702), at + 0.05, db - 2, -0.3)
                .Add(BattleSounds.Horn(root * 1.4983, 1.1, 703), at + 0.05, db - 7, 0.3)
                .Add(Thump(95, 40, 0.7), at, db - 6);
        }

        for (int side = -1; side <= 1; side += 2)
            mix.Add(Swish(3.4, t => 330 + 140 * sway(t + side), Curves.Swell(1.2, 3.4, 1.8), 705 + side, 3), 0.2, -7, side * 0.7);
        return mix.In(Space.Void, -9);
    }

    /// <summary>The breath of a smaller ship two octaves down, and a hull so large that it creaks with it.</summary>
    public static Mix Charge()
    {
        Curve creak = Curves.Wander(12, 750);
        Curve pull = Curves.Swell(0.85, 1, 0.15);
        Tone hull = Source.Osc(Wave.Saw, 1, t => 62 * (1 + 0.5 * t) * (1 + 0.04 * creak(t))).Add(Source.Pink(1, 751), 0, 0.5)
            .Band(t => 210 + 330 * t + 60 * creak(t), 3).Shape(pull).Drive(2.5);
        return new Mix(2.2)
            .Add(hull, 0, -3, -0.2)
            .Add(Swish(1, Curves.Slide(160, 1500, 0.7), pull, 752, 2.5), 0, -3, 0.2)
            .Add(Glow(1.1, 0.85, 753, 900, E / 4, B / 4), 0, -4)
            .Add(Lamp(E / 2, 0.8, 754, 0.002), 0.84, -9)
            .In(Space.Hangar, -15);
    }

    /// <summary>A weight is taken off, and all that hung from it swings back.</summary>
    public static Mix ChargeRelease() => new Mix(1.2)
        .Add(Thump(130, 58, 0.3, 2), 0, -5)
        .Add(Swish(0.5, Curves.Slide(1500, 260, 0.14), Curves.Hit(0.008, 0.46), 757), 0, -2)
        .Add(Bodies.Strike(0.6, 165, Bodies.Plate, 0.0012, 758, 0.5), 0.03, -9, 0.25)
        .In(Space.Hangar, -16);

    /// <summary>One stroke of a bell that lies under water: it is felt first, then heard, and the water carries it on.</summary>
    public static Mix Toll()
    {
        Curve sway = Curves.Wander(3, 760);
        return new Mix(2.6)
            .Add(Thump(120, 41, 0.6, 2), 0, -4)
            .Add(Bodies.Strike(2.2, E / 2, Bodies.Bell, 0.0015, 761, 1, 0.06).Low(Curves.Slide(3400, 500, 0.7)), 0, -1)
            .Add(Bodies.Strike(1.6, E, Bodies.Bell, 0.0008, 762, 0.6).Low(Curves.Slide(4200, 700, 0.4)), 0.004, -10, 0.3)
            .Add(Swish(1.7, t => 900 * Math.Exp(-1.2 * t) + 120 + 60 * sway(t), Curves.Hit(0.03, 1.6), 763, 2), 0.02, -6, -0.3)
            .In(Space.Void, -12);
    }

    /// <summary>It doesn't burst at once: the hull groans, gives way, and the bell in it goes down with the rest.</summary>
    public static Mix Death()
    {
        var mix = new Mix(6.5);
        Curve creak = Curves.Wander(11, 710);
        Tone groan = Source.Osc(Wave.Saw, 1.6, t => 96 * Math.Pow(0.62, t) * (1 + 0.05 * creak(t))).Add(Source.Pink(1.6, 711), 0, 0.4)
            .Band(t => 420 * Math.Pow(0.7, t) + 90 * creak(t), 4).Shape(Curves.Swell(0.5, 1.6, 0.4)).Drive(3);
        mix.Add(groan, 0, -4, 0.2).Add(Bodies.Strike(1, 190, Bodies.Plate, 0.0004, 712, 0.7, 0.1), 0.45, -9, -0.5)
            .Add(Bodies.Strike(1, 260, Bodies.Plate, 0.0004, 713, 0.6, 0.1), 0.95, -8, 0.5);
        mix.Add(BattleSounds.Explosion(2, 1), 1.15, -1);
        foreach ((double at, double hz) in new[] { (2.1, G / 2), (3.1, E / 2), (4.3, D / 2) })
            mix.Add(Bodies.Strike(2.4, hz, Bodies.Bell, 0.002, 714, 0.8, 0.08).Low(Curves.Slide(2400, 300, 1)), at, -8 - 2 * (at - 2), 0.1);
        return mix.In(Space.Void, -12);
    }

    /// <summary>A gate lights up, engines take a breath of a second and a half, and a large ship is gone through it.</summary>
    public static Mix Launch()
    {
        const double FLARE = 0.5, GONE = 2.7;
        var mix = new Mix(4.6);
        double[] gate = [D, G, A, D * 2, G * 2];
        for (int i = 0; i < gate.Length; i++)
            mix.Add(Lamp(gate[i], 1.4, 720 + i, 0.0009), 0.09 * i, -10 - i, i % 2 == 0 ? -0.4 : 0.4);
        mix.Add(Glow(3, 1.2, 726, 1600, D / 2, A / 2, D), 0.1, -9);

        Curve push = t => Math.Pow(Math.Min(t / (GONE - FLARE), 1), 1.7);
        for (int side = -1; side <= 1; side += 2)
        {
            Curve flutter = Curves.Wander(16, 728 + side);
            mix.Add(Source.Pink(GONE - FLARE, 730 + side).Band(t => 150 + 1900 * push(t), 0.8)
                .Shape(t => (0.15 + 0.85 * push(t)) * (0.85 + 0.2 * flutter(t))).Drive(3)
                    .Fade(0.05, 0.02), FLARE, -3, side * 0.6)
                .Add(Source.Osc(Wave.Saw, GONE - FLARE, t => D / 8 * (1 + push(t)) * (1 + side * 0.006)).Low(t => 160 + 900 * push(t))
                    .Shape(t => 0.3 + 0.7 * push(t))
                    .Fade(0.15, 0.03), FLARE, -8, side * 0.4)
                .Add(Swish(1.4, Curves.Slide(3400, 160, 0.35), Curves.Hit(0.01, 1.3), 734 + side), GONE, -2, side * 0.8);
        }

        return mix.Add(Thump(150, 42, 0.8, 2), FLARE, -6).Add(Thump(190, 38, 1.1, 2.5), GONE, 0)
            .Add(Embers(1.5, 80, 737, 3600), GONE + 0.1, -12).In(Space.Void, -12);
    }

    /// <summary>The largest lamp of all goes out: it takes the ship long to burn, and the last thing to be heard is its light.</summary>
    public static Mix LampGoesOut()
    {
        Mix mix = new Mix(6.5).Add(BattleSounds.Explosion(2, 2), 0, -1).Add(Crack(740, 900, 0.05), 0.7, -4, -0.4)
            .Add(Blast(1.8, 5200, 300, 741, 4), 0.7, -4, -0.3).Add(Thump(150, 40, 0.7, 3), 0.7, -5);
        double[] light = [B * 2, A * 2, G * 2, E * 2, D * 2, D];
        for (int i = 0; i < light.Length; i++)
            mix.Add(Lamp(light[i], 1.1 + 0.1 * i, 742 + i), 1.5 + 0.34 * i + 0.05 * i * i, -9 - 1.2 * i, i % 2 == 0 ? -0.3 : 0.3);
        return mix.Add(Embers(3.5, 130, 749, 2100), 0.9, -8).In(Space.Void, -12);
    }
}
