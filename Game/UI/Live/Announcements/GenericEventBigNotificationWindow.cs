/*
 * Adds two labels to the base announcement, filled after the base has done its own fill; with no
 * event both become empty rather than keep the text of an earlier one.
 */
namespace Game.UI;

/// <summary>The same with the event's name and description.</summary>
public sealed class GenericEventBigNotificationWindow : GenericEventNotificationWindow
{
    [Serialize] private UILabel m_eventName = null!, m_eventDescription = null!;

    protected override void OnFill()
    {
        base.OnFill();
        m_eventName.text = m_gameplayEvent?.Name.GetStringForCurrentLanguage() ?? "";
        m_eventDescription.text = m_gameplayEvent?.Description.GetStringForCurrentLanguage() ?? "";
    }

    [Sample]
    private static void Large(GenericEventBigNotificationWindow window) => Prepare(window);
}
