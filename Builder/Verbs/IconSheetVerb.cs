/*
 * Draws all pictures of the chosen folders into one PNG, in a grid on a plain ground. It first
 * runs the steps that generate icons, then gathers the files, and Draw scales each into its cell.
 * The build's report is printed at the end, so a fault gives code 1 although the sheet is written.
 */
using SkiaSharp;

namespace Builder;

/// <summary>Shows icons side by side, to see whether they belong together.</summary>
public sealed class IconSheetVerb : IVerb
{
    private const int CELL = 70, MARGIN = 4, COLUMNS = 18;

    private static readonly SKColor s_ground = new(26, 38, 64);

    public string Name => "icon-sheet";
    public string Help =>
        "FILE.png [FOLDER …]  draws the icons of abilities, items, the interface and quests, " +
        "or the pictures of those atlases and texture folders";

    public int Run(string[] arguments)
    {
        if (arguments is not [var file, .. var folders])
            return Verb.Fail($"{Name} {Help}");

        Pipeline.StartEngine([]);
        var build = ContentBuild.FromFolder(Pipeline.ContentFolder);
        // These steps come before the search for files below, so that it can also find the icons
        // they generate.
        new ItemIconStep().Run(build);
        new QuestIconStep().Run(build);
        new MedalStep().Run(build);
        new HeapStep().Run(build);
        string[] shown = folders is [] ? ["icons_abilities", "icons_items", "icons", "questicones"] : folders;
        // Each name is looked up both as an atlas and as a texture folder, so the caller need not
        // know which it is.
        SourceFile[] icons = [.. shown.SelectMany(name => build.Files(Atlas.FOLDER + name).Concat(build.Files("ui/textures/" + name)))];
        if (icons.Length == 0)
            return Verb.Fail("No folder has such a name.");

        using SKBitmap sheet = Draw(icons);
        using SKData png = sheet.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, png.ToArray());
        return BuildVerb.Print([.. build.Report.lines]);
    }

    private static SKBitmap Draw(SourceFile[] icons)
    {
        // The number of rows is rounded up: 19 icons give (19 + 17) / 18 = 2 rows, 140 pixels. The
        // caller owns the bitmap and disposes of it.
        SKBitmap sheet = SpriteSource.NewBitmap(COLUMNS * CELL, (icons.Length + COLUMNS - 1) / COLUMNS * CELL);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(s_ground);
        foreach ((int place, SourceFile icon) in icons.Index())
        {
            using SKBitmap pixels = SpriteSource.Read(icon, 1).Pixels;
            using var image = SKImage.FromBitmap(pixels);
            // Icon 19, counted from 0, goes to column 1 of row 1, at 74, 74, in a square of 62
            // pixels.
            var cell =
                SKRect.Create(place % COLUMNS * CELL + MARGIN, place / COLUMNS * CELL + MARGIN, CELL - 2 * MARGIN, CELL - 2 * MARGIN);
            canvas.DrawImage(image, cell.AspectFit(pixels.Info.Size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        return sheet;
    }
}
