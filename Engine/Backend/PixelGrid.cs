namespace Engine;

/// <summary>
/// The desktop measures a window in points, from the top left. On a dense screen each point holds several of the pixels that the picture is
/// made of, and those are counted from the bottom left.
/// </summary>
internal readonly record struct PixelGrid((int Width, int Height) Points, (int Width, int Height) Pixels)
{
    public float PixelsPerPoint => (float)Pixels.Width / Points.Width;

    public Vector2 PixelAt(Vector2 point) =>
        new(point.x * Pixels.Width / Points.Width, Pixels.Height - point.y * Pixels.Height / Points.Height);

    /// <summary>How large the window must be for a picture of that size.</summary>
    public (int Width, int Height) PointsFor(int width, int height) =>
        ((int)MathF.Round(width / PixelsPerPoint), (int)MathF.Round(height / PixelsPerPoint));
}
