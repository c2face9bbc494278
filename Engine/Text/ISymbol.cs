namespace Engine;

/// <summary>A picture that stands in a line of text for a bracketed token. The text makes room; somebody else draws it.</summary>
public interface ISymbol
{
    string token { get; }
    float scale { get; }
    int offsetY { get; }

    /// <summary>The room before the picture, which the advance counts too.</summary>
    int Bearing(int fontSize);
    int Width(int fontSize);
    int Height(int fontSize);
    int Advance(int fontSize);
}

/// <summary>A printed symbol and the first of its four vertices: bottom left, top left, top right, bottom right.</summary>
public struct SymbolQuad
{
    public ISymbol symbol;
    public int firstVertex;
}
