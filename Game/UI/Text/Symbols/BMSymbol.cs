namespace Game.UI;

/// <summary>A picture in a line of text. A sprite is as high as the font; a texture keeps its pixels.</summary>
/// <param name="sequence">The token, with its brackets.</param>
/// <param name="size">Of the sprite with its padding, or of the texture.</param>
public sealed class BMSymbol(string sequence, Vector2 size) : ISymbol
{
    /// <summary>What keeps a sprite apart from the figures beside it, in font sizes.</summary>
    private const float BEARING = 0.12f, PICTURE_BEARING = 0.22f;

    public string sequence { get; } = sequence;
    public Atlas? atlas { get; init; }
    public string spriteName { get; init; } = "";
    public string textureName { get; init; } = "";
    public Vector2 positionOffset { get; init; }
    public float scale { get; init; } = 1;
    public Color color { get; init; } = Color.white;

    /// <summary>The picture of an item, which keeps its colours in any label.</summary>
    public bool IsPicture { get; init; }
    public bool IsTexture => textureName.Length > 0;

    string ISymbol.token => sequence;
    int ISymbol.offsetY => 0;

    public int Width(int fontSize) => IsTexture ? (int)size.x : (int)(size.x * fontSize / size.y);

    public int Height(int fontSize) => IsTexture ? (int)size.y : fontSize;

    public int Bearing(int fontSize) => IsTexture ? 0 : (int)MathF.Round((IsPicture ? PICTURE_BEARING : BEARING) * fontSize);

    public int Advance(int fontSize) => Width(fontSize) + 2 * Bearing(fontSize);
}
