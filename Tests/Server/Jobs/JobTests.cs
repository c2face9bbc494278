/*
 * Moves the server's clock around midnight and watches whether the publisher's current publication
 * is replaced.
 */
using Server;

namespace Tests;

public sealed class JobTests : ServerTest
{
    private const int DAY = 24 * 3600;

    /// <summary>Publishing is the job of each midnight.</summary>
    [Test]
    public void AJobRunsWhenTheClockHasPassedItsTimeAndNotBefore()
    {
        // Goes to a minute past the next midnight; the half days then lead to 12:01 and 00:01.
        State.MoveClock(DAY - State.Now % DAY + 60);
        Publication today = State.Publisher.Current;

        State.MoveClock(DAY / 2);
        Assert.That(State.Publisher.Current, Is.SameAs(today));
        State.MoveClock(DAY / 2);
        Assert.That(State.Publisher.Current, Is.Not.SameAs(today));
    }
}
