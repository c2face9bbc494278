// Shell: local notifications are still to come.

namespace Game.Services;

/// <summary>A device without sensors: it is never hot.</summary>
public sealed class AndroidSystemUtils : ISystemUtils
{
    public void RegisterTemperatureReceiver() { }

    public float GetTemperature() => 1;

    public int GetCurrentThermalStatus() => (int)AndroidThermalStatus.None;
}
