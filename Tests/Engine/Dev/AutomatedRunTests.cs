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
}
