// Shell: the looks of conditions.
namespace Game.Scene;

/// <summary>Shows the conditions of one ship.</summary>
public sealed class ConditionManagerView(ConditionManager logic) : ConditionManagerVirtualView(logic)
{
    public void OnHit(ColliderOwner other) { }
}
