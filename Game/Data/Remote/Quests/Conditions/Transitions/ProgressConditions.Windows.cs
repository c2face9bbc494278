/*
 * Leads from a quest about levels and upgrades to the screen where that progress is made. For the
 * factory and the crew, the required level and the transition go to
 * LobbyWindow.CheckLevelAndStart, the transition as a callback that isn't run here.
 */
namespace Game.Data;

public sealed partial class ReachPlayerLevelCondition
{
    public override void StartTransition() => GameStateTransitionTask.StartCampaign_FirstEpisode(EpisodeMap.TransitionTypes.None);
}

public sealed partial class ReachVIPLevelCondition
{
    public override void StartTransition() => VIPStore.Open();
}

public sealed partial class UpgradeShipInFactory
{
    public override void StartTransition() => LobbyWindow.CheckLevelAndStart(
        GameParamsStorage.Player.ShipsFactoryPlayerLevel, () => GameStateTransitionTask.Start(GameState.Factory));
}

public sealed partial class UpgradeDestroyerAbilityCondition
{
    public override void StartTransition() => Push<DestroyerShipUpgradeWindow>();
}

public sealed partial class UpgradeCrewMemberCondition
{
    /// <summary>
    /// The crew window is pushed from the lobby transition's own callback, not alongside it.
    /// </summary>
    public override void StartTransition() => LobbyWindow.CheckLevelAndStart(
        GameParamsStorage.Player.CrewPlayerLevel,
        () => GameStateTransitionTask.Start(GameState.Lobby, static () => Push<CrewWindow>()));
}
