/*
 * Turns calls from the device into events that the game subscribes to; Init must run first, as
 * Instance is null until then.
 */
using System.Globalization;

namespace Game.Services;

/// <summary>Receives what an Apple device calls by name.</summary>
public sealed class IOSCallbacks : Component
{
    /// <summary>
    /// Starts with an empty handler, so raising it needs no null check.
    /// </summary>
    public event Action onDidRegisterForRemoteNotificationsWithDeviceToken = static () => { };
    public event Action<int, int> onStartRecordingFailed = static (_, _) => { };

    public static IOSCallbacks? Instance { get => field.Alive(); private set; }

    public static void Init() => Instance ??= new SceneObject(nameof(IOSCallbacks)) { keep = true }.Add<IOSCallbacks>();

    public void didRegisterForRemoteNotificationsWithDeviceToken() => onDidRegisterForRemoteNotificationsWithDeviceToken();

    /// <param name="text">Two numbers, with a space between them.</param>
    public void startRecordingFailed(string text)
    {
        // "12 3" raises (12, 3); any other count of parts is ignored, and a part that isn't a
        // number throws.
        if (text.Split(' ') is [var first, var second])
            onStartRecordingFailed(int.Parse(first, CultureInfo.InvariantCulture), int.Parse(second, CultureInfo.InvariantCulture));
    }
}
