// Shell: the texts.
namespace Game.Scene;

/// <summary>Lets texts float up from a ship.</summary>
public sealed class CombatTextSpawner : Component
{
    public static bool GlobalEnabled { get; set; } = true;

    public ShipView? Owner { get; set; }
}
