// Shell: local notifications are still to come.

namespace Game.Services;

/// <summary>What the game asks of the device.</summary>
public interface ISystemUtils
{
    void RegisterTemperatureReceiver();

    float GetTemperature();

    /// <summary>A number of <see cref="AndroidThermalStatus"/>.</summary>
    int GetCurrentThermalStatus();
}
