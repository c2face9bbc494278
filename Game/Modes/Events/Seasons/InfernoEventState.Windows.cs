namespace Game.Modes;

public sealed partial class InfernoEventState
{
    /// <summary>Announces the event once a day. Nothing calls it so far.</summary>
    public void TryShowNotification()
    {
        bool isNewDay = NotificationShowedTs < TimeConverter.ConvertDateTimeToUnixTime(TimeManager.CurrentDayStart);
        bool isRunning = GameplayEvents.GetActiveEvents(EventActivity.Inferno).Count > 0;
        if (isNewDay && !PlayerNotified && isRunning && PlayerData.Current.Level >= MIN_LEVEL)
            ModalWindowManager.Instance.AddModalTask<InfernoEventNotificationWindow>();
    }
}
