using static Builder.Sounds.Parts;

namespace Builder.Sounds;

public enum Faction { Ormund, Selhane, Tavrik, Ravel, Ullage }

/// <summary>Any shot in the manner of a faction: five times the arsenal for one recipe each.</summary>
public static class Factions
{
    public static Mix Dress(Mix shot, Faction faction) => faction switch
    {
        // Something heavy slides back into place.
        Faction.Ormund => shot.Both(t => t.Bell(150, 6).Low(3200))
            .Add(Bodies.Strike(0.5, 240, Bodies.Plate, 0.0004, 500, 0.35), 0.12, -5, -0.2)
            .Add(Bodies.Strike(0.2, 610, Bodies.Brass, 0.0002, 501, 0.6), 0.21, -7, 0.2),

        // The shot is a note, and the note was meant.
        Faction.Selhane => shot.Both(t => t.High(240)).Add(Lamp(A * 2, 0.35, 502), 0, -6, -0.4).Add(Lamp(E * 4, 0.35, 503), 0.01, -8, 0.4)
            .In(Space.Glasshouse, -14),

        // A knock on bone, and wind closing the gap.
        Faction.Tavrik => shot.Both(t => t.High(190)).Add(Bodies.Strike(0.2, 470, Bodies.Wood, 0.0004, 504, 1.5), 0, 1)
            .Add(Swish(0.5, Curves.Slide(3800, 1200, 0.15), Curves.Swell(0.04, 0.5, 0.42), 505, 7), 0.02, 1, 0.3),

        // Two halves of different guns, welded, and not fired by the same finger.
        Faction.Ravel => new Mix(shot.Seconds * 1.1 + 0.1)
            .Add(shot.Left.Copy().Speed(0.86).Gain(0.7).Drive(4), 0, -4, -0.55)
            .Add(shot.Right.Copy().Speed(1.2).Gain(0.7).Drive(3), 0.085, -4, 0.55)
            .Add(Bodies.Strike(0.4, 830, Bodies.Brass, 0.0001, 506, 0.8), 0.15, -8, 0.6),

        // Hollow, and then somebody drinks up what is left of it.
        Faction.Ullage => Drunk(shot),
        _ => shot
    };

    private static Mix Drunk(Mix shot)
    {
        Mix rest = shot.Copy().Both(t => t.Shape(Curves.Hit(0.02, 0.5)).Backwards().Low(1800));
        double end = rest.Seconds;
        var sip = new Mix(new Tone(rest.Left.Data[Tone.Count(Math.Max(0, end - 0.4))..]),
            new Tone(rest.Right.Data[Tone.Count(Math.Max(0, end - 0.4))..]));
        return shot.Both(t => t.Comb(_ => 0.0011, -0.7, 0.55).Low(6500).Shape(Curves.Hit(0.001, 0.5)))
            .Add(sip.Both(t => t.Fade(0.05, 0.01)), 0.12, -5);
    }
}
