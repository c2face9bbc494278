/*
 * Joins the receivers of one wheel state, found by event and configuration, and reports 1 for each
 * spin until Clear leaves it.
 */
namespace Game.Modes;

/// <summary>Counts the spins of the event's prize wheel.</summary>
public sealed class RouletteSpinTracker : EventValueTracker.TrackerBase, IRouletteEventsReceiver
{
    /// <summary>
    /// Stays null when the settings aren't RatingValueTrackerSettings; no spin is then received,
    /// and Clear has nothing to undo.
    /// </summary>
    private readonly RouletteState? m_wheel;

    public RouletteSpinTracker(int eventId, ValueTrackerSettings data) : base(data)
    {
        if (data is not RatingValueTrackerSettings rating)
        {
            KzLog.Error("Can't cast ValueTrackerSettings to RatingValueTrackerSettings");
            return;
        }

        int configId = GameplayEvents.GetEvent(eventId)?.GetConfigIdForActivity(rating.activity) ?? -1;
        m_wheel = RouletteStateStorage.Instance.GetOrCreateState(eventId, configId);
        m_wheel.RegisterEventReceiver(this);
    }

    public override void Clear() => m_wheel?.RemoveEventReceiver(this);

    /// <summary>
    /// A spin counts when it begins; its end adds nothing.
    /// </summary>
    public void BeginSpinEvent() => TriggerRatingChange(1);

    public void EndSpinEvent()
    {
    }
}
