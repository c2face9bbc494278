/*
 * Shows 1 on its widget while a handler is set whose reward has not been received, else 0, and
 * rechecks on new data, on enabling or when asked.
 */
namespace Game.UI;

/// <summary>Lights while the reward for reading a story waits.</summary>
public sealed class ActivityHistoryBadge : Component
{
    [Serialize] private NotificationWidget m_widget = null!;

    private IHistoryRewardHandler? m_currentData;

    public void SetData(IHistoryRewardHandler handler)
    {
        m_currentData = handler;
        UpdateState();
    }

    public void UpdateState() => m_widget.SetValue(m_currentData is { IsHistoryRewardReceived: false } ? 1 : 0);

    protected override void OnEnable() => UpdateState();
}
