namespace Game.UI;

/// <summary>Lets a page that belongs to a live event go when the event does.</summary>
internal static class EventEnd
{
    /// <summary>
    /// For the page to start whenever it shows. Once the event is over, also if that was under another page, the player is told and the
    /// page closes. One that was opened for an event that nobody knows stays.
    /// </summary>
    /// <param name="isBusy">The page still has to finish something.</param>
    public static IEnumerator Follow(Window page, int eventId, Func<bool>? isBusy = null)
    {
        var second = Wait.RealSeconds(1);
        bool wasKnown = GameplayEvents.HasEvent(eventId);
        while (!page.IsActive() || isBusy?.Invoke() == true || !IsOver())
            yield return page.IsActive() ? second : null;

        Notice.Queue("GameplayEventsWindow_Ended");
        page.Close();

        // The server may have taken it off the schedule.
        bool IsOver() => GameplayEvents.GetEvent(eventId) is { } e
            ? e.GetState(GameplayEvents.CurrentUnixTime) != EventTimeState.Now
            : wasKnown;
    }
}
