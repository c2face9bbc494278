namespace Game.Worlds;

/// <summary>Says in a pirate's template how it attacks.</summary>
public sealed class AttackBehaviourType : Component
{
    [Serialize] private AttackAiBehaviourBase.AttackType m_attackType;

    public AttackAiBehaviourBase.AttackType AttackType => m_attackType;
}
