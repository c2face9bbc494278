namespace Game.Foundation;

/// <summary>A battle has ended. Whoever keeps this event keeps the whole battle in memory.</summary>
public sealed class CompleteBattleEvent(BattleType battleType, BattleEndType result, int clientId) : GameEventBase
{
    public CompleteBattleEvent(BattleResult result, BattleInstance battleInstance, KillUnitsEvent killUnitsEvent, int clientId)
        : this(result.BattleType, result.EndType, clientId)
    {
        BattleInstance = battleInstance;
        KillUnitsEvent = killUnitsEvent;
    }

    public BattleEndType Result { get; } = result;
    public BattleType BattleType { get; } = battleType;

    /// <summary>The opponent in a battle against a profile fleet, else -1.</summary>
    public int ClientId { get; } = clientId;

    public BattleInstance? BattleInstance { get; }
    public KillUnitsEvent? KillUnitsEvent { get; }
}
