namespace Builder.Sounds;

/// <summary>What most recipes are put together from. A good effect has a crack, a body, and a tail that moves.</summary>
public static class Parts
{
    // The five notes that every track of the game shares. Whatever has a pitch takes one of them and fits any music.
    public const double D = 293.66, E = 329.63, G = 392.0, A = 440.0, B = 493.88;

    /// <summary>The blow one feels: a sine that falls quickly.</summary>
    public static Tone Thump(double from, double to, double decay, double grit = 1.5) =>
        Source.Sine(decay, Curves.Slide(from, to, decay * 0.12), 0.1).Shape(Curves.Hit(0.0015, decay)).Drive(grit);

    /// <summary>Burning gas: noise that goes dull as it cools. Uneven, or it sounds like surf.</summary>
    public static Tone Blast(double decay, double bright, double dull, int seed, double grit = 2.5)
    {
        Curve roll = Curves.Wander(14, seed);
        Curve slow = Curves.Wander(4, seed + 1);
        return Source.Pink(decay, seed).Shape(Curves.Hit(0.001, decay))
            .Low(Curves.Slide(bright, dull, decay * 0.24))
            .Shape(t => 1 + (0.45 * roll(t) + 0.35 * slow(t)) * Math.Min(1, t / 0.06))
            .Drive(grit).High(35);
    }

    /// <summary>The first two milliseconds, which tell the ear where and how hard.</summary>
    public static Tone Crack(int seed, double above = 1800, double decay = 0.03) =>
        Source.White(decay, seed).High(above).Shape(Curves.Hit(0.0002, decay)).Drive(2);

    /// <summary>Glowing scraps that tick while they cool: the game's own signature, on everything that burnt or shone.</summary>
    public static Mix Embers(double seconds, double rate, int seed, double pitch = 2600)
    {
        var mix = new Mix(seconds);
        for (int side = 0; side < 3; side++)
        {
            double own = pitch * (0.7 + 0.45 * side);
            Tone sparks = Source.Dust(seconds, t => rate / 3 * Math.Exp(-2.6 * t / seconds), seed * 3 + side);
            mix.Add(sparks.Copy().Band(own, 5).Add(sparks.Copy().Band(own * 1.9, 3), 0, 0.6)
                .Add(sparks.High(2500).Low(6500).Low(6500), 0, 0.25)
                .Gain(3), 0, 0, (side - 1) * 0.75);
        }
        return mix;
    }

    /// <summary>Air pushed aside: a narrow noise whose pitch travels.</summary>
    public static Tone Swish(double seconds, Curve hz, Curve loud, int seed, double q = 1.4) =>
        Source.Pink(seconds, seed).Band(hz, q).Band(hz, q * 0.6).Shape(loud).Gain(3);

    /// <summary>A struck glass with a slow beat in it, like light in a lamp.</summary>
    public static Tone Lamp(double hz, double ring, int seed, double soft = 0.0005) =>
        Bodies.Strike(1.7 * ring, hz, Bodies.Glass, soft, seed, ring)
            .Add(Bodies.Strike(1.7 * ring, hz + 1.3, Bodies.Glass, soft * 1.5, seed + 1, ring * 0.9), 0, 0.55);

    /// <summary>A soft held chord behind bright strikes: reeds through a half-closed door.</summary>
    public static Mix Glow(double seconds, double rise, int seed, double bright, params double[] notes)
    {
        var mix = new Mix(seconds);
        for (int i = 0; i < notes.Length; i++)
            for (int side = -1; side <= 1; side += 2)
            {
                Curve drift = Curves.Wander(3, seed + i * 2 + side);
                double hz = notes[i] * (1 + side * 0.0018);
                mix.Add(Source.Osc(Wave.Reed, seconds, t => hz * (1 + 0.0012 * drift(t)), i * 0.37 + side * 0.2)
                    .Low(t => 300 + bright * Math.Min(1, t / rise) * Math.Exp(-1.5 * t / seconds))
                    .Shape(Curves.Swell(rise, seconds, seconds - rise)), 0, -8, side * 0.7);
            }
        return mix;
    }
}
