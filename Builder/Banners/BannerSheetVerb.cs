/*
 * Runs the build steps that banners need, without the rest of the build, and tiles the resulting
 * JPEG pictures into one sheet. Problems that the steps report are printed even if no banner came
 * out, in which case no file is written.
 */
namespace Builder;

/// <summary>Shows banners side by side, to judge a recipe without starting the game.</summary>
public sealed class BannerSheetVerb : IVerb
{
    public string Name => "banner-sheet";
    public string Help => "FILE.png [NAME …]  draws the pictures behind live events, or those with one of the names";

    public int Run(string[] arguments)
    {
        if (arguments is not [var file, .. var names])
            return Verb.Fail($"{Name} {Help}");

        Pipeline.StartEngine([]);
        var build = ContentBuild.FromFolder(Pipeline.ContentFolder);
        // BannerStep looks in the build for ship meshes and the hull detail, and paints nothing
        // without the latter, so it runs last.
        new HullStep().Run(build);
        new TextureStep().Run(build);
        new BannerStep().Run(build);
        Picture32[] banners =
        [
            .. build.Files("ui/textures/offers/backgrounds", ".jpg")
                .Where(banner => names.Length == 0 || names.Any(banner.Name.Contains))
                .Select(banner => Backend.codec.Decode(banner.Bytes)!),
        ];
        if (banners.Length > 0)
            File.WriteAllBytes(file, Draw(banners));
        return BuildVerb.Print([.. build.Report.lines]);
    }

    private static byte[] Draw(Picture32[] banners)
    {
        // Five banners make 3 columns and 2 rows of 426 × 240 pixels.
        int columns = (int)MathF.Ceiling(MathF.Sqrt(banners.Length));
        int width = banners[0].width / columns, height = banners[0].height / columns;
        // Shrinks by taking each third pixel if there are 3 columns: pixel (500, 300) shows the
        // fifth banner at (222, 180). Cells past the last banner keep the default colour.
        return Painter.Pixels(width * columns, height * ((banners.Length + columns - 1) / columns), (x, y) =>
            banners.ElementAtOrDefault(y / height * columns + x / width)?[x % width * columns, y % height * columns] ?? default(Color));
    }
}
