using static Builder.Sounds.Parts;

namespace Builder.Sounds;

/// <summary>The interface is a ship's cabin: wood, brass latches, lamp glass. Small things, close by.</summary>
public static class InterfaceSounds
{
    public static Mix Click() => Latch(560, 2350, 1).In(Space.Cabin, -17);

    public static Mix Confirm() => new Mix(0.9)
        .Add(Latch(620, 2500, 2), 0, -3)
        .Add(Lamp(G * 2, 0.35, 3), 0.012, -11, -0.15).Add(Lamp(D * 4, 0.5, 5), 0.085, -9, 0.15)
        .Add(Glow(0.6, 0.08, 7, 900, G, D * 2), 0.03, -11)
        .In(Space.Cabin, -12);

    public static Mix Back() => new Mix(0.5)
        .Add(Latch(430, 1700, 4), 0, -2)
        .Add(Lamp(A * 2, 0.16, 5, 0.0007).Low(3600), 0.005, -22, 0.1).Add(Lamp(E * 2, 0.2, 6, 0.0007).Low(3000), 0.065, -21, -0.1)
        .In(Space.Cabin, -15);

    public static Mix Tab() => new Mix(0.35)
        .Add(Swish(0.11, Curves.Slide(1100, 3400, 0.05), Curves.Swell(0.03, 0.11, 0.07), 8), 0, -7, -0.1)
        .Add(Latch(700, 3000, 9), 0.055, -4)
        .In(Space.Cabin, -17);

    public static Mix ToggleOn() =>
        new Mix(0.4).Add(Latch(470, 1900, 10), 0, -5).Add(Latch(740, 2850, 11), 0.048).Add(Lamp(B * 2, 0.18, 12), 0.05, -13)
        .In(Space.Cabin, -16);

    public static Mix ToggleOff() => new Mix(0.4).Add(Latch(740, 2700, 11), 0, -5).Add(Latch(440, 1750, 10), 0.048).In(Space.Cabin, -16);

    /// <summary>A bolt that won't move: two dull knocks, and two reeds a semitone apart, too low to hurt.</summary>
    public static Mix Error()
    {
        var mix = new Mix(0.6);
        foreach ((double at, double db) in new[] { (0.0, -2.0), (0.115, 0.0) })
            mix.Add(Bodies.Strike(0.2, 210, Bodies.Wood, 0.0012, 13, 1.6), at, db).Add(Thump(170, 105, 0.13), at, db - 3)
               .Add(Glow(0.16, 0.012, 14, 700, B / 2, B / 2 * 1.0595), at, db - 6);
        return mix.In(Space.Cabin, -15);
    }

    public static Mix Coins()
    {
        Mode[] coin = [new(1, 0, 0.34), new(1.72, -3, 0.3), new(2.33, -6, 0.22), new(3.9, -9, 0.14), new(4.12, -8, 0.13)];
        var mix = new Mix(1.1);
        var random = new Random(15);
        double at = 0.0;
        for (int i = 0; i < 9; i++)
        {
            double hz = new[] { 1318.5, 1568, 1760, 1975.5, 2349.5 }[random.Next(5)] * (0.995 + 0.01 * random.NextDouble());
            mix.Add(Bodies.Strike(0.4, hz, coin, 0.00006, i, 0.7 + 0.5 * random.NextDouble()), at, -2 - 9 * random.NextDouble(),
                random.NextDouble() * 1.2 - 0.6)
               .Add(Bodies.Strike(0.05, 900, Bodies.Wood, 0.0005, i), at, -13);
            at += 0.028 + 0.045 * random.NextDouble() + 0.004 * i;
        }
        return mix.In(Space.Cabin, -14);
    }

    public static Mix WindowOpen() => new Mix(0.7)
        .Add(Swish(0.3, Curves.Slide(350, 1900, 0.12), Curves.Swell(0.09, 0.3, 0.2), 16), 0, -3, -0.25)
        .Add(Swish(0.3, Curves.Slide(420, 2300, 0.11), Curves.Swell(0.1, 0.3, 0.19), 17), 0.01, -3, 0.25)
        .Add(Latch(390, 1500, 18), 0, -7).Add(Lamp(D * 2, 0.3, 19, 0.001), 0.12, -13)
        .In(Space.Cabin, -13);

    public static Mix WindowClose() => new Mix(0.6)
        .Add(Swish(0.22, Curves.Slide(1700, 330, 0.1), Curves.Swell(0.04, 0.22, 0.16), 20), 0, -3, 0.25)
        .Add(Swish(0.22, Curves.Slide(1500, 300, 0.1), Curves.Swell(0.05, 0.22, 0.15), 21), 0.008, -3, -0.25)
        .Add(Latch(330, 1350, 22), 0.15, -2)
        .In(Space.Cabin, -14);

    public static Mix Countdown() =>
        new Mix(0.5).Add(Latch(480, 2100, 23)).Add(Lamp(D * 2, 0.2, 24), 0.002, -18, -0.2).Add(Lamp(A * 2, 0.2, 28), 0.002, -18, 0.2)
        .In(Space.Cabin, -14);

    /// <summary>A star of a victory. It lands as it is heard, so nothing comes before the stroke.</summary>
    public static Mix Star() => new Mix(1.6)
        .Add(Latch(520, 2150, 70), 0, -6).Add(Thump(150, 98, 0.25), 0, -12)
        .Add(Lamp(G * 2, 0.7, 71), 0.001, -9, -0.15).Add(Lamp(D * 4, 0.8, 73), 0.03, -10, 0.15).Add(Lamp(G * 4, 0.7, 75), 0.06, -13)
        .Add(Embers(1.1, 22, 77, 3800), 0.05, -20)
        .In(Space.Glasshouse, -14);

    /// <summary>A card dealt onto the table. Many follow each other within a second, so it is over at once.</summary>
    public static Mix Card(int rarity) => new Mix(0.045)
        .Add(Crack(80 + rarity, 2600, 0.01), 0, -9)
        .Add(Bodies.Strike(0.04, rarity == 0 ? 620 : 930, Bodies.Wood, 0.0003, 81 + rarity, 0.35), 0, -2)
        .Add(Source.Sine(0.04, _ => rarity == 0 ? G : D * 2).Shape(Curves.Hit(0.001, 0.035)), 0, -8);

    /// <summary>
    /// One idea for every rarity: breath, strike, glow. More worth means more notes, a deeper floor, a longer wake;
    /// the ear knows the prize before the eye has read it.
    /// </summary>
    public static Mix Reward(int rarity)
    {
        double[][] notes = [[G * 2, D * 4], [D * 2, G * 2, B * 2], [D * 2, G * 2, B * 2, D * 4, E * 4],
            [D * 2, G * 2, A * 2, B * 2, D * 4, E * 4, G * 4, B * 4]];
        double[] length = [1.0, 1.5, 2.3, 3.8], breath = [0.08, 0.14, 0.24, 0.45], step = [0.075, 0.07, 0.062, 0.058];
        double[] own = notes[rarity];
        double wait = breath[rarity];
        var mix = new Mix(length[rarity] + wait);

        mix.Add(Swish(wait + 0.05, t => 500 * Math.Pow(5, t / wait),
            t => Math.Pow(Math.Min(1, t / wait), 2) * Curves.Smooth((wait + 0.05 - t) / 0.05), 30), 0, -9, -0.3)
           .Add(Swish(wait + 0.05, t => 560 * Math.Pow(5, t / wait),
               t => Math.Pow(Math.Min(1, t / wait), 2) * Curves.Smooth((wait + 0.05 - t) / 0.05), 31), 0, -9, 0.3);
        mix.Add(Latch(500, 2100, 32), wait, -3).Add(Thump(150, 98 / (rarity > 1 ? 2 : 1), 0.2 + 0.2 * rarity), wait, -14 + 2.5 * rarity);
        for (int i = 0; i < own.Length; i++)
            mix.Add(Lamp(own[i], 0.5 + 0.25 * rarity, 33 + i), wait + i * step[rarity], -10 - 0.4 * i,
                (i % 2 * 2 - 1) * 0.12 * (1 + rarity));
        double[][] chord = [[G], [G, D * 2], [G / 2, D, B], [G / 4, G / 2, D, A, B, E * 2]];
        mix.Add(Glow(length[rarity] * 0.8, 0.06 + 0.09 * rarity, 50, 700 + 600 * rarity, chord[rarity]), wait, -12 + 1.5 * rarity);
        if (rarity > 0)
            mix.Add(Embers(length[rarity], 20 * rarity, 51, 3800), wait + 0.1, -20 + 2 * rarity);
        if (rarity == 3) // the gold one is struck twice, the second time by the whole choir of glass
        {
            double again = wait + 8 * step[3] + 0.1;
            double[] choir = [G, D * 2, B * 2, D * 4, G * 4];
            for (int i = 0; i < choir.Length; i++)
                mix.Add(Lamp(choir[i], 1.4, 60 + i, 0.0006), again + 0.004 * i, -5, (i - 2) * 0.3);
            mix.Add(Thump(120, 49, 0.9), again, -2).Add(Blast(0.9, 5000, 400, 61, 1.2), again, -16);
        }
        return mix.In(Space.Glasshouse, -15 + rarity);
    }

    /// <summary>
    /// Something in the chest wants out. In time with its lid come three knocks from inside, each harder, and the latch at 2.1 s; then a
    /// chord climbs until the light is brightest, at 2.5 s.
    /// </summary>
    public static Mix ChestOpen()
    {
        const double LID = 2.1, BRIGHTEST = 2.5;
        var mix = new Mix(5.2);
        double[] knocks = [0.29, 0.92, 1.64];
        for (int i = 0; i < knocks.Length; i++)
        {
            mix.Add(Bodies.Strike(0.5, 165 - 14 * i, Bodies.Wood, 0.0015, 900 + i, 1.8 + 0.4 * i), knocks[i], -10 + 3 * i, 0.2 * (i - 1))
               .Add(Thump(170, 87 - 9 * i, 0.18 + 0.07 * i, 2), knocks[i], -10 + 3 * i)
               .Add(Bodies.Strike(0.4, 370 + 25 * i, Bodies.Plate, 0.0006, 904 + i, 0.5), knocks[i] + 0.015, -21 + 3 * i, -0.3);
            for (int rattle = 0; rattle <= i; rattle++) // the hinges, which have more to do each time
                mix.Add(Bodies.Strike(0.08, 1900 + 230 * rattle, Bodies.Brass, 0.0001, 908 + 4 * i + rattle, 0.25),
                    knocks[i] + 0.09 + 0.07 * rattle, -21 + 2 * i, 0.4);
        }

        // Light hisses out of the seam before the lid gives way.
        for (int side = -1; side <= 1; side += 2)
            mix.Add(Swish(1.2, Curves.Slide(420, 3000, 0.9), Curves.Swell(1, 1.2, 0.15), 922 + side, 1.8), LID - 1.1, -11, 0.5 * side);
        mix.Add(Latch(620, 2450, 925), LID - 0.03, -3).Add(Thump(150, 55, 0.6), LID, -4).Add(Blast(0.7, 4200, 350, 926, 1.2), LID, -17);

        double[] stairs = [D, G, A, D * 2, G * 2, B * 2, D * 4];
        for (int i = 0; i < stairs.Length; i++)
            mix.Add(Lamp(stairs[i], 0.9 + 0.1 * i, 930 + 2 * i, 0.0007), LID + (BRIGHTEST - LID) * i / stairs.Length,
                -11 + 0.6 * i, 0.15 * (i - 3));
        return mix.Add(Lamp(G * 4, 1.5, 946), BRIGHTEST, -6, -0.25).Add(Lamp(B * 4, 1.4, 948), BRIGHTEST + 0.004, -9, 0.25)
            .Add(Thump(130, 49, 0.7), BRIGHTEST, -7)
            .Add(Glow(2.4, 0.35, 950, 1900, G / 2, D, G, B), LID + 0.1, -7).Add(Embers(2.3, 44, 952, 3200), BRIGHTEST, -15)
            .In(Space.Glasshouse, -13);
    }

    /// <summary>A latch: brass tongue, wooden frame, and the bit of air between them.</summary>
    private static Mix Latch(double wood, double brass, int seed) => new Mix(0.16)
        .Add(Bodies.Strike(0.1, wood, Bodies.Wood, 0.0004, seed), 0, -2)
        .Add(Bodies.Strike(0.1, wood * 1.31, Bodies.Wood, 0.0003, seed + 3), 0.001, -3, 0.15)
        .Add(Bodies.Strike(0.09, brass, Bodies.Brass, 0.00012, seed + 1, 0.22), 0.0015, -7, 0.1)
        .Add(Crack(seed + 2, 3500, 0.006), 0, -11, -0.1)
        .Add(Source.Sine(0.06, Curves.Slide(260, 170, 0.01)).Shape(Curves.Hit(0.002, 0.05)), 0, -9);
}
