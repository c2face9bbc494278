namespace Engine;

/// <summary>One sprite as an asset of its own: a part of an atlas, or a whole texture.</summary>
public sealed class SpriteAsset(Atlas atlas, string sprite) : Asset
{
    private const string WHOLE = "whole";
    private const float PIXELS_PER_UNIT = 100;

    public SpriteAsset(Texture whole)
        : this(new Atlas(whole, 1, [new SpriteData { name = WHOLE, area = new Rect(0, 0, whole.width, whole.height) }]), WHOLE) =>
        name = whole.name;

    public Atlas? atlas { get; } = atlas;
    public string sprite { get; } = sprite;

    /// <summary>The space that it fills in a world, from its lower left corner on. Widgets show it in sizes of their own.</summary>
    public Rect bounds => new(Vector2.zero, (atlas?.Get(sprite)?.size ?? Vector2.zero) / PIXELS_PER_UNIT);

    /// <summary>The sprite "atlas/name", or else the whole texture of that name.</summary>
    public static SpriteAsset? Find(string name) =>
        Atlas.Locate(name) is var (atlas, data) ? new SpriteAsset(atlas, data.name) { name = data.name }
        : Assets.Find<Texture>(name) is { } whole ? new SpriteAsset(whole)
        : null;
}
