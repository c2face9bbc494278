/*
 * Turns each entry of the heap lists into one PNG that shows a sprite several times, piled up as a
 * pyramid. Run checks an entry and looks up its sprite, and Emit asks the cache for the picture,
 * so that Draw runs only for a key the cache can't answer. Draw takes the places from Heap, in
 * units of one item's size, and scales them to the width of the picture.
 */
using System.Security.Cryptography;
using SkiaSharp;

namespace Builder;

/// <summary>Heaps up the pictures of goods from smaller ones, as <c>heaps.txt</c> says.</summary>
public sealed class HeapStep : IBuildStep
{
    private const string FOLDER = "ui/goods";
    private const int USUAL_WIDTH = 320;

    // The items of a layer lie this far apart, and the next layer this much higher, in shares of an item's width and height.
    private const float APART = 0.56f, HIGHER = 0.34f;

    // It draws the icons that other steps have made.
    public BuildStage Stage => BuildStage.AfterTables;

    public void Run(ContentBuild build)
    {
        // A sprite's name is its path below the atlas folder without the extension; of files that
        // differ only in that, the first counts. The names are gathered before any heap is
        // emitted, so no entry can pile up a heap from this run.
        var sprites = build.Files(Atlas.FOLDER)
            .GroupBy(file => Path.ChangeExtension(file.Path[Atlas.FOLDER.Length..], null))
            .ToDictionary(files => files.Key, files => files.First());
        foreach (SourceFile list in build.Take(FOLDER, "heaps.txt"))
        {
            // Lines are numbered before blank ones and comments drop out, so that errors point at
            // the true line.
            foreach ((int index, string line) in list.Text.Split('\n').Index().Where(entry => entry.Item.Trim() is [not '#', ..]))
            {
                int width = USUAL_WIDTH;
                if (ValueParser.Words(line) is not [var target, var name, var number, .. var rest]
                    || !int.TryParse(number, out int count) || count < 1
                    || (rest is [var wide] && (!int.TryParse(wide, out width) || width < 1)))
                    build.Report.Error(list.At(index + 1), "a heap needs a target, a sprite, how many of it, and perhaps a width");
                else if (!sprites.TryGetValue(name, out SourceFile? sprite))
                    build.Report.Error(list.At(index + 1), $"there is no sprite \"{name}\"{ContentReport.Suggest(name, sprites.Keys)}");
                else
                    Emit(build, target, sprite, count, width, list);
            }
        }
    }

    private static void Emit(ContentBuild build, string target, SourceFile sprite, int count, int width, SourceFile list)
    {
        // All that varies the drawing must be in the key; the target only names the result.
        byte[] key = [.. BitConverter.GetBytes(count), .. BitConverter.GetBytes(width), .. SHA256.HashData(sprite.Bytes)];
        build.Emit($"{target}.png", build.Cache().Get(key, () => Draw(sprite, count, width)), list);
    }

    private static byte[] Draw(SourceFile sprite, int count, int width)
    {
        List<SKPoint> places = Heap(count);
        float across = 1 + places.Max(place => place.X) - places.Min(place => place.X);
        using SKBitmap probe = SpriteSource.Read(sprite, 1).Pixels;
        float ratio = probe.Height / (float)probe.Width;
        // The tighter of two limits wins: with 5 square items at width 320, 307.2 / 2.12 ≈ 145
        // across against 230.4 / 1.34 ≈ 172 upwards, so 145.
        float item = Math.Min(width * 0.96f / across, width * 0.72f / ratio / (1 + places.Max(place => place.Y)));
        using SKBitmap one = SpriteSource.Read(sprite, item / probe.Width).Pixels;

        float high = item * ratio * (1 + places.Max(place => place.Y));
        using SKBitmap heap = SpriteSource.NewBitmap(width, (int)(width * 0.75f));
        using var canvas = new SKCanvas(heap);
        using var paint = new SKPaint
            { ImageFilter = SKImageFilter.CreateDropShadow(0, item * 0.03f, item * 0.05f, item * 0.04f, SKColors.Black.WithAlpha(130)) };
        // The upper edge of the lowest layer, with the whole pile centred; y grows downwards here,
        // so higher layers subtract from it.
        float bottom = (heap.Height + high) / 2 - one.Height;
        foreach (SKPoint place in places)
            canvas.DrawBitmap(one, width / 2f + place.X * item - one.Width / 2f, bottom - place.Y * one.Height,
                new SKSamplingOptions(SKFilterMode.Linear), paint);
        canvas.Flush();
        using SKData png = heap.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    /// <summary>A pyramid, from the bottom up: x from the middle, y upwards.</summary>
    private static List<SKPoint> Heap(int count)
    {
        // The smallest bottom layer whose pyramid holds them all: 5 items give ceil(2.7) = 3, in
        // layers of 3 and 2.
        int layer = (int)MathF.Ceiling((MathF.Sqrt(8 * count + 1) - 1) / 2);
        List<SKPoint> places = [];
        for (int up = 0; places.Count < count; up++, layer--)
        {
            // The last layer takes what is left: 4 items lie as 3 and 1.
            int wide = Math.Min(layer, count - places.Count);
            for (int i = 0; i < wide; i++)
                places.Add(new SKPoint((i - (wide - 1) / 2f) * APART, up * HIGHER));
        }

        return places;
    }
}
