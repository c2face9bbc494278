/*
 * Checks the ways in which an advertisement of FakeAds ends: by time, by the back key and by the
 * loss of its window. StartSpot shows one before each test and gathers the callback's answers in
 * m_results, where each test expects exactly one.
 */
namespace Tests;

public sealed class AdSpotTests : UITest
{
    private readonly List<AdsShowResult> m_results = [];

    [SetUp]
    public void StartSpot()
    {
        m_results.Clear();
        var ads = new FakeAds();
        ads.Initialize(new GameAds.ProviderData());
        ads.Show(m_results.Add);
        Assert.That((ads.IsShowing, ads.IsReady()), Is.EqualTo((true, false)));
        Settle();
    }

    [Test]
    public void ItEndsByItselfAfterFiveSeconds()
    {
        // With the game's time stopped, the spot must still end after 4 + 1 seconds.
        Time.scale = 0;
        Seconds(4);
        Assert.That(m_results, Is.Empty);
        Seconds(1);
        Assert.That(m_results, Is.EqualTo((AdsShowResult[])[AdsShowResult.Finished]));
        Settle();
        Assert.That(OpenWindows, Does.Not.Contain(nameof(AdSpotWindow)));
    }

    [Test]
    public void TheBackKeySkipsIt()
    {
        Play("key Escape");
        // Longer than a whole spot, so a Finished that followed the skip would appear as a second
        // result.
        Seconds(6);
        Assert.That(m_results, Is.EqualTo((AdsShowResult[])[AdsShowResult.Skipped]));
    }

    [Test]
    public void ARestartOfTheGameEndsIt()
    {
        UI.HideWindow<AdSpotWindow>();
        Seconds(6);
        Assert.That(m_results, Is.EqualTo((AdsShowResult[])[AdsShowResult.Failed]));
    }
}
