namespace Builder;

/// <summary>One way in which a hull is built: its own, or one of its skins.</summary>
/// <param name="Suffix">What is added to the hull's name.</param>
/// <param name="Engine">The id of its exhaust; 0 for scenery, which needs no ship template.</param>
/// <param name="Extras">The parts that only this look has.</param>
public sealed record HullLook(string Suffix, Livery Livery, PlateStyle Plates, int Engine, IReadOnlyList<HullPart> Extras)
{
    public static readonly HullLook Plain = new("", Livery.Plain, PlateStyle.Plain, 0, []);

    /// <summary>This look with what a tag says differently.</summary>
    public HullLook With(TemplateNode node) =>
        this with { Livery = Livery.With(node), Plates = Plates.With(node), Engine = node.Take("engine", Engine) };
}
