// Shell: the window itself.
namespace Game.UI;

/// <summary>Announces an event.</summary>
public sealed class GenericEventNotificationWindow : PlainWindow
{
    public Context? CurrentContext { get; set; }

    /// <summary>Which event it is about.</summary>
    public sealed class Context
    {
        public EventNotificationSettings? NotificationSettings { get; set; }
        public int EventID { get; set; }
    }
}
