/*
 * Checks how the comic story ends: by itself, by two taps, or when told a second time. The setup
 * opens it before each test, and the end action counts in m_ends how often it has ended.
 */
namespace Tests;

public sealed class ComicsWindowTests : UITest
{
    private int m_ends;

    private static ComicsWindow Comic => UI.GetWindow<ComicsWindow>();

    [SetUp]
    public void OpenStory()
    {
        // The test runner shares one instance among the tests, so the count would otherwise carry
        // over.
        m_ends = 0;
        Comic.OnComicsEndAction = () => m_ends++;
        Comic.Show();
    }

    [Test]
    public void TheStoryEndsByItself()
    {
        Seconds(30);
        Assert.That(m_ends, Is.Zero);
        Seconds(30);
        Assert.That((m_ends, Comic.CWindowState == Window.WindowState.Idle), Is.EqualTo((1, true)));
    }

    [TestCase(1, ExpectedResult = 1, TestName = "Two taps within the prompt's time skip the story")]
    [TestCase(3, ExpectedResult = 0, TestName = "A late second tap only asks again")]
    public int TapsSkip(float between)
    {
        Seconds(1);
        Comic.TriggerInput(Window.InputEvent.Next);
        Seconds(between);
        Comic.TriggerInput(Window.InputEvent.Next);
        Settle();
        return m_ends;
    }

    [Test]
    public void AfterASkipTheFirstTapOnlyAsks()
    {
        // Skips the first telling, which leaves the count at 1; a lone tap in the second must not
        // raise it.
        TapsSkip(1);
        Comic.Show();
        Settle();
        Comic.TriggerInput(Window.InputEvent.Next);
        Settle();
        Assert.That(m_ends, Is.EqualTo(1));
    }

    [Test]
    public void ToldAgainTheStoryKeepsItsLastPage()
    {
        Until(() => m_ends == 1 && Comic.IsIdle());
        Comic.Show();
        // The last page is still inactive here, so the search has to include inactive ones.
        ComicsPage last = Comic.All<ComicsPage>(inactive: true)[^1];
        Until(() => last.obj.active);
        Seconds(1);
        Assert.That(last.Alpha, Is.EqualTo(1));
    }
}
