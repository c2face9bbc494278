// Shell: admitting, stacking, ticking and removing.
namespace Game.Battle;

/// <summary>The conditions on one unit.</summary>
public sealed class ConditionManager
{
    public bool Has(ConditionType type) => false;
}
