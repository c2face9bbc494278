/*
 * Listens to game events from construction on and passes the damage of matching battles to the
 * tracker's listeners, until Clear stops it.
 */
namespace Game.Modes;

/// <summary>Counts the damage to the event's boss that can't die.</summary>
public sealed class ImmortalBossDamageTracker : EventValueTracker.TrackerBase
{
    private readonly int m_eventId;

    public ImmortalBossDamageTracker(int eventId, ValueTrackerSettings data) : base(data)
    {
        m_eventId = eventId;
        GameEventManager.AddHandler(OnEvent);
    }

    public override void Clear() => GameEventManager.RemoveHandler(OnEvent);

    private void OnEvent(GameEventBase e)
    {
        // Battles of another event are left out, so events that run together keep separate counts.
        if (e is ImmortalEventBossBattleEvent battle && battle.EventId == m_eventId)
            TriggerRatingChange(battle.Damage);
    }
}
