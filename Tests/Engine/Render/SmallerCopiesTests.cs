/*
 * Checks the chain of ever smaller copies of a picture, both as it is calculated and as it is
 * handed over ready-made with a decoded picture.
 */
namespace Tests;

public sealed class SmallerCopiesTests
{
    /// <summary>
    /// In the first case 1, 2, 5 and 6 have the mean 3.5, rounded to 4, and 3, 4, 7 and 8 give 6;
    /// those two then give 5.
    /// </summary>
    [TestCase(4, 2, "1 2 3 4 5 6 7 8", "4 6 5", Description = "each is the mean of four, rounded, down to a single pixel")]
    [TestCase(5, 1, "10 20 90 30 40", "15 35 25", Description = "an odd side loses its middle")]
    [TestCase(1, 1, "7", "")]
    public void SmallerCopiesFollowEachOther(int width, int height, string pixels, string copies) =>
        Assert.That(string.Join(' ', Mipmaps.Make([.. pixels.Split(' ').Select(uint.Parse)], width, height)), Is.EqualTo(copies));

    [Test]
    public void CopiesMadeAheadAreNotSentOfAPictureThatHasChanged()
    {
        var gpu = RecordingGpu.Install();
        Texture untouched = Late(), written = Late();
        written.Write(0, 0, 1, 1, [Color.white]);
        Assert.That((gpu.Described(untouched.Upload()).smallerCopies, gpu.Described(written.Upload()).smallerCopies),
            Is.EqualTo((new uint[] { 9 }, (uint[]?)null)));

        // A 2 by 2 picture has one smaller copy, here the 9, which the untouched texture must pass
        // on.
        static Texture Late() => new(new LatePicture(2, 2, new Deferred<DecodedPicture>(
            () => new DecodedPicture(new Picture32(2, 2), [9]), () => throw new InvalidDataException(), "late.png")));
    }
}
