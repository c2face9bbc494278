namespace Game.Net;

/// <summary>Hears the callbacks of a mobile platform, which finds it by the name of its object, whatever scene is open.</summary>
public sealed class PlatformCallbackBehaviour : Component
{
    /// <summary>The player has logged out of the platform's account.</summary>
    public void onLogoutSucceeded(string message) => KzLog.Info($"Zedivo on callbck cought from logout {message}");

    protected override void OnWake()
    {
        obj.name = nameof(PlatformCallbackBehaviour);
        obj.keep = true;
    }
}
