/*
 * Checks how the scaled size is rounded, and when the shared texture exists as quality, window and
 * component change. The texture is static, so the second test is one sequence in which each step
 * starts from the state the last one left.
 */
namespace Tests;

public sealed class RenderToTextureTests : RealContentTest
{
    /// <summary>
    /// The results fit rounding to a whole number and then lowering an odd one by one: 1079 × 0.8
    /// is 863.2, then 863, then 862, while 1005 × 0.75 is 753.75, then 754, which stays.
    /// </summary>
    [TestCase(1079, 0.8f, ExpectedResult = 862)]
    [TestCase(1920, 0.8f, ExpectedResult = 1536)]
    [TestCase(1081, 0.5f, ExpectedResult = 540)]
    [TestCase(1001, 0.75f, ExpectedResult = 750)]
    [TestCase(1005, 0.75f, ExpectedResult = 754)]
    public int SidesAreEven(int pixels, float scale) => RenderToTexture.GetScaledSize(pixels, scale);

    [Test]
    public void TheTextureFollowsQualityAndWindowAndEndsWithItsUser()
    {
        RenderToTexture user = new SceneObject("rig").Add<RenderToTexture>();
        Assert.That(RenderToTexture.Texture, Is.Null);

        GraphicSettings.CurrentMode = GraphicSettings.Mode.Low;
        Backend.window.Resize(1600, 900);
        Frames();
        Assert.That((RenderToTexture.Texture!.width, RenderToTexture.Texture.height), Is.EqualTo((800, 450)));

        GraphicSettings.Enabled = false;
        Frames();
        Assert.That(RenderToTexture.Texture, Is.Null, "without a choice of qualities nobody could leave the coarse one");

        // No frame runs from here on, so the texture must appear and vanish within the assignments
        // themselves.
        GraphicSettings.CurrentMode = GraphicSettings.Mode.High;
        GraphicSettings.CurrentMode = GraphicSettings.Mode.Low;
        Assert.That(RenderToTexture.Texture, Is.Not.Null);
        user.enabled = false;
        Assert.That(RenderToTexture.Texture, Is.Null);
        user.enabled = true;
        GraphicSettings.CurrentMode = GraphicSettings.Mode.High;
        Assert.That((RenderToTexture.Texture, Screen.antiAliasing), Is.EqualTo(((RenderTexture?)null, 4)));
    }
}
