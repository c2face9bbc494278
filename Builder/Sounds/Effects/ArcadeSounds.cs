using static Builder.Sounds.Parts;

namespace Builder.Sounds;

/// <summary>The small games. Things to pick up ring like lamp glass, the higher the rarer; what hurts is dull and falls.</summary>
public static class ArcadeSounds
{
    /// <summary>An engine that is given a kick: air, and a short push below it.</summary>
    public static Mix Kick(int take = 0) => new Mix(0.5)
        .Add(Swish(0.22, Curves.Slide(2600, 700, 0.06), Curves.Hit(0.004, 0.2), 300 + take), 0, -2)
        .Add(Thump(230 + 12 * take, 120, 0.12), 0, -4)
        .Add(Lamp((take % 2 == 0 ? D : E) * 2, 0.16, 302 + take, 0.001), 0.01, -17, 0.1)
        .In(Space.Cabin, -17);

    public static Mix Coin() => new Mix(0.9)
        .Add(Lamp(B * 2, 0.3, 310), 0, -4, -0.1).Add(Lamp(E * 4, 0.6, 311), 0.07, -2, 0.1)
        .Add(Bodies.Strike(0.06, 1900, Bodies.Brass, 0.0002, 312), 0, -12)
        .In(Space.Glasshouse, -16);

    public static Mix Lantern() => new Mix(1)
        .Add(Lamp(G * 2, 0.4, 320), 0, -3, -0.12).Add(Lamp(D * 4, 0.6, 321), 0.055, -4, 0.12)
        .Add(Glow(0.5, 0.05, 322, 1100, G, D * 2), 0.02, -10)
        .In(Space.Glasshouse, -15);

    public static Mix Shard() => new Mix(1.3)
        .Add(Lamp(E * 4, 0.5, 330), 0, -4, -0.25).Add(Lamp(A * 4, 0.6, 331), 0.06, -5, 0.25).Add(Lamp(B * 4, 0.9, 332), 0.13, -4)
        .Add(Swish(0.4, Curves.Slide(3000, 7000, 0.2), Curves.Swell(0.05, 0.4, 0.3), 333), 0, -15)
        .In(Space.Glasshouse, -13);

    public static Mix Mine() => new Mix(1.8)
        .Add(Crack(340, 1500, 0.04), 0, -3).Add(Thump(220, 62, 0.5, 3), 0, -1).Add(Blast(0.9, 3600, 260, 341, 5), 0, 0)
        .Add(Bodies.Strike(0.5, 240, Bodies.Plate, 0.0004, 342, 0.5), 0.05, -9, -0.2)
        .Add(Embers(1.2, 34, 343), 0.25, -17)
        .In(Space.Hangar, -13);

    /// <summary>A whole chord of lamps that opens upwards.</summary>
    public static Mix WayOut()
    {
        var mix = new Mix(2.6);
        double[] notes = [G, D * 2, G * 2, B * 2, D * 4, G * 4];
        for (int i = 0; i < notes.Length; i++)
            mix.Add(Lamp(notes[i], 1.2, 350 + i), 0.075 * i, -4 - 0.6 * i, i % 2 == 0 ? -0.25 : 0.25);
        return mix.Add(Glow(2.2, 0.5, 357, 1300, G, B, D * 2), 0.1, -7)
            .Add(Swish(0.9, Curves.Slide(500, 4200, 0.5), Curves.Swell(0.3, 0.9, 0.6), 358), 0, -12)
            .In(Space.Glasshouse, -10);
    }

    public static Mix FighterShot(int take = 0) => new Mix(0.4)
        .Add(Crack(360 + take, 2100, 0.015), 0, -4).Add(Thump(330 + 15 * take, 170, 0.07), 0, -3)
        .Add(Bodies.Strike(0.12, 760 + 30 * take, Bodies.Brass, 0.0002, 363 + take, 0.4), 0.004, -11)
        .In(Space.Hangar, -21);

    public static Mix RaiderShot(int take = 0) => new Mix(0.5)
        .Add(Thump(420 - 20 * take, 190, 0.16), 0, -3)
        .Add(Swish(0.2, Curves.Slide(1500, 500, 0.07), Curves.Hit(0.003, 0.18), 370 + take), 0, -5)
        .In(Space.Hangar, -19);

    /// <summary>The trimmer hits a pylon: brass that rings long, and glass from its lamp.</summary>
    public static Mix PylonHit() => new Mix(2.2)
        .Add(Crack(380, 1300, 0.03), 0, -2).Add(Thump(300, 84, 0.3, 2), 0, -2).Add(Blast(0.5, 5200, 480, 381, 4), 0, -4)
        .Add(Bodies.Strike(1.6, E / 2, Bodies.Brass, 0.0004, 382, 0.8), 0, -5, -0.2)
        .Add(Bodies.Strike(0.5, 2700, Bodies.Glass, 0.0001, 383), 0.05, -10, 0.4)
        .Add(Bodies.Strike(0.4, 3900, Bodies.Glass, 0.0001, 384), 0.12, -13, 0.1)
        .Add(Embers(1, 30, 385), 0.2, -16)
        .In(Space.Hangar, -13);

    /// <summary>The ice takes a ship: its hull gives way, the lamps go out one by one, and floes grind over it.</summary>
    public static Mix ShipLost()
    {
        var mix = new Mix(3.6);
        mix.Add(Crack(390, 800, 0.06), 0, -1).Add(Thump(200, 44, 0.8, 3), 0, -2).Add(Blast(1.5, 6400, 300, 391, 5), 0, 0)
            .Add(Bodies.Strike(1.2, 150, Bodies.Plate, 0.0005, 392, 0.6), 0.12, -7, -0.3);
        double[] notes = [B * 2, G * 2, E * 2, D * 2];
        for (int i = 0; i < notes.Length; i++)
            mix.Add(Lamp(notes[i], 0.5, 393 + i), 0.3 + 0.22 * i, -10 - i, i % 2 == 0 ? 0.35 : -0.35);
        return mix.Add(Source.Brown(2.2, 398).Low(240).Shape(Curves.Swell(0.5, 2.2, 1.4)).Drive(2), 0.2, -9)
            .Add(Embers(2, 70, 399), 0.3, -9)
            .In(Space.Void, -13);
    }

    /// <summary>A raider bursts: short, dry and tinny, because many of them do.</summary>
    public static Mix RaiderBurst(int take = 0) => new Mix(1.1)
        .Add(Crack(400 + take, 1500, 0.025), 0, -2).Add(Thump(280 - 24 * take, 92, 0.18, 2.5), 0, -3)
        .Add(Blast(0.32, 6000, 700, 404 + take, 4), 0, -2)
        .Add(Bodies.Strike(0.4, 520 + 110 * take, Bodies.Plate, 0.0003, 408 + take, 0.4), 0.03, -9, take % 2 == 0 ? -0.3 : 0.3)
        .In(Space.Hangar, -17);

    /// <summary>The port's last fighter is lost: a heavy fall, and below it two reeds that sink.</summary>
    public static Mix FighterLost() => new Mix(3)
        .Add(Crack(410, 900, 0.05), 0, -1).Add(Thump(230, 50, 0.6, 3), 0, -2).Add(Blast(1.1, 7600, 420, 411, 5), 0, -1)
        .Add(Source.Fm(1.6, Curves.Slide(E, D / 2, 0.7), 1.003, t => 0.8 * Math.Exp(-t / 0.5)).Shape(Curves.Swell(0.04, 1.6, 1.2)), 0.1, -9)
        .Add(Embers(1.6, 80, 412), 0.2, -8)
        .In(Space.Void, -14);

    /// <summary>Plates that are riveted on: two knocks, then a warm lamp.</summary>
    public static Mix FoundRepair() => new Mix(1.1)
        .Add(Bodies.Strike(0.14, 420, Bodies.Plate, 0.0004, 420), 0, -5, -0.2)
        .Add(Bodies.Strike(0.14, 560, Bodies.Plate, 0.0004, 421), 0.09, -5, 0.2)
        .Add(Lamp(G, 0.5, 422), 0.17, -4).Add(Lamp(B, 0.6, 423), 0.2, -6)
        .In(Space.Cabin, -15);

    /// <summary>Glass that closes round the ship.</summary>
    public static Mix FoundShield() => new Mix(1.3)
        .Add(Swish(0.5, Curves.Slide(700, 3600, 0.25), Curves.Swell(0.12, 0.5, 0.35), 430), 0, -7)
        .Add(Glow(0.9, 0.08, 431, 1500, D * 2, A * 2), 0.05, -4).Add(Lamp(A * 4, 0.5, 432), 0.2, -10)
        .In(Space.Glasshouse, -14);

    /// <summary>A gun that is drawn back and locks, a step higher than before.</summary>
    public static Mix FoundWeapon() => new Mix(1)
        .Add(Bodies.Strike(0.1, 900, Bodies.Brass, 0.0002, 440), 0, -6, -0.15)
        .Add(Bodies.Strike(0.12, 1350, Bodies.Brass, 0.0002, 441), 0.08, -4, 0.15)
        .Add(Lamp(E * 2, 0.3, 442), 0.1, -7).Add(Lamp(B * 2, 0.5, 443), 0.17, -5).Add(Thump(190, 95, 0.14), 0.08, -7)
        .In(Space.Cabin, -15);
}
