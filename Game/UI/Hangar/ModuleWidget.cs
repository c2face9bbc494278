// Shell: the widget itself.
namespace Game.UI;

/// <summary>A ship's module with its upgrades.</summary>
public sealed class ModuleWidget : Component
{
    public enum Mode { Rank = 0, Level = 1, Info = 2 }
}
