/*
 * Renders small ships into icons and judges them by their pixels. Icon takes a recipe through the
 * hull step to a mesh and from there to a Film, and Where collects the places whose colour meets a
 * condition. The tones are chosen to be told apart: a bluish grey hull, red accents and green
 * engine light. In the film x runs right and y runs down.
 */
using Builder;

namespace Tests;

public sealed class ShipPortraitTests : EngineTest
{
    private const int WIDTH = 96, HEIGHT = 72;
    private const string DECK = """<block size="1 0.05 1" taper="1" tone="base"/>""";

    [TestCase(1), TestCase(40)]
    public void AShipOfAnySizeFillsItsIconAndPointsToTheLowerLeft(float length)
    {
        // The red ball sits at z = 1, the bow, so finding red tells where the ship points.
        Film icon = Icon("""<block size="0.1 0.1 2" taper="1" tone="base"/><orb at="0 0 1" radius="0.2" tone="accent"/>""", length);
        List<Vector2> solid = Where(icon, color => color.a > 0.9f);
        // A width of 82 to 92 of the 96 pixels, for a length of 1 as for 40, shows that the view
        // is fitted to the ship.
        Assert.That(solid.Max(place => place.x) - solid.Min(place => place.x), Is.InRange(WIDTH * 0.85f, WIDTH - 4));
        Assert.That(Where(icon, IsRed), Is.Not.Empty.And.All.Matches<Vector2>(place => place is { x: < WIDTH / 2, y: > HEIGHT / 3 }));
        Assert.That(icon[WIDTH - 8, HEIGHT - 8].a, Is.Zero.Within(1e-4f));
    }

    [TestCase("0 0.1 0", true)]
    [TestCase("0 -0.1 0", false)]
    public void TheNearerPartHidesTheOtherWhicheverIsBuiltFirst(string place, bool isSeen)
    {
        string ball = $"""<orb at="{place}" radius="0.08" tone="accent"/>""";
        // The view is from above, so the ball over the deck shows and the one under it does not.
        // Both build orders must agree, or parts would be painted over each other by order instead
        // of depth.
        Assert.That(new[] { DECK + ball, ball + DECK }.Select(parts => Where(Icon(parts), IsRed).Count > 0), Is.All.EqualTo(isSeen));
    }

    [Test]
    public void APartCastsItsShadowOnTheDeck()
    {
        Film bare = Icon(DECK);
        Film shaded = Icon(DECK + """<orb at="0 0.17 0.1" radius="0.1" tone="accent"/>""");
        // Keeps solid pixels of the hull: base has more blue than red, which leaves out the red
        // ball itself.
        IEnumerable<Vector2> shadow = Where(shaded, color => color.a > 0.99f && color.r <= color.b)
            .Where(place => shaded[(int)place.x, (int)place.y].g < bare[(int)place.x, (int)place.y].g * 0.75f);
        // Pixels are compared place by place, which works only while the ball does not change how
        // the ship is framed.
        Assert.That(shadow.Count(), Is.InRange(10, 200));
    }

    [Test]
    public void AnEngineBurnsBehindTheShipInTheColourOfItsLight()
    {
        Film icon = Icon(DECK + """<nozzle at="0 0 -0.7" radius="0.1"/>""");
        // Flame adds light but hardly covers, hence a strong green with an alpha near zero.
        List<Vector2> flame = Where(icon, color => color is { a: < 0.1f, g: > 0.3f } && color.g > 2 * color.r);
        Assert.That(flame, Has.Count.GreaterThan(10).And.All.Matches<Vector2>(place => place is { x: > WIDTH / 2, y: < HEIGHT / 2 }));
    }

    [Test]
    public void LightThatCoversNothingSurvivesInTheFile()
    {
        // A PNG can't hold colour with no alpha, so alpha is raised to the brightest channel, 0.4
        // * 255 = 102, and the colour is divided by it: 0.4 / 0.4 gives 255 and 0.2 / 0.4 gives
        // 128.
        Picture32 picture = Backend.codec.Decode(Film.Of(1, 1, (_, _) => new Color(0.4f, 0.2f, 0, 0)).ToPng())!;
        Assert.That(picture[0, 0], Is.EqualTo(new Color32(255, 128, 0, 102)));
    }

    private static bool IsRed(Color color) => color.r > 0.3f && color.r > 2 * color.g;

    private static List<Vector2> Where(Film film, Func<Color, bool> holds) =>
        [.. from x in Enumerable.Range(0, film.Width) from y in Enumerable.Range(0,
            film.Height) where holds(film[x, y]) select new Vector2(x, y)];

    private static Film Icon(string parts, float length = 4)
    {
        string recipe = $"""<hull length="{length}" base="#8080A0" accent="#FF0000" glow="#00FF00">{parts}</hull>""";
        var build = new ContentBuild(SourceFile.FromText("ships/test.hull", recipe));
        new HullStep().Run(build);
        // A single grey pixel as the detail texture keeps patterns out of the colours that the
        // tests measure.
        var plainDetail = new Picture32(1, 1, [128, 128, 128, 255]);
        return new ShipPortrait(MeshFile.Read(build.Find("ships/test.mesh")!.Bytes), plainDetail).Icon(WIDTH, HEIGHT);
    }
}
