namespace Game.UI;

public enum TextAnchor { UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight }

/// <summary>One glyph of a <see cref="BitmapFont"/>, in pixels of its page from the top left.</summary>
/// <param name="Offset">From the pen and the top of the line.</param>
public sealed record BitmapChar(int Id, Vector2 Position, Vector2 Size, Vector2 Offset, float XAdvance, int Page = 0);

/// <summary>How much closer or farther the second of two neighbours stands, in pixels of the font.</summary>
public sealed record BitmapCharKerning(int FirstChar, int SecondChar, float Amount);
