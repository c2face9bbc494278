/*
 * Queues a referral event with the media source once player data is initialised and both install
 * settings are filled, then asks a running session to sync at once.
 */
namespace Game.Services;

/// <summary>Tells the server once for each player where the installation came from.</summary>
public static class InstallReferrerHandler
{
    public static void TryHandleInstallReferrer()
    {
        LocalSettings settings = LocalSettings.Instance;
        if (!DataSync.IsInit || PlayerData.Current.ReferrerIsHandled ||
            string.IsNullOrEmpty(settings.InstallType) || string.IsNullOrEmpty(settings.InstallMediaSource))
            return;

        // Set first, so a later call stops at the check above.
        PlayerData.Current.ReferrerIsHandled = true;
        InboxManager.AddEvent(new HandleReferralEvent { MediaSource = settings.InstallMediaSource });
        GameCore.Instance?.Session?.InboxManager.ForceSync();
    }
}
