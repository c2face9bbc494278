namespace Game.Services;

/// <summary>How many frames a second the game aims at, as the player or, for a new one, his screen has it.</summary>
public static class FrameRateSettings
{
    private static readonly FpsValue[] s_values = [.. Enum.GetValues<FpsValue>().Order()];

    /// <summary>A new player gets the smallest value that keeps up with his screen.</summary>
    public static void Init()
    {
        LocalSettings settings = LocalSettings.Instance;
        if (settings.Fps == 0)
        {
            // Ships move by it, so runs that must end alike may not depend on the screen.
            int refreshRate = App.automated ? (int)FpsValue.Sixty : Screen.refreshRate;
            KzLog.Info($"SetupFpsSettigns: screen refresh rate {refreshRate}");
            settings.Fps = Array.Find(s_values, value => (int)value >= refreshRate);
            settings.Save();
            KzLog.Info($"SetupFpsSettigns: preferable fps {settings.Fps}");
            EventManager.SendNewPlayerFpsAutoAssign(settings.Fps);
        }

        Apply();
    }

    /// <summary>Without a limit the game keeps to the screen: no frame beyond that would be seen.</summary>
    public static void Apply() =>
        App.targetFrameRate = LocalSettings.Instance.Fps is not FpsValue.Unlimited and var fps ? (int)fps : Screen.refreshRate;
}
