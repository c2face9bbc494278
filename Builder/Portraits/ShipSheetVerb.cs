/*
 * Runs the hull and texture steps over the content folder, then tiles icons of the chosen hulls
 * into one PNG. Run picks the hulls and writes the file; Draw settles the grid first, because the
 * size of an icon follows from the number of columns.
 */
namespace Builder;

/// <summary>Shows ships side by side as their icons show them, to judge a recipe without starting the game.</summary>
public sealed class ShipSheetVerb : IVerb
{
    private const int WIDTH = 1920;

    private static readonly Color s_ground = new(0.1f, 0.15f, 0.25f);

    public string Name => "ship-sheet";
    public string Help => "FILE.png [NAME …]  draws all ships, or those with one of the names in their path, in the order of their paths";

    public int Run(string[] arguments)
    {
        if (arguments is not [var file, .. var names])
            return Verb.Fail($"{Name} {Help}");

        Pipeline.StartEngine([]);
        var build = ContentBuild.FromFolder(Pipeline.ContentFolder);
        new HullStep().Run(build);
        new TextureStep().Run(build);
        SourceFile[] hulls = [.. build.Files(HullStep.SHIPS, ".mesh").Where(hull => names.Length == 0 || names.Any(hull.Path.Contains))];
        if (hulls.Length == 0)
            return Verb.Fail("No hull has such a name.");

        File.WriteAllBytes(file, Draw(hulls, build.Find(HullDetail.PATH)!).ToPng());
        return BuildVerb.Print([.. build.Report.lines]);
    }

    private static Film Draw(SourceFile[] hulls, SourceFile detail)
    {
        // Ten hulls give 4 columns of 480 pixels and 3 rows. With 7 columns the division leaves
        // 274, so the sheet is 1918 wide, not 1920.
        int columns = (int)MathF.Ceiling(MathF.Sqrt(hulls.Length));
        int width = WIDTH / columns, height = width * ShipPortrait.ICON_HEIGHT / ShipPortrait.ICON_WIDTH;
        // Icons are drawn in parallel but must keep the order of the hulls, as their index decides
        // their cell.
        Film[] icons = [.. hulls.AsParallel().AsOrdered().Select(hull => PortraitStep.Of(hull, detail).Icon(width, height))];
        // Cells after the last icon have no film and show the bare ground.
        return Film.Of(width * columns, height * ((hulls.Length + columns - 1) / columns), (x, y) =>
            Film.Over(icons.ElementAtOrDefault(y / height * columns + x / width)?[x % width, y % height] ?? Color.clear, s_ground));
    }
}
