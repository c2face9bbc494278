using static Builder.Sounds.Parts;

namespace Builder.Sounds;

/// <summary>
/// Seamless idling of one ship of each faction, quiet enough for eight at once. Every pitch and every beat fits the
/// lap a whole number of times, and all noise runs in rings.
/// </summary>
public static class Engines
{
    private const double LAP = 4;

    private static double Fit(double hz) => Math.Round(hz * LAP) / LAP;

    /// <summary>Boilers and pistons: a warm chug, nine to the second, with rivets that rattle along.</summary>
    public static Mix Ormund()
    {
        double beat = Fit(9);
        Curve tired = Curves.Wander(2, 400, LAP);
        var mix = new Mix(LAP, true);
        Curve piston = t => 0.35 + 0.65 * Math.Pow(0.5 + 0.5 * Math.Cos(t * beat * Math.Tau), 3) * (1 + 0.3 * tired(t));
        for (int side = -1; side <= 1; side += 2)
            mix.Add(Source.Osc(Wave.Saw, LAP, Fit(G / 8 + side * 0.25), 0.2 * side, true)
                .Add(Source.Osc(Wave.Square, LAP, Fit(G / 4), 0, true), 0, 0.4)
                    .Shape(piston).High(70).Low(520).Drive(3).Low(1200), 0, -5, side * 0.5)
               .Add(Source.Pink(LAP, 401 + side, true).Band(480, 0.7).Shape(piston), 0, 3, side * 0.7);
        Tone rivets = Source.Dust(LAP, _ => 16, 403, true).Band(2100, 9).Gain(6);
        return mix.Add(rivets, 0, -17, 0.4);
    }

    /// <summary>Nobody hears an engine: they hear somebody humming behind glass.</summary>
    public static Mix Selhane()
    {
        var mix = new Mix(LAP, true);
        foreach ((double note, double db, double pan) in new[] { (D / 2, -2.0, -0.5), (A / 2, -4, 0.5), (D, -8, 0.2), (E, -13, -0.7),
            (B, -16, 0.7) })
        {
            Curve breath = Curves.Wander(0.75, (int)note, LAP);
            double hz = Fit(note);
            mix.Add(Source.Osc(Wave.Voice, LAP, t => hz * (1 + 0.0035 * Math.Sin(t * Fit(5) * Math.Tau)), pan, true)
                    .Add(Source.Osc(Wave.Voice, LAP, Fit(note * 1.003 + 0.25), 0.4, true))
                    .Mouth((380, 0, 90), (820, -9, 110), (2700, -22, 200)).Shape(t => 0.75 + 0.25 * breath(t)), 0, db, pan)
               .Add(Source.Sine(LAP, Fit(note * 4), 0, true).Shape(t => 0.4 + 0.4 * breath(t + 1)), 0, db - 24, -pan);
        }
        return mix.Add(Source.Pink(LAP, 411, true).Band(3400, 2), 0, -26);
    }

    /// <summary>Wind in bones: two whistles that never settle, and a slow drum far down.</summary>
    public static Mix Tavrik()
    {
        var mix = new Mix(LAP, true);
        foreach ((double hz, int seed, double pan) in new[] { (330.0, 420, -0.7), (505, 421, 0.7), (880, 422, 0.1) })
        {
            Curve gust = Curves.Wander(1.25, seed, LAP);
            Curve loud = Curves.Wander(1, seed + 10, LAP);
            mix.Add(Source.Pink(LAP, seed, true).Band(t => hz * (1 + 0.13 * gust(t)), 14).Gain(2.6).Shape(t => 0.65 + 0.35 * loud(t)), 0,
                4 - hz / 150, pan)
               .Add(Source.Pink(LAP, seed + 5, true).Band(t => hz * 1.6 * (1 + 0.13 * gust(t)), 1), 0, -14, -pan);
        }
        Tone drum = Source.Sine(LAP, Fit(73.4), 0, true)
            .Shape(t => Math.Exp(-7 * (t * 1.5 - Math.Floor(t * 1.5))) * Math.Min(1, (t * 1.5 - Math.Floor(t * 1.5)) * 40));
        return mix.Add(drum, 0, -13).Add(Source.Brown(LAP, 424, true).Band(140, 0.7), 0, -10);
    }

    /// <summary>Two engines that were never meant to meet. One of them misses a beat.</summary>
    public static Mix Ravel()
    {
        var mix = new Mix(LAP, true);
        double left = Fit(11), right = Fit(7.25);
        Curve Stutter(double rate, int miss) => t =>
        {
            double turn = t * rate;
            int beat = (int)turn;
            double part = turn - beat;
            return beat % miss == miss - 1 ? 0.12 : 0.3 + 0.7 * Math.Exp(-3 * part) * Math.Min(1, part * 25);
        };
        mix.Add(Source.Osc(Wave.Saw, LAP, Fit(61.5), 0, true).Shape(Stutter(left, 11)).Drive(5).Band(330, 0.6), 0, 0, -0.8)
           .Add(Source.Osc(Wave.Square, LAP, Fit(87.25), 0, true).Shape(Stutter(right, 29)).Drive(4).Band(560, 0.7), 0, -2, 0.8)
           .Add(Source.Osc(Wave.Saw, LAP, Fit(61.5), 0, true).Low(150), 0, -5);
        Curve rattle = Stutter(left, 4);
        return mix.Add(Source.White(LAP, 431, true).Shape(rattle).Band(1700, 5), 0, -9, -0.6)
            .Add(Source.Pink(LAP, 432, true).Band(900, 0.8), 0, -11, 0.5);
    }

    /// <summary>The missing thing: overtones without their root, a Lamp's bell in crumbs, breathing in instead of out.</summary>
    public static Mix Ullage()
    {
        double root = Fit(41.25);
        Tone bell = Lamp(E * 2, 1, 445).Backwards().Low(2400);
        Mix mix = new Mix(LAP, true).Add(Bodies.Cloud(bell, LAP, 0.35, 16, 0.3, 446, true), 0, -19);
        Curve inhale = t => { double part = t * 0.5 - Math.Floor(t * 0.5); return Math.Pow(part, 2.2) * Curves.Smooth((1 - part) / 0.06); };
        for (int side = -1; side <= 1; side += 2)
        {
            foreach (int n in new[] { 3, 4, 7, 11 })
            {
                Curve gone = Curves.Wander(0.75, 440 + n + side, LAP);
                mix.Add(Source.Sine(LAP, Fit(root * n + side * 0.5), n * 0.2, true).Shape(t => 0.5 + 0.5 * gone(t)), 0, -5 - n, side * 0.7);
            }
            mix.Add(Source.Pink(LAP, 441 + side, true).Comb(t => 0.0021 + 0.0009 * Math.Sin(t / LAP * Math.Tau + side), -0.75)
                .Band(t => 500 + 900 * inhale(t), 1.2)
                .Shape(inhale), 0, -1, side * 0.8);
        }
        return mix;
    }
}
