/*
 * Checks how SVG drawings become sprites on atlas pages. The first test reads two drawings, packs
 * and encodes them, and decodes the page again to compare pixels and slice data; the second runs
 * the whole AtlasStep over good and broken sources and looks at its report and output files.
 */
using Builder;

namespace Tests;

public sealed class AtlasStepTests : EngineTest
{
    private static SourceFile Drawing(string path, string fill, string attributes = "width='20' height='10'") => SourceFile.FromText(
        $"ui/atlases/{path}.svg",
            $"<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 20 10' {attributes}><path d='M0 0H20V10H0Z' {fill}/></svg>");

    [Test]
    public void SpritesKeepTheirPixelsAndSlicesAndTheirEdgesAreRepeated()
    {
        var plate = SpriteSource.Read(
            Drawing("a/plate", "fill='#F00' opacity='0.5'", "width='40' height='20' data-border='1 2 3 4' data-bleed='1 0 0 0'"), 2);
        var other = SpriteSource.Read(Drawing("a/other", "fill='#00F'"), 2);
        var page = new AtlasPage([other, plate]);
        Picture32 picture = Backend.codec.Decode(page.Encode())!;
        Color32 At(Vector2 pixel) => picture.pixels[(int)pixel.y * picture.width + (int)pixel.x];

        SpriteData data = page.DataOf(plate);
        // The view box of 20 x 10 is drawn at 40 x 20 and doubled again, so one unit is 4 pixels.
        // The bleed of 1 cuts 80 down to 76, and the border 1 2 3 4 becomes 4 8 12 16.
        Assert.That((data.size, data.border), Is.EqualTo((new Vector2(76, 40), new Vector4(4, 8, 12, 16))));
        // Points 3 pixels outside the area must repeat the edge. Red is 128 and not 255 because
        // colour is stored multiplied by its alpha.
        Assert.That(new[] { At(data.area.center), At(data.area.min - Vector2.one * 3), At(data.area.max + Vector2.one * 3) },
            Is.All.EqualTo(new Color32(128, 0, 0, 128)));
        Assert.That(At(page.DataOf(other).area.min), Is.EqualTo(new Color32(0, 0, 255)));
    }

    [Test]
    public void ABrokenDrawingIsNamedAndTheRestIsBaked()
    {
        // The second drawing has an unclosed attribute and the third gives two border values where
        // four are needed.
        var build = new ContentBuild(Drawing("kit/good", "fill='#FFF'"), Drawing("icons/bad", "fill='"),
            Drawing("ships/odd", "", "data-border='1 2'"));
        new AtlasStep().Run(build);
        Assert.That(build.Report.lines.Select(line => line.Split(':')[0]),
            Is.EqualTo(new[] { "Content/ui/atlases/icons/bad.svg", "Content/ui/atlases/ships/odd.svg" }));
        Assert.That(build.Files("builtin").Select(file => file.Name), Is.EquivalentTo(new[] { "kit", "kit-page", "kit@2", "kit-page@2" }));
    }
}
