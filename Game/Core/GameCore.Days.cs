namespace Game.Core;

// The turn of the day.
public sealed partial class GameCore
{
    /// <summary>Counts the player's days and gives back the mini-game's tries, once after each midnight in Greenwich.</summary>
    public static void UpdateDayOfGame()
    {
        if (!DataSync.IsInit || TimeManager.CurrentTimeGMT0 < PlayerData.Current.GMT0ResetTimestamp)
            return;

        PlayerData player = PlayerData.Current;
        player.GMT0ResetTimestamp = TimeManager.NextDayStartGMT0InSeconds;
        DataSync.LocalSaveAll();
        player.DayOfGame++;
        player.FlappyDaily = 0;
        player.FlappyTries = GeneralData.Current.RemoteConfig.FlappyLives;
    }
}
