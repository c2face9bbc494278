namespace Game.Battle;

/// <summary>What the conditions of one ship tell their presentation; this one shows nothing.</summary>
public class ConditionManagerVirtualView(ConditionManager logic) : IDisposable
{
    protected readonly ConditionManager m_logic = logic;

    public virtual void OnAttackBegin(ConditionType type) { }

    public virtual void OnAttackEnd(ConditionType type) { }

    public virtual void OnAdd(ConditionIn conditionIn) { }

    public virtual void OnUpdate(ConditionType type) { }

    public virtual void OnRemove(ConditionType type) { }

    public virtual void OnIgnore(ConditionType type) { }

    /// <summary>Called at the ship's death and again whenever the unit is disposed.</summary>
    public virtual void Dispose() { }
}
