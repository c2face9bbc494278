using static Builder.Sounds.Parts;

namespace Builder.Sounds;

// What abilities and conditions sound like, beyond guns and shields.
public static partial class BattleSounds
{
    /// <summary>A blade through air, then through plating.</summary>
    public static Mix Slash(int take) => new Mix(1.1)
        .Add(Swish(0.22, Curves.Slide(900, 4200, 0.1), Curves.Swell(0.14, 0.22, 0.06), 600 + take), 0, -4, -0.3)
        .Add(Crack(603 + take), 0.14, -5)
        .Add(Bodies.Strike(0.7, 640 + 45 * take, Bodies.Plate, 0.0001, 606 + take, 0.6), 0.14, -4, 0.25)
        .Add(Thump(240, 120, 0.12), 0.14, -7)
        .In(Space.Hangar, -18);

    /// <summary>Two hulls meet, and one of them groans.</summary>
    public static Mix Ram() => new Mix(2.0)
        .Add(Crack(610, 900, 0.05), 0, -4)
        .Add(Thump(170, 58, 0.5, 3), 0, -2)
        .Add(Bodies.Strike(1.2, 150, Bodies.Plate, 0.0005, 611, 1), 0, -3, -0.3)
        .Add(Bodies.Strike(0.8, 390, Bodies.Plate, 0.0002, 612, 0.7), 0.05, -7, 0.3)
        .Add(Embers(1.2, 26, 613), 0.1, -14)
        .In(Space.Hangar, -13);

    /// <summary>Light gathers: breath that rises into a struck fifth.</summary>
    public static Mix Charge() => new Mix(1.5)
        .Add(Swish(0.8, Curves.Slide(400, 3200, 0.5), Curves.Swell(0.7, 0.8, 0.1), 620, 3), 0, -3)
        .Add(Glow(0.9, 0.7, 621, 2200, E, B), 0, -4)
        .Add(Lamp(E * 2, 0.3, 622), 0.68, -12, -0.3)
        .Add(Lamp(B * 2, 0.3, 623), 0.7, -14, 0.3);

    /// <summary>What has gathered is let go, like the lid off a kettle. It is short, since the shot follows at once.</summary>
    public static Mix ChargeRelease() => new Mix(0.6)
        .Add(Crack(624, 2400, 0.015), 0, -13)
        .Add(Swish(0.3, Curves.Slide(3000, 800, 0.09), Curves.Hit(0.006, 0.28), 625, 2), 0, -3)
        .Add(Lamp(E, 0.2, 626), 0.01, -10, 0.2);

    /// <summary>Somebody calls his own together: a bosun's pipe that climbs, and the deck that answers it.</summary>
    public static Mix Call()
    {
        Curve warble = Curves.Wander(11, 627);
        Tone pipe = Source.Osc(Wave.Reed, 0.55, t => (t < 0.16 ? A * 2 : D * 4) * (1 + 0.006 * warble(t)))
            .Low(5200).Shape(Curves.Swell(0.03, 0.55, 0.2));
        return new Mix(1.2)
            .Add(pipe, 0, -5, -0.15)
            .Add(Swish(0.5, Curves.Slide(2400, 4200, 0.16), Curves.Swell(0.03, 0.5, 0.25), 628, 4), 0, -13, 0.15)
            .Add(Thump(180, 98, 0.2), 0.3, -6).Add(Thump(180, 98, 0.25), 0.44, -3)
            .In(Space.Hangar, -14);
    }

    /// <summary>Light is put away: a breath drawn in, and a lid that closes without a sound of its own.</summary>
    public static Mix Shroud()
    {
        var mix = new Mix(1.5);
        for (int side = -1; side <= 1; side += 2)
            mix.Add(Swish(0.9, Curves.Slide(3600, 300, 0.35), Curves.Swell(0.55, 0.9, 0.2), 634 + side, 2.4), 0, -2, side * 0.7)
               .Add(Source.Osc(Wave.Voice, 1.1, t => D / 2 * Math.Pow(0.8, t) * (1 + side * 0.008)).Low(900)
                   .Shape(Curves.Swell(0.4, 1.1, 0.6)), 0.1, -9, side * 0.4);
        return mix.Add(Thump(110, 55, 0.35), 0.62, -4).In(Space.Void, -13);
    }

    /// <summary>Everything is drawn downwards and inwards, slowly wavering.</summary>
    public static Mix Gravity()
    {
        Curve sway = Curves.Wander(5, 630);
        Tone pull = Source.Fm(1.9, t => A / 2 * Math.Pow(0.5, t) * (1 + 0.03 * sway(t)), 0.503, t => 3 - t)
            .Shape(Curves.Swell(0.25, 1.9, 1.3)).Drive(2);
        return new Mix(2.2)
            .Add(pull, 0, -4)
            .Add(Swish(1.9, Curves.Slide(2200, 240, 0.6), Curves.Swell(0.3, 1.9, 1.4), 631, 2), 0, -3, -0.5)
            .Add(Swish(1.9, Curves.Slide(1700, 300, 0.7), Curves.Swell(0.4, 1.9, 1.3), 632, 2), 0, -3, 0.5)
            .In(Space.Hangar, -14);
    }

    /// <summary>A beam that stays: two reeds beating against each other under a hiss.</summary>
    public static Mix Beam()
    {
        var mix = new Mix(1.8);
        for (int side = -1; side <= 1; side += 2)
        {
            Curve drift = Curves.Wander(9, 640 + side);
            double pitch = D * (1 + side * 0.012);
            mix.Add(Source.Fm(1.5, t => pitch * (1 + 0.01 * drift(t)), 1.503, t => 2.2 + drift(t)).Shape(Curves.Swell(0.08, 1.5, 0.6))
                .Drive(1.5), 0, -6, side * 0.5)
                .Add(Swish(1.5, t => 2600 + 700 * drift(t), Curves.Swell(0.05, 1.5, 0.7), 643 + side, 2.5), 0, -7, side * 0.7);
        }

        return mix.In(Space.Glasshouse, -19);
    }

    /// <summary>Fire takes hold.</summary>
    public static Mix Ignite() => new Mix(1.5)
        .Add(Blast(0.7, 2600, 500, 650, 1.5).Fade(0.06, 0.1), 0, -2)
        .Add(Embers(1.3, 70, 651), 0.08, -7);

    /// <summary>Frost creeps over a hull: glass that ticks and tightens.</summary>
    public static Mix Freeze() => new Mix(1.6)
        .Add(Swish(0.7, Curves.Slide(6000, 2400, 0.3), Curves.Swell(0.05, 0.7, 0.6), 660, 3), 0, -5)
        .Add(Embers(0.9, 120, 661, 4200), 0, -5)
        .Add(Lamp(B * 2, 0.4, 662), 0.02, -11, -0.4)
        .Add(Lamp(G * 2, 0.4, 663), 0.16, -12, 0.4)
        .In(Space.Glasshouse, -15);

    /// <summary>Something small and sick gets in.</summary>
    public static Mix Virus()
    {
        Curve crawl = Curves.Wander(22, 670);
        Tone body = Source.Fm(0.8, t => G * (1 + 0.16 * crawl(t)) * Math.Pow(0.6, t), 1.41, t => 2.5 + 1.5 * crawl(t))
            .Shape(Curves.Hit(0.02, 0.8));
        return new Mix(1.1).Add(body.Comb(t => 0.002 + 0.002 * t, -0.6), 0, -3).Add(Embers(0.8, 60, 671, 1300), 0, -8);
    }

    /// <summary>A shot passes by.</summary>
    public static Mix Dodge() =>
        new Mix(0.5).Add(Swish(0.4, Curves.Slide(2800, 700, 0.12), Curves.Swell(0.09, 0.4, 0.3), 680, 2), 0, 0, 0.2);
}
