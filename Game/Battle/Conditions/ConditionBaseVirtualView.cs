namespace Game.Battle;

/// <summary>
/// What a condition tells its presentation; this one shows nothing. A condition that ends itself in its tick
/// still gets <see cref="OnFrameUpdate"/> after <see cref="OnEnd"/>, and a Kris virus begins and ends more than once.
/// </summary>
public class ConditionBaseVirtualView(ConditionBase logicBase)
{
    protected readonly ConditionBase m_logicBase = logicBase;

    public virtual void OnBegin() { }

    public virtual void OnFrameUpdate() { }

    /// <summary>The condition has acted from one ship on another: a virus has jumped, a perk has saved its ship.</summary>
    public virtual void OnUse(Unit caster, Unit target) { }

    public virtual void OnEnd() { }
}
