/*
 * Checks how the game reads its version texts and its JSON configuration, how a setting steps to
 * its next value, and which server and download address a build uses. The parsing tests are pure
 * calls whose cases show the fallback for absent or unreadable input. The last test changes the
 * shared NetConfig instance and destroys it afterwards.
 */
using static Game.Content.VersionNumber;

namespace Tests;

public sealed class ApplicationTests : EngineTest
{
    [TestCase("1.5.0.7\n", null, "local", ExpectedResult = "1.5.0 7 7 Local")]
    [TestCase("1.5.0.7", " 9\r\n", "prod\n", ExpectedResult = "1.5.0 9 7 Prod")]
    [TestCase("1.5.0.7", "nine", "production", ExpectedResult = "1.5.0 7 7 Dev")]
    [TestCase("seven", "9", "approve", ExpectedResult = "1.2.3 4 4 Approve")]
    [TestCase(null, null, null, ExpectedResult = "1.2.3 4 4 Dev")]
    public string ReadsTheVersion(string? version, string? additional, string? target) =>
        Parse(version, additional, target) is var build ? $"{build.Prefix} {build.Client} {build.Server} {build.Sign}" : "";

    /// <summary>
    /// Only JSON that is not an object or does not parse gives null; a bad value inside an object
    /// falls back alone. "True" with a capital counts as false, whereas an absent can_quit counts
    /// as true.
    /// </summary>
    [TestCase("""{"bundle_version":"12","can_quit":"true","other":"x"}""", ExpectedResult = "12 30 True ")]
    [TestCase("""{"can_quit":"True","analytics_heart_beat":5}""", ExpectedResult = "0 30 False ")]
    [TestCase("""{"analytics_heart_beat":"soon","can_quit_lc":"de  fr"}""", ExpectedResult = "0 30 True de+fr")]
    [TestCase("[1]", ExpectedResult = null)]
    [TestCase("{", ExpectedResult = null)]
    public string? ReadsTheConfiguration(string json) => GameConfig.FromJson(json) is { } config
        ? $"{config.bundleVersion} {config.analyticsHeartBeat} {config.canQuit} {string.Join('+', config.quitLanguageCodes)}"
        : null;

    [Test]
    public void AWrittenConfigurationReadsBackWithBracesAndCommasInItsValues()
    {
        GameConfig read =
            GameConfig.FromJson(new GameConfig { bundleVersion = 8, canQuit = false, quitLanguageCodesStr = "{a,b}" }.ToJson())!;
        Assert.That((read.bundleVersion, read.canQuit, read.quitLanguageCodesStr), Is.EqualTo((8, false, "{a,b}")));
    }

    /// <summary>
    /// The step after the last value wraps round to Thirty, and so does the undefined 0.
    /// </summary>
    [TestCase(FpsValue.OneHundredFortyFour, ExpectedResult = FpsValue.Unlimited)]
    [TestCase(FpsValue.Unlimited, ExpectedResult = FpsValue.Thirty)]
    [TestCase((FpsValue)0, ExpectedResult = FpsValue.Thirty)]
    public FpsValue StepsThroughASetting(FpsValue value) => value.GetNextValue();

    [Test]
    public void ThePackedBuildIsLocalAndFollowsTheStartedServer()
    {
        NetConfig.ServerConfig Current() => NetConfig.Instance.GetCurrentConfig(AppSign);
        string written = File.ReadAllText(Path.Combine(App.projectPath!, "Content", "builtin", "bundleversion.txt")).Trim();
        Assert.That((ClientVersionString, Current().MainAddress.m_address), Is.EqualTo((written, "127.0.0.1:1337")));

        NetConfig.Instance.UseLocalServer("127.0.0.1:5");
        // Of the two versions passed, 300 is the one that appears in the address.
        Assert.That(BundleDownloader.Pack.CreateUrl(BundleManager.GetBundleData(BundleType.Ships)!, 300, 305),
            Is.EqualTo($"http://127.0.0.1:5/assetbundles/{ContentLayout.Platform}/300/ships.zedivo3d"));
        // Otherwise the address with port 5 would stay in the shared instance for later tests.
        EngineObject.DestroyNow(NetConfig.Instance);
    }
}
