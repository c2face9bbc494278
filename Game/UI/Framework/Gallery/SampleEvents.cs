namespace Game.UI;

/// <summary>Live events that a sample needs. They stand in the schedule like all others, until the sample's window closes.</summary>
public static class SampleEvents
{
    private const int FIRST_ID = 1_000_000;

    // No countdown changes its form while a sample is looked at.
    private const int DURATION_MINUTES = 2000;

    private static readonly List<GameplayEvent> s_running = [];

    private static List<GameplayEvent> Schedule => GeneralData.Current.GameplayEventsData.Events;

    /// <summary>An event for these activities runs from now on.</summary>
    public static GameplayEvent Run(params EventActivity[] activities) => Run(parameters: "", activities);

    /// <param name="parameters">More of the event's own, each with a comma before it.</param>
    public static GameplayEvent Run(string parameters, params EventActivity[] activities)
    {
        var e = new GameplayEvent
        {
            ServerId = FIRST_ID + s_running.Count,
            Enabled = true,
            ButtonIcon = "star",
            DurationMin = DURATION_MINUTES,
            Type = EventType.Custom,
            StartUnixTime = GameplayEvents.CurrentUnixTime,
            Name = new LocalizedString("The Great Regatta"),
            Description = new LocalizedString("Whoever flies with us today comes home with full holds and empty tanks."),
            Description2 = new LocalizedString("Nobody remembers who won the first one. Everybody remembers the soup."),
            JsonData = $$"""{"activities":[{{string.Join(',', activities.Select(activity => $"\"{activity}\""))}}]{{parameters}}}""",
        };
        e.SetupParameters();

        // Before one of the same kind that the calendar has today, and behind the samples that were begun before it.
        Schedule.Insert(Schedule.FindLastIndex(s_running.Contains) + 1, e);
        s_running.Add(e);
        return e;
    }

    /// <summary>What has been running ends, and what begins from now on ends with this window.</summary>
    public static void BindTo(Window window)
    {
        End();
        Window.OnAnyWindowHide += EndWithWindow;

        void EndWithWindow(Window hidden)
        {
            if (hidden != window)
                return;

            Window.OnAnyWindowHide -= EndWithWindow;
            End();
        }
    }

    private static void End()
    {
        Schedule.RemoveAll(s_running.Contains);
        s_running.Clear();
    }
}
