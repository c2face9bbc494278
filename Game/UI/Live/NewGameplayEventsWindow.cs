// Shell: the window itself.
namespace Game.UI;

/// <summary>The running events, one on each tab.</summary>
public sealed class NewGameplayEventsWindow : PlainWindow
{
    public NewGameplayEventsWindow() => m_zLayer = 10;

    public Context? CurrentContext { get; set; }

    /// <summary>Shows only events with this activity; <see cref="EventActivity.Any"/> shows them all.</summary>
    public EventActivity EventActivityType { get; set; }

    /// <summary>Fills the window for its context, and presses the event's button if the context says so.</summary>
    public void ForceSetContent() { }

    /// <summary>What the window opens with.</summary>
    public sealed class Context
    {
        /// <summary>-1 for none in particular.</summary>
        public int EventId { get; set; } = -1;

        /// <summary>Presses the event's own button, once.</summary>
        public bool HitProcessAfterShow { get; set; }
    }
}
