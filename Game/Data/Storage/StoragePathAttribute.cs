namespace Game.Data;

/// <summary>
/// Where a design asset lies in the game-data bundle, without extension. It is also where its source lies below
/// <c>Content/</c>: the builder packs one asset for each class that carries this mark.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class StoragePathAttribute(string path) : Attribute
{
    public string Path { get; } = path;
}
