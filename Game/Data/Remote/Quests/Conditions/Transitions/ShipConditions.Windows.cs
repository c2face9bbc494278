/*
 * Leads from a quest about ships, their modules or battles fought with them to the lobby, the
 * hangar, the campaign or the ship window. Most targets are fixed; only the equipment condition
 * searches the player's ships for the one to show. Ship windows are opened by a position in the
 * hero list, not by an id.
 */
namespace Game.Data;

public sealed partial class KillUnitsWithRoleCondition
{
    public override void StartTransition() => GameStateTransitionTask.Start(GameState.Lobby);
}

public sealed partial class KillUnitsUsingHeroInArmyCondition
{
    public override void StartTransition() => GameStateTransitionTask.Start(GameState.Lobby);
}

public sealed partial class ToDamageUsingHeroInArmyCondition
{
    public override void StartTransition() => GameStateTransitionTask.Start(GameState.Lobby);
}

public sealed partial class ToDamageUsingHeroInArmyWithSizeCondition
{
    public override void StartTransition() => GameStateTransitionTask.StartCampaign_LastOpenedEpisode(EpisodeMap.TransitionTypes.None);
}

public sealed partial class CollectHeroCondition
{
    public override void StartTransition() => GameStateTransitionTask.Start(GameState.Hangar);
}

public sealed partial class IncreaseHeroRarityCondition
{
    public override void StartTransition() => GameStateTransitionTask.Start(GameState.Hangar);
}

public sealed partial class ReachAnyHeroFiveStarRankCondition
{
    public override void StartTransition() => GameStateTransitionTask.Start(GameState.Hangar);
}

public sealed partial class ReachSpecificHeroFiveStarRankCondition
{
    /// <summary>
    /// The hangar is handed over as the alternative to the set offers, so it isn't opened directly.
    /// </summary>
    public override void StartTransition() => OpenSetOffersOr(() => GameStateTransitionTask.Start(GameState.Hangar));
}

public sealed partial class ReachModuleLevel
{
    public override void StartTransition() => UIHelper.OpenShipWindow(ModuleWidget.Mode.Level, 0);
}

public sealed partial class EquipItemCondition
{
    /// <summary>Of the ships that have something to fit, or a rank to rise to for new slots, the strongest.</summary>
    public override void StartTransition()
    {
        List<HeroInstance> ships = PlayerData.Current.HeroCollection.Heroes;
        // True sorts before false, so something to fit outweighs a possible rank upgrade, and both
        // outweigh power: a ship of power 500 with a fitting item comes before one of 900 without.
        HeroInstance? ship = ships.OrderByDescending(UIHelper.HasFittingEquipment)
            .ThenByDescending(static candidate => UIHelper.GetAvailableModuleRankUpgradeCount(candidate) > 0)
            .ThenByDescending(static candidate => candidate.Power).FirstOrDefault();
        // The index is looked up in the unsorted list, since the sorting above yields a new
        // sequence. It is -1 when there are no ships.
        UIHelper.OpenShipWindow(ModuleWidget.Mode.Rank, ships.FindIndex(candidate => candidate == ship));
    }
}

public sealed partial class ReachModuleRank
{
    public override void StartTransition() => UIHelper.OpenShipWindow(ModuleWidget.Mode.Rank, 0);
}
