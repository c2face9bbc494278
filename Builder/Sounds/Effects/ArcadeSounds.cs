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
        .Add(Lamp(G * 2, 0.4, 320), 0, -3, -0.12).Add(Lamp(D * 4, 0.6, 321), 0.055, -4, 0.12).Add(Glow(0.5, 0.05, 322, 1100, G, D * 2), 0.02, -10)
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
        for (var i = 0; i < notes.Length; i++)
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
        .Add(Thump(420 - 20 * take, 190, 0.16), 0, -3).Add(Swish(0.2, Curves.Slide(1500, 500, 0.07), Curves.Hit(0.003, 0.18), 370 + take), 0, -5)
        .In(Space.Hangar, -19);
}
