namespace Builder;

public enum Tone { Base, Dark, Accent, Metal, Hazard, Glass, Glow }

/// <summary>
/// What a surface is made of. Gloss 0 is chalk and 1 glass. A glow above 0 shines by itself; one below 0 draws hazard stripes, a pair
/// of them from each whole number to the next.
/// </summary>
public readonly record struct Paint(Color Color, float Gloss = 0.35f, float Glow = 0)
{
    /// <summary>World units that a pair of stripes takes along either edge of a face.</summary>
    private const float STRIPES = 0.15f;

    /// <summary>Keeps the glow of all stripes below 0.</summary>
    private const int FAR = 1000;

    private static readonly Color s_bareMetal = new(0.86f, 0.87f, 0.88f);

    public Paint Shade(float factor) => this with { Color = Color * factor };

    /// <summary>With its stripes, if it has any, aslant across a face.</summary>
    /// <param name="place">On that face, in world units.</param>
    public Paint StripedAt(Vector2 place) => Glow < 0 ? this with { Glow = (place.x + place.y) / STRIPES - FAR } : this;

    public Paint Worn(float amount) => this with { Color = Color.Lerp(Color, s_bareMetal, amount) };
}

/// <summary>The colours of a faction: about six parts base, three dark, one accent.</summary>
public sealed record Livery(Color Base, Color Dark, Color Accent, Color Metal, Color Glow, float Gloss)
{
    public static readonly Livery Plain =
        new(Color.gray, Color.gray * 0.4f, Color.white, new Color(0.38f, 0.39f, 0.4f), Color.white, 0.38f);

    public Paint this[Tone tone] => tone switch
    {
        Tone.Dark => new Paint(Dark, Gloss + 0.04f),
        Tone.Accent => new Paint(Accent, Gloss + 0.07f),
        Tone.Metal => new Paint(Metal, 0.6f),
        Tone.Hazard => new Paint(Accent, Gloss + 0.07f, -1),
        Tone.Glass => new Paint(new Color(0.05f, 0.08f, 0.12f), 1),
        Tone.Glow => Light(0.8f),
        _ => new Paint(Base, Gloss),
    };

    public Livery With(TemplateNode node) => new(
        node.Take("base", Base),
        node.Take("dark", Dark),
        node.Take("accent", Accent),
        node.Take("metal", Metal),
        node.Take("glow", Glow),
        node.Take("gloss", Gloss));

    public Paint Light(float strength) => new(Glow, 0.2f, strength);
}
