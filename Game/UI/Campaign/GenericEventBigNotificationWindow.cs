// Shell: the window itself.
namespace Game.UI;

/// <summary>Announces an event with a large picture.</summary>
public sealed class GenericEventBigNotificationWindow : PlainWindow
{
    public GenericEventNotificationWindow.Context? CurrentContext { get; set; }
}
