// Shell: the ripples.
namespace Game.Scene;

/// <summary>The bubble round a ship that rings where it is hit.</summary>
public sealed class FxEnergyShield : Component
{
    public void Hit(Vector3 direction) { }
}
