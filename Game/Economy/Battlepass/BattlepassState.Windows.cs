namespace Game.Economy;

/// <content>What opens a window. The rules stand apart, and run without one.</content>
public sealed partial class BattlepassState
{
    /// <summary>Announces the season once a day, until the player asks not to be told again. The lobby calls it.</summary>
    public void TryShowNotification()
    {
        if (NotificationShowedTs >= TimeConverter.ConvertDateTimeToUnixTime(TimeManager.CurrentDayStart) ||
            Data.CurrentSeason is not { } season || PlayerNotified || !TutorialLogic.Current.IsCompleted(TutorialType.FirstChest))
            return;

        SendOneTimeCompensation(season);
        ModalWindowManager.Instance.AddModalTask(new BattlePassNotificationOpenTask { Context = season });
    }
}
