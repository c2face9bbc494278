// Shell: ramming.
namespace Game.Scene;

/// <summary>Reports the ships that its object runs into.</summary>
public sealed class FxShipCollision : ColliderOwner
{
    public void Action(Unit instigator, Action<Unit>? onHit) { }
}
