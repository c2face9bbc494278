/*
 * Checks that an installation's origin is queued for the server once, and only when its media
 * source is known. Until then it stays unhandled, so a later call can still report it.
 */
namespace Tests;

public sealed class InstallReferrerTests : PlayerTest
{
    [Test]
    public void TheServerHearsOnceWhereAnInstallationCameFrom()
    {
        LocalSettings.Instance.InstallType = "Non-organic";
        InstallReferrerHandler.TryHandleInstallReferrer();
        Assert.That((Me.EventBuffer.Count, Me.ReferrerIsHandled), Is.EqualTo((0, false)));

        LocalSettings.Instance.InstallMediaSource = "poster";
        InstallReferrerHandler.TryHandleInstallReferrer();
        InstallReferrerHandler.TryHandleInstallReferrer();
        Assert.That(Me.EventBuffer.Cast<HandleReferralEvent>().Single().MediaSource, Is.EqualTo("poster"));
    }
}
