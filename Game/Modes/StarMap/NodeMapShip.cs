// Shell: paths and movement.
namespace Game.Modes;

/// <summary>A ship that travels over a map.</summary>
public class NodeMapShip : Component
{
    public void ResetDestination()
    {
    }
}
