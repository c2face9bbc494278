/*
 * Builds the data that the samples of the adventure windows run on. Prepare makes an event, points
 * SpaceAdventureWorldMap.Context at it and resets its tries; State reads that context, so Prepare
 * has to come first. Fly needs no Prepare: it plays a flight on a new state of its own instead of
 * the stored one, but the storage must exist.
 */
namespace Game.UI;

/// <summary>Space adventures for the samples of their windows.</summary>
public static class SampleAdventures
{
    private const int CONFIG_ID = 1;
    private const int LANTERNS = 41;

    /// <summary>Of the adventure that was prepared last.</summary>
    public static SpaceAdventureState State =>
        SpaceAdventureStateStorage.Instance!.GetOrCreateState(SpaceAdventureWorldMap.Context!.EventId, CONFIG_ID);

    public static AdventureSelectShipWindow.Context Prepare()
    {
        GameplayEvent e = SampleEvents.Run($",\"space_adventure_id\":\"{CONFIG_ID}\"", EventActivity.SpaceAdventure);
        SpaceAdventureWorldMap.Context = new SpaceAdventureWorldMap.AdventureContext(e.ServerId, CONFIG_ID);
        // State finds the event through the context set just above, so this can't move up.
        State.TryHandler.ResetTries();
        return new AdventureSelectShipWindow.Context { EventId = e.ServerId, ConfigId = CONFIG_ID };
    }

    /// <summary>A flight that picked up something of each kind and ended so.</summary>
    public static DebriefingWindow_Adventure.Context Fly(SpaceAdventureEndTrigger end)
    {
        SpaceAdventureConfig config = SpaceAdventureStateStorage.Instance!.GetConfigBy(CONFIG_ID) ?? SpaceAdventureConfig.DefaultConfig;
        var state = new SpaceAdventureState();
        state.SetupGameplay(config);
        foreach (SpaceAdventureConfig.SpaceAdventureCollectableData kind in config.CurrentGameplayConfig.CollectableData)
            state.CollectWorldItem(kind);
        // Starts at 1 because the loop above has already picked up one of the first kind: 1 and 40
        // more make 41.
        for (int i = 1; i < LANTERNS; i++)
            state.CollectWorldItem(config.CurrentGameplayConfig.CollectableData[0]);

        if (end == SpaceAdventureEndTrigger.ShipDestroyed)
            state.ShipHealth = 0;
        state.StateGoals.ForEach(goal => goal.Score(end));
        return new DebriefingWindow_Adventure.Context { Goals = state.StateGoals, Items = [.. state.CollectedItemsAmount.Values] };
    }
}
