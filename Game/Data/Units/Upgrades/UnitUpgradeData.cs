// Shell: its fields are still to come.
namespace Game.Data;

public sealed class UnitUpgradeData
{
    public UnitUpgradeData()
    {
    }

    public UnitUpgradeData(Mode mode)
    {
    }

    public enum Mode { Monocrystal = 0, Blueprints = 1 }
}
