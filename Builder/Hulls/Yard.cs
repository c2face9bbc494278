namespace Builder;

/// <summary>What a part is built with.</summary>
/// <param name="Scale">World units for one unit of the recipe, which is half the ship's length.</param>
/// <param name="Halved">Only one side of the hull is built, so bodies must be closed at the mirror plane.</param>
public sealed record Yard(float Scale, Livery Livery, PlateStyle Plates, Random Random, bool Halved)
{
    public HullMesh Mesh { get; init; } = new();

    public float Between(float from, float to) => from + (to - from) * Random.NextSingle();

    public bool Chance(float share) => Random.NextSingle() < share;
}
