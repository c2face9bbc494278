/*
 * Starts the Client program with switches and judges it by exit code and output: an exception in a
 * frame gives code 1 despite --keep-going, and --check-hits alone runs its casts and ends with a
 * count of faults.
 */
namespace Tests;

/// <summary>The real program, without a window.</summary>
[Category("Programs")]
public sealed class AutomatedRunTests
{
    [Test]
    public void AnExceptionInAFrameFailsTheRunEvenIfTheGameGoesOn()
    {
        (int code, string[] lines) = Programs.Run("Client", "--run", "throw", "--keep-going", "--fps", "10");
        Assert.That(code, Is.EqualTo(1));
        Assert.That(lines, Has.Some.StartsWith("Exception: InvalidOperationException: Thrown on request"));
    }

    [Test]
    public void AbilitiesAreCheckedWithoutAnyOtherSwitch()
    {
        (int code, string[] lines) = Programs.Run("Client", "--check-hits", "1001");
        Assert.That((code, lines[^1]), Is.EqualTo((0, "2 casts, 0 faults")));
    }
}
