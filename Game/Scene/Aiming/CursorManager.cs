// Shell: aiming.
namespace Game.Scene;

/// <summary>The cursors with which one side aims.</summary>
public class CursorManager : Component
{
    public ShipView? Owner => null;
    public bool IsAiming => false;

    public void Hide() { }
}
