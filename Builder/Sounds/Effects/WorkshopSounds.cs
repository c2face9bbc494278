using static Builder.Sounds.Parts;

namespace Builder.Sounds;

/// <summary>What is done to ships between battles. Each begins with the work (a latch, a hammer, a coin) and ends with its gain.</summary>
public static class WorkshopSounds
{
    /// <summary>A module slides home and is bolted down.</summary>
    public static Mix ShipEquip() => new Mix(0.9)
        .Add(Swish(0.2, Curves.Slide(2400, 500, 0.09), Curves.Swell(0.12, 0.2, 0.05), 700, 2), 0, -7, -0.3)
        .Add(Bodies.Strike(0.5, 230, Bodies.Plate, 0.0007, 701, 0.4), 0.18, -1, -0.1).Add(Thump(180, 98, 0.16), 0.18, -4)
        .Add(Bodies.Strike(0.2, 1650, Bodies.Brass, 0.0001, 702, 0.5), 0.3, -9, 0.3).Add(Crack(703, 3000, 0.008), 0.3, -9, 0.3)
        .Add(Lamp(A * 2, 0.3, 704), 0.31, -15, 0.2)
        .In(Space.Cabin, -13);

    /// <summary>A ratchet tightens, each tooth a little higher, until the lamp in the module comes on.</summary>
    public static Mix ModuleRank()
    {
        var mix = new Mix(1.7);
        for (int i = 0; i < 5; i++)
        {
            mix.Add(Bodies.Strike(0.12, 560 + 140 * i, Bodies.Brass, 0.0001, 710 + i, 0.3), 0.085 * i, -9 + i, -0.4 + 0.2 * i)
               .Add(Bodies.Strike(0.08, 420 + 60 * i, Bodies.Wood, 0.0005, 716 + i), 0.085 * i, -7);
        }

        return mix.Add(Thump(170, 73, 0.3), 0.44, -6).Add(Lamp(D * 2, 0.8, 722), 0.44, -9, -0.3).Add(Lamp(A * 2, 0.8, 724), 0.48, -7, 0.3)
            .Add(Lamp(D * 4, 0.9, 726), 0.55, -5).Add(Glow(1, 0.15, 728, 1200, D, A), 0.42, -10).Add(Embers(0.9, 22, 729, 3600), 0.5, -17)
            .In(Space.Cabin, -11);
    }

    /// <summary>Somebody whistles a valve into tune: breath, three quick notes, a nod.</summary>
    public static Mix ModuleLevel() => new Mix(0.9)
        .Add(Swish(0.28, Curves.Slide(700, 3000, 0.16), Curves.Swell(0.1, 0.28, 0.15), 730, 4), 0, -5, 0.2)
        .Add(Lamp(E * 2, 0.18, 731), 0.02, -9, -0.25).Add(Lamp(G * 2, 0.18, 733), 0.085, -9).Add(Lamp(B * 2, 0.35, 735), 0.15, -7, 0.25)
        .Add(Bodies.Strike(0.08, 560, Bodies.Wood, 0.0005, 737), 0.15, -6)
        .In(Space.Cabin, -14);

    /// <summary>New plates go onto the whole hull, from the keel up, and she settles under them.</summary>
    public static Mix ShipRank()
    {
        var mix = new Mix(2.6);
        double[] hull = [D / 2, A / 2, D];
        for (int i = 0; i < hull.Length; i++)
        {
            mix.Add(Bodies.Strike(1.1, hull[i], Bodies.Plate, 0.0008, 740 + i, 1), 0.2 * i, -3, 0.45 * (i - 1))
                .Add(Thump(200, 65 + 12 * i, 0.3, 2), 0.2 * i, -5)
               .Add(Crack(744 + i, 2200, 0.015), 0.2 * i, -11, 0.45 * (i - 1));
        }

        return mix.Add(Glow(1.8, 0.5, 750, 1600, D / 2, A / 2, D, E * 2), 0.35, -7).Add(Lamp(A * 2, 1.1, 752), 0.62, -10, -0.4)
            .Add(Lamp(E * 4, 0.9, 754), 0.68, -15, 0.4).Add(Embers(1.8, 34, 756, 2400), 0.6, -14)
            .In(Space.Hangar, -13);
    }

    /// <summary>The hangar doors open on a ship that is yours: air, her engines from below, and every lamp at once.</summary>
    public static Mix ShipCollected()
    {
        var mix = new Mix(4.2);
        for (int side = -1; side <= 1; side += 2)
            mix.Add(Swish(1, Curves.Slide(260, 2600, 0.7), Curves.Swell(0.8, 1, 0.2), 760 + side, 1.8), 0, -6, 0.6 * side);

        Curve sway = Curves.Wander(6, 764);
        mix.Add(Source.Osc(Wave.Reed, 3, t => G / 4 * (1 + 0.004 * sway(t))).Low(t => 160 + 500 * Math.Min(1, t))
            .Shape(Curves.Swell(0.9, 3, 1.8)), 0, -9);
        double[] lamps = [G, D * 2, G * 2, A * 2, D * 4, G * 4];
        for (int i = 0; i < lamps.Length; i++)
            mix.Add(Lamp(lamps[i], 1.5, 766 + 2 * i, 0.0007), 0.9 + 0.035 * i, -7 - i, 0.22 * (i - 2.5));
        return mix.Add(Thump(140, 49, 0.8), 0.9, -2).Add(Blast(0.8, 3800, 300, 780, 1.3), 0.9, -15)
            .Add(Glow(2.6, 0.3, 782, 1900, G / 2, D, G, A), 0.85, -6)
            .Add(Embers(2.4, 46, 784, 3000), 1, -14)
            .In(Space.Glasshouse, -12);
    }

    /// <summary>Money on the counter, a drawer, and the stamp on the receipt.</summary>
    public static Mix Purchase()
    {
        Mode[] coin = [new(1, 0, 0.3), new(1.72, -3, 0.26), new(2.33, -6, 0.2), new(3.9, -9, 0.12)];
        var mix = new Mix(1.1);
        double[] pitches = [3136, 3951, 3520];
        for (int i = 0; i < pitches.Length; i++)
            mix.Add(Bodies.Strike(0.35, pitches[i], coin, 0.00006, 790 + i, 0.8), 0.05 * i, -10 - 2 * i, 0.5 - 0.4 * i)
                .Add(Bodies.Strike(0.06, 640, Bodies.Wood, 0.0006, 794 + i), 0.05 * i, -8);
        return mix.Add(Swish(0.16, Curves.Slide(500, 1100, 0.08), Curves.Swell(0.08, 0.16, 0.06), 798), 0.2, -9, -0.3)
            .Add(Bodies.Strike(0.2, 190, Bodies.Wood, 0.0015, 799, 2.2), 0.42, 0).Add(Thump(160, 87, 0.15), 0.42, -2)
            .Add(Lamp(D * 4, 0.5, 800), 0.44, -8, -0.2).Add(Lamp(G * 4, 0.5, 802), 0.5, -9, 0.2)
            .In(Space.Cabin, -13);
    }

    /// <summary>The engines clear their throat and run a little better than before.</summary>
    public static Mix ShipLevel()
    {
        Curve rough = Curves.Wander(30, 810);
        Tone engine = Source.Osc(Wave.Reed, 0.9,
            t => G / 4 * Math.Pow(2, 7 / 12.0 * Curves.Smooth(t / 0.35)) * (1 + 0.02 * rough(t) * Math.Exp(-5 * t)));
        return new Mix(1.5)
            .Add(engine.Low(Curves.Slide(300, 1500, 0.3)).Shape(Curves.Swell(0.06, 0.9, 0.55)).Drive(1.6), 0, -5)
            .Add(Swish(0.5, Curves.Slide(300, 1900, 0.25), Curves.Swell(0.2, 0.5, 0.28), 812), 0, -6, 0.3)
            .Add(Lamp(G * 2, 0.5, 814), 0.3, -8, -0.25).Add(Lamp(D * 4, 0.6, 816), 0.38, -9, 0.25).Add(Embers(0.7, 12, 818, 3200), 0.4, -18)
            .In(Space.Cabin, -13);
    }

    /// <summary>Three blows on hot metal, and water.</summary>
    public static Mix Craft()
    {
        var mix = new Mix(1.6);
        for (int i = 0; i < 3; i++)
        {
            mix.Add(Bodies.Strike(0.5, B * (i == 2 ? 2 : 1.5), Bodies.Plate, 0.00015, 820 + i, 0.45), 0.16 * i, -6 + 2 * i, -0.2 + 0.15 * i)
               .Add(Thump(230, 130, 0.08), 0.16 * i, -5 + i).Add(Crack(824 + i, 2600, 0.01), 0.16 * i, -8);
        }

        return mix.Add(Source.White(0.9, 828).High(Curves.Slide(5200, 1700, 0.35)).Shape(Curves.Hit(0.03, 0.9)), 0.46, -16, 0.2)
            .Add(Embers(0.9, 30, 829, 2200), 0.46, -13)
            .In(Space.Cabin, -13);
    }
}
