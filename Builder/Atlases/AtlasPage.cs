using SkiaSharp;

namespace Builder;

/// <summary>Sprites packed on shelves of one texture.</summary>
public sealed class AtlasPage
{
    private const int LARGEST = 4096;

    // Each sprite's edge is repeated this far, and cells lie on a grid of twice that, so that smaller copies of the page don't mix
    // neighbours.
    private const int MARGIN = 4, GRID = 2 * MARGIN;

    private readonly Dictionary<SpriteSource, SKPointI> m_cells = [];

    /// <exception cref="InvalidDataException">They don't fit.</exception>
    public AtlasPage(IReadOnlyCollection<SpriteSource> sprites)
    {
        long area = sprites.Sum(sprite => (long)Cell(sprite.Pixels.Width) * Cell(sprite.Pixels.Height));
        int least = Math.Max(sprites.Max(sprite => Cell(sprite.Pixels.Width)), (int)(Math.Sqrt(area) * 0.75));
        Width = Math.Min((int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)least), LARGEST);

        int x = 0, y = 0;
        foreach (SpriteSource sprite in sprites.OrderByDescending(sprite => sprite.Pixels.Height))
        {
            if (x + Cell(sprite.Pixels.Width) > Width)
                (x, y) = (0, Height);
            m_cells[sprite] = new SKPointI(x + MARGIN, y + MARGIN);
            x += Cell(sprite.Pixels.Width);
            Height = Math.Max(Height, y + Cell(sprite.Pixels.Height));
            if (x > LARGEST || Height > LARGEST)
                throw new InvalidDataException($"the sprites need more than {LARGEST} x {LARGEST} pixels; move some into another atlas");
        }
    }

    public int Width { get; }
    public int Height { get; }

    public SpriteData DataOf(SpriteSource sprite) => new()
    {
        name = sprite.Name,
        area = new Rect(m_cells[sprite].X, m_cells[sprite].Y, sprite.Pixels.Width, sprite.Pixels.Height),
        border = sprite.Border,
        padding = -sprite.Bleed,
    };

    /// <summary>A PNG file whose colours stay multiplied by their alpha, or a photograph, which has none.</summary>
    public byte[] Encode(bool isPhotograph = false)
    {
        using SKBitmap page = SpriteSource.NewBitmap(Width, Height);
        using (var canvas = new SKCanvas(page))
        {
            foreach ((SpriteSource sprite, SKPointI at) in m_cells)
            {
                using SKShader edges =
                    sprite.Pixels.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, SKMatrix.CreateTranslation(at.X, at.Y));
                using var paint = new SKPaint { Shader = edges, BlendMode = SKBlendMode.Src };
                canvas.DrawRect(at.X - MARGIN, at.Y - MARGIN, Cell(sprite.Pixels.Width), Cell(sprite.Pixels.Height), paint);
            }
        }

        if (isPhotograph)
            return Photograph.Encode(page);

        // Called straight, the pixels are written as they are.
        using SKPixmap pixels = page.PeekPixels().WithAlphaType(SKAlphaType.Unpremul);
        using SKData file = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.AllFilters, 9))!;
        return file.ToArray();
    }

    private static int Cell(int size) => (size + 2 * MARGIN + GRID - 1) / GRID * GRID;
}
