using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Builder;

/// <summary>
/// A drawing or a picture as pixels whose colours are multiplied by their alpha, with what its file says about slicing it.
/// </summary>
/// <param name="Border">Left, bottom, right, top, in these pixels; like <paramref name="Bleed"/>.</param>
public sealed record SpriteSource(string Name, SKBitmap Pixels, Vector4 Border = default, Vector4 Bleed = default)
{
    /// <param name="scale">Pixels for each unit of the file's width and height.</param>
    /// <exception cref="InvalidDataException">The file is neither.</exception>
    public static SpriteSource Read(SourceFile file, float scale)
    {
        try
        {
            return file.Extension == ".svg" ? Draw(file, scale) : Decode(file, scale);
        }
        catch (Exception error) when (error is System.Xml.XmlException or FormatException)
        {
            throw new InvalidDataException(error.Message);
        }
    }

    public static SKBitmap NewBitmap(int width, int height)
    {
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        return bitmap;
    }

    private static SpriteSource Decode(SourceFile file, float scale)
    {
        using SKCodec codec = SKCodec.Create(new SKMemoryStream(file.Bytes)) ?? throw new InvalidDataException("this is no picture");
        var wanted = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using SKBitmap whole = SKBitmap.Decode(codec, wanted) ?? throw new InvalidDataException("the picture is damaged");
        SKImageInfo scaled = wanted.WithSize((int)MathF.Ceiling(wanted.Width * scale), (int)MathF.Ceiling(wanted.Height * scale));
        return new SpriteSource(file.Name, whole.Resize(scaled, new SKSamplingOptions(SKFilterMode.Linear)));
    }

    private static SpriteSource Draw(SourceFile file, float scale)
    {
        var root = XElement.Parse(file.Text);
        using var svg = new SKSvg();
        if (svg.FromSvg(file.Text) is not { CullRect.IsEmpty: false } drawing)
            throw new InvalidDataException("the drawing has no size");

        SKBitmap bitmap =
            NewBitmap((int)MathF.Ceiling(drawing.CullRect.Width * scale), (int)MathF.Ceiling(drawing.CullRect.Height * scale));
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(scale);
        canvas.DrawPicture(drawing);

        // Borders are measured in the drawing's own coordinates, which its width may scale.
        float pixelsPerUnit = Four(root, "viewBox").z is > 0 and var width ? bitmap.Width / width : scale;
        return new SpriteSource(file.Name, bitmap, Four(root, "data-border") * pixelsPerUnit, Four(root, "data-bleed") * pixelsPerUnit);
    }

    private static Vector4 Four(XElement root, string attribute) =>
        Array.ConvertAll(ValueParser.Words((string?)root.Attribute(attribute) ?? "0 0 0 0"),
            word => float.Parse(word, CultureInfo.InvariantCulture))
            is [var x, var y, var z, var w] ? new Vector4(x, y, z, w) : throw new FormatException($"{attribute} needs four numbers");
}
