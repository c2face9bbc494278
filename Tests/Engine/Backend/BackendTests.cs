/*
 * Checks the parts between the engine and the machine: the picture codec, the mapping of points to
 * pixels, the size of a new window, key states, links and window events. The codec is tested
 * against SkiaSharp as an independent reader and writer. The tests of input and window drive
 * Backend.input and the NullWindow directly, and Frames lets the engine take up what changed.
 */
namespace Tests;

public sealed class BackendTests : EngineTest
{
    [Test]
    public void ATextureSurvivesItsFileWithTheBottomRowFirst()
    {
        var texture = new Texture(1, 2);
        // A texture takes its bottom row first, so the reddish pixel is the top one. The codec's
        // picture counts from the top and has it at [0, 0].
        texture.Write([new Color32(1, 2, 3, 4), new Color32(250, 0, 0)]);
        byte[] file = texture.Encode(ImageKind.Png, 0);

        Assert.That(Texture.Decode(file)!.Read(), Is.EqualTo(texture.Read()));
        Assert.That(Backend.codec.Decode(file)![0, 0].r, Is.EqualTo(250));
        // Twenty bytes end inside the PNG header; the answer to that is null, not an exception.
        Assert.That(Texture.Decode(file[..20]), Is.Null);
    }

    [Test]
    public void AnotherProgramReadsOurJpeg()
    {
        var picture = new Picture32(21, 13);
        // Red rises to 240 across and green to 228 down, while blue jumps at column 9, so swapped
        // channels or a flipped picture would give large errors.
        for (int i = 0; i < picture.pixels.Length; i++)
            picture.pixels[i] = new Color32((byte)(i % 21 * 12), (byte)(i / 21 * 19), (byte)(i % 21 < 9 ? 30 : 220));

        using var read = SkiaSharp.SKBitmap.Decode(Backend.codec.Encode(picture, ImageKind.Jpeg, 95));
        IEnumerable<int> errors =
            read.Pixels.Zip(picture.pixels.ToArray(), (a, b) => Math.Abs(a.Red - b.r) + Math.Abs(a.Green - b.g) + Math.Abs(a.Blue - b.b));
        // Zip stops at the shorter sequence, so the size is checked as well. The limit of 20 is
        // for the three channels of a pixel together, as JPEG loses a little.
        Assert.That((read.Width, read.Height), Is.EqualTo((21, 13)));
        Assert.That(errors.Max(), Is.LessThan(20));
    }

    /// <summary>
    /// Gray8 holds one value for the three colours and Rgb888x no alpha, hence the equal colours
    /// and the 255 in their cases.
    /// </summary>
    [TestCase(SkiaSharp.SKColorType.Gray8, 90, 90, 90, 255)]
    [TestCase(SkiaSharp.SKColorType.Rgb888x, 200, 90, 10, 255)]
    [TestCase(SkiaSharp.SKColorType.Rgba8888, 200, 90, 10, 128)]
    public void APictureOfAnyKindOfPixelIsRead(SkiaSharp.SKColorType kind, byte red, byte green, byte blue, byte alpha)
    {
        using var drawn = new SkiaSharp.SKBitmap(3, 2, kind, SkiaSharp.SKAlphaType.Unpremul);
        drawn.Erase(new SkiaSharp.SKColor(red, green, blue, alpha));
        using SkiaSharp.SKData file = drawn.Encode(SkiaSharp.SKEncodedImageFormat.Png, 100);

        Picture32 read = Backend.codec.Decode(file.ToArray())!;
        Assert.That((read.width, read.height), Is.EqualTo((3, 2)));
        Assert.That(read.pixels.ToArray(), Is.All.EqualTo(new Color32(red, green, blue, alpha)));
    }

    [TestCase(1280, 720, 1280, 720, ExpectedResult = "(320, 540), 1920 x 1080", TestName = "a point is a pixel")]
    [TestCase(1280, 720, 2560, 1440, ExpectedResult = "(640, 1080), 960 x 540", TestName = "on a dense screen it holds two by two")]
    [TestCase(1280, 720, 1920, 1080, ExpectedResult = "(480, 810), 1280 x 720", TestName = "or one and a half")]
    public string AQuarterFromTheTopLeftAndTheWindowForAFullPicture(int points, int pointsDown, int pixels, int pixelsDown)
    {
        // Points count down from the top and pixels up from the bottom. With 1.5 pixels to a
        // point, (320, 180) becomes 480 across and 1080 - 270 = 810 up, and a picture of 1920 x
        // 1080 pixels needs 1280 x 720 points.
        var grid = new PixelGrid((points, pointsDown), (pixels, pixelsDown));
        Vector2 pixel = grid.PixelAt(new Vector2(points / 4f, pointsDown / 4f));
        (int width, int height) = grid.PointsFor(1920, 1080);
        return $"({pixel.x}, {pixel.y}), {width} x {height}";
    }

    /// <summary>
    /// The wanted size is multiplied by the scaling and then shrunk in proportion if it doesn't
    /// fit. In the cases that shrink, 100 times the scaling stays free in height: 2160 - 300 =
    /// 1860, and 1860 * 16 / 9 gives 3307.
    /// </summary>
    [TestCase(1920, 1080, 1, ExpectedResult = "1280 x 720")]
    [TestCase(3840, 2160, 2, ExpectedResult = "2560 x 1440", TestName = "a dense screen shows it no smaller")]
    [TestCase(3840, 2160, 3, ExpectedResult = "3307 x 1860", TestName = "but its title and the desktop's bar have to find room")]
    [TestCase(1366, 768, 1, ExpectedResult = "1188 x 668", TestName = "also on a small laptop")]
    [TestCase(0, 0, 1, ExpectedResult = "1280 x 720", TestName = "an unknown screen counts as a usual one")]
    public string AWindowOpensAsLargeAsItsDesktopShowsThings(int width, int height, float scaling)
    {
        (int across, int down) = UsualSize.Fit((1280, 720), (width, height), scaling);
        return $"{across} x {down}";
    }

    [Test]
    public void AKeyTappedWithinOneFrameIsDownAndUpButNotHeld()
    {
        InputState input = Backend.input;
        input.Set(Key.Escape, true);
        // Released before a frame has passed. Down and Up must both remember it, or a quick tap
        // would be lost; the next frame clears them and the strokes.
        input.Set(Key.Escape, false);
        Assert.That((input.Down(Key.Escape), input.Up(Key.Escape), input.Held(Key.Escape)), Is.EqualTo((true, true, false)));
        Frames();
        Assert.That((input.Down(Key.Escape), input.strokes.Count), Is.EqualTo((false, 0)));
    }

    [TestCase("https://example.org/a b", ExpectedResult = "https://example.org/a%20b")]
    [TestCase("file:///etc/passwd", ExpectedResult = null)]
    [TestCase("--help", ExpectedResult = null)]
    public string? OnlyWebAddressesReachTheDesktop(string url)
    {
        App.OpenUrl(url);
        // The null window only notes the address, so null means that nothing was passed on.
        return ((NullWindow)Backend.window).openedUrl;
    }

    [Test]
    public void TheWindowReportsEachChangeOnce()
    {
        List<string> heard = [];
        void Resized() => heard.Add($"{Screen.width}");
        void Paused(bool on) => heard.Add($"paused {on}");
        Screen.resized += Resized;
        App.paused += Paused;
        var window = (NullWindow)Backend.window;
        window.Resize(800, 600);
        window.minimised = true;
        // Two frames, so that an event sent again in the second one would be heard.
        Frames(2);
        window.minimised = false;
        Frames(2);
        // The events are static and would go on calling these handlers after the test.
        Screen.resized -= Resized;
        App.paused -= Paused;
        Assert.That(heard, Is.EqualTo(new[] { "800", "paused True", "paused False" }));
    }
}
