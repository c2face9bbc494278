namespace Game.Foundation;

public enum AndroidThermalStatus { None = 0, Light = 1, Moderate = 2, Severe = 3, Critical = 4, Emergency = 5, Shutdown = 6 }

/// <summary>Tells the player, once, when the device overheats while a lower frame rate would help.</summary>
public sealed class CheckAndroidThermalStatusTask : TaskBase
{
    /// <summary>No device gets this hot: only its own status counts until somebody sets a limit here.</summary>
    public const int CriticallyTemperature = int.MaxValue;

    private const float UpdateInterval = 5;

    private static readonly ISystemUtils s_systemUtils = new AndroidSystemUtils();
    private static CheckAndroidThermalStatusTask? s_task;

    /// <summary>Stands in for the device's own answer while it is set.</summary>
    public static AndroidThermalStatus? SimulatedStatus { get; set; }

    /// <summary>Replaces a check that is running.</summary>
    public static TaskBase Start()
    {
        s_task?.Stop();
        s_task = new CheckAndroidThermalStatusTask();
        return s_task.Run();
    }

    public static bool IsDeviceOverheated() =>
        (SimulatedStatus ?? (AndroidThermalStatus)s_systemUtils.GetCurrentThermalStatus()) > AndroidThermalStatus.Severe ||
        AndroidThermometer.Temperature >= CriticallyTemperature;

    protected override IEnumerator Routine()
    {
        var pause = Wait.Seconds(UpdateInterval);
        while (!IsDeviceOverheated() || LocalSettings.Instance.Fps == FpsValue.Thirty)
            yield return pause;

        new WindowTask<ImportantMessageWindow>(window => window.MessageKey = "CheckThermalStatusTask_OverheatMessage").Run();
    }
}
