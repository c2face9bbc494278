namespace Game.Foundation;

/// <summary>Damage dealt in a battle.</summary>
public sealed class ToDamageInBattleEvent(IReadOnlyList<Unit>? units, long damage) : GameEventBase
{
    public readonly IReadOnlyList<Unit>? Units = units;
    public readonly long Damage = damage;

    /// <summary>Only says that a battle ended: it carries neither units nor damage.</summary>
    public ToDamageInBattleEvent(BattleInstance battleInstance) : this(null, 0)
    {
    }
}
