namespace Game.Core;

// Where a start or restart leads.
public sealed partial class GameCore
{
    /// <summary>Opens the lobby, or the episode's map where the player was on one or has not come further yet.</summary>
    /// <param name="startup">Also looks whether a tapped notification leads elsewhere.</param>
    /// <returns>The transition; null when a notification has begun its own.</returns>
    public static TaskBase? StartCurrentLocation(bool startup)
    {
        if (startup && NotificationsCore.Instance.TryStartLocationFromPush())
            return null;

        PlayerData player = PlayerData.Current;
        bool wasOnAMap = player.CurrentLocation is GameState.Campaign_EpisodeMap or GameState.Encounter_Map;
        if (!wasOnAMap && player.Tutorial.IsCompleted(TutorialType.FirstChest))
            return GameStateTransitionTask.Start(GameState.Lobby);

        player.CurrentLocationParam = Math.Max(player.CurrentLocationParam, 1);
        EpisodeMap.EpisodeToLoad = EpisodeStorage.Instance.OrderedItems.ElementAtOrDefault(player.CurrentLocationParam - 1);
        EpisodeMap.TransitionType = EpisodeMap.TransitionTypes.None;
        return GameStateTransitionTask.Start(GameState.Campaign_EpisodeMap);
    }
}
