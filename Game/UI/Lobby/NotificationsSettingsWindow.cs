/*
 * Offers one checkbox for each trigger that has at least one active reminder. OnShow collects
 * these triggers, OnFill lays out as many boxes, and Fill ties each box to the stored setting.
 */
namespace Game.UI;

/// <summary>The choice of what the game may remind the player of.</summary>
public sealed class NotificationsSettingsWindow : Window
{
    /// <summary>The first is the pattern for the others.</summary>
    [Serialize] private List<UICheckbox> m_checkboxList = [];
    [Serialize] private ScrollView m_scroll = null!;

    /// <summary>
    /// A box's index is its index in this list, so the list must be complete before OnFill.
    /// </summary>
    private List<NotificationTrigger> m_activeTriggers = [];

    protected override void OnInit() => BindInputEvent(InputEvent.ButtonBack, Close);

    protected override void OnShow()
    {
        List<PushNotificationData> reminders = GeneralData.Current.NotificationSettings.Pushes.items;
        m_activeTriggers =
            [.. Enum.GetValues<NotificationTrigger>().Where(trigger => reminders.Exists(item => item.Active && item.Trigger == trigger))];
    }

    protected override void OnFill()
    {
        UIHelper.InitWidgets(m_checkboxList, m_activeTriggers.Count, Fill, rename: true);
        m_scroll.ResetPosition();
    }

    private void Fill(int index, UICheckbox box)
    {
        NotificationTrigger trigger = m_activeTriggers[index];
        // A reused box may still hold the handler of another trigger, so it is removed before the
        // state is set.
        box.onStateChange = null;
        box.setChecked(LocalSettings.Instance.IsNotificationEnabled(trigger), UICheckbox.Source.Code, tween: false);
        UIHelper.SetTextByIdIfNotNull(box.InChildren<UILabel>(inactive: true), $"NotificationsSettings_{trigger}");
        box.onStateChange = (state, source) =>
        {
            // Only the player's click is saved, not a state set by code.
            if (source == UICheckbox.Source.Click)
                LocalSettings.Instance.SetNotificationEnabled(trigger, state);
        };
    }
}
