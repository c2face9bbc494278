/*
 * Takes one flight from a loaded, paused scene to its payout. SetupGameplay resets the tallies and
 * builds the timer and goals, Begin spends the try and starts the clock, and EndAdventure closes
 * the flight when time runs out, health reaches zero or a caller asks. Pick-ups only raise tallies
 * by item and type; the inventory gets them when EndAdventure tells OnAdventureEnd and PayOut
 * runs. Handlers for the timer and the end must subscribe after SetupGameplay, which replaces the
 * timer and empties the event.
 */
using CollectableType = Game.Data.SpaceAdventureConfig.SpaceAdventureCollectableData.CollectableType;

namespace Game.Modes;

// One flight, from the opening of the scene to the payout. Nothing of it is saved but what it costs and pays.
public sealed partial class SpaceAdventureState
{
    private const float DEBRIEFING_DELAY = 2;

    private static readonly SoundType[] s_sounds =
    [
        SoundType.SpaceAdventure_CoinCollect, SoundType.SpaceAdventure_ExitReached, SoundType.SpaceAdventure_MineExplosion,
        SoundType.SpaceAdventure_ShipExplosion, SoundType.SpaceAdventure_StoneCollect,
    ];

    /// <summary>
    /// Filled on the first pick-up of an item id. A null is stored too, so an item without a bundle
    /// is looked up once per flight.
    /// </summary>
    private readonly Dictionary<int, ItemBundleData?> m_bundles = [];

    private SpaceAdventureConfig m_currentConfig = SpaceAdventureConfig.DefaultConfig;
    private SpaceAdventureConfig.SpaceAdventureGameplayConfig m_gameplayConfig = new();
    /// <summary>
    /// The zero-length timer lets OnTimerTick be used before SetupGameplay has built the real one.
    /// </summary>
    private WaitForTimerTask m_currentTimerTask = new(0);
    /// <summary>
    /// Kept so that AdventureUnloaded can stop the wait before the window opens.
    /// </summary>
    private TaskBase? m_debriefing;
    private SpaceAdventureWorldMap? m_worldMap;
    private int m_currentHealth;
    private int m_maxHealth;
    private Action<SpaceShipHealthInfo>? m_onHealthChanged;

    /// <summary>A new handler is told the present health at once.</summary>
    public event Action<SpaceShipHealthInfo> OnHealthChanged
    {
        add
        {
            value(Health);
            m_onHealthChanged += value;
        }
        remove => m_onHealthChanged -= value;
    }

    /// <summary>Told the whole seconds left, a new handler at once.</summary>
    public event Action<int> OnTimerTick
    {
        add
        {
            value(m_currentTimerTask.SecondsLeft);
            // The handler hangs on the timer object itself, so it doesn't carry over to the timer
            // of the next SetupGameplay, and remove reaches only the current one.
            m_currentTimerTask.OnSecondsTimerTick += value;
        }
        remove => m_currentTimerTask.OnSecondsTimerTick -= value;
    }

    public event Action<SpaceAdventureEndTrigger>? OnAdventureEnd;

    public SpaceAdventureGameState GameState { get; set; }

    /// <summary>It has cost its try, and has still to pay.</summary>
    public bool IsUnderWay => GameState is SpaceAdventureGameState.IsPlaying or SpaceAdventureGameState.Paused;

    /// <summary>Why the last run ended.</summary>
    public SpaceAdventureEndTrigger EndTrigger { get; set; }

    /// <summary>The pick-ups of each item.</summary>
    public Dictionary<int, int> CollectedItemsCount { get; } = [];

    /// <summary>What the run pays, by item.</summary>
    public Dictionary<int, SecureItemPack> CollectedItemsAmount { get; } = [];

    /// <summary>The pick-ups of each type.</summary>
    public Dictionary<CollectableType, int> CollectedGroupItems { get; } = new(SpaceAdventureWorldMap.CollectableTypeComparer);

    public List<SpaceGoalBase> StateGoals { get; } = [];

    /// <summary>The server may have sent a shorter list since the player chose.</summary>
    public SpaceAdventureConfig.AdventureShip SelectedShipConfig =>
        m_currentConfig.AvailableShips[Math.Clamp(LastSelectedShipIndex, 0, m_currentConfig.AvailableShips.Count - 1)];

    public int ShipHealth
    {
        get => m_currentHealth;
        set
        {
            // Loss counts as positive: going from 100 to 70 tells 30, while a rise tells a
            // negative number.
            int delta = m_currentHealth - value;
            m_currentHealth = value;
            Listeners.Tell(m_onHealthChanged, Health with { Delta = delta });
        }
    }

    internal SpaceAdventureWorldMap? WorldMap { get => m_worldMap.Alive(); set => m_worldMap = value; }

    /// <summary>
    /// This constructor takes the current health first, unlike the record's own parameter list. 30
    /// of 40 gives 75 percent; Delta is 0 until the ShipHealth setter fills it in.
    /// </summary>
    private SpaceShipHealthInfo Health => new(m_currentHealth, m_maxHealth);

    /// <summary>How many things of a type the map has placed.</summary>
    private int CountPlaced(CollectableType type) => WorldMap?.GetCollectedObjectsCount(type) ?? 0;

    public void SetupGameplay(SpaceAdventureConfig config)
    {
        m_currentConfig = config;
        m_gameplayConfig = config.CurrentGameplayConfig;
        // Comes after m_currentConfig, from which the ship is picked, and before ShipHealth, whose
        // setter reports a percentage of this maximum. The config must list at least one ship.
        m_maxHealth = SelectedShipConfig.ShipParamMaxHealth;
        ShipHealth = m_maxHealth;
        // Only built here; the clock doesn't run until Begin.
        m_currentTimerTask = new WaitForTimerTask(m_gameplayConfig.LevelDurationSeconds)
        {
            OnCompletedCallback = _ => EndAdventure(SpaceAdventureEndTrigger.TimeIsUp),
        };

        CollectedItemsCount.Clear();
        CollectedItemsAmount.Clear();
        CollectedGroupItems.Clear();
        m_bundles.Clear();

        // A flight that a restart has cut off never ended, and its payout would come on top of this one's.
        OnAdventureEnd = null;
        StateGoals.Clear();
        // OfType leaves out nulls, so there may be fewer goals than result configs.
        StateGoals.AddRange(config.ResultConfigs.Select(result => SpaceGoalBase.CreateGoal(result, this)).OfType<SpaceGoalBase>());

        // After the goals, which count what has been collected.
        OnAdventureEnd += PayOut;
        // Holds the map until Begin. The Paused state set here must give way to Loaded below, or
        // IsUnderWay would report a flight that hasn't cost its try.
        Pause();
        Array.ForEach(s_sounds, static sound => SoundStorage.Instance.GetSoundData(sound)?.Load());
        GameState = SpaceAdventureGameState.Loaded;
    }

    public void Begin()
    {
        // The try is counted and saved before anything moves, so a flight that is broken off has
        // still cost it.
        TryHandler.TriesSpent++;
        Save();
        WorldMap?.Unpause();
        m_currentTimerTask.Run();
        GameState = SpaceAdventureGameState.IsPlaying;
    }

    public void Pause()
    {
        m_currentTimerTask.PauseTask();
        WorldMap?.Pause();
        GameState = SpaceAdventureGameState.Paused;
    }

    /// <summary>
    /// For a flight that Begin has started: it sets IsPlaying without spending a try.
    /// </summary>
    public void Unpause()
    {
        m_currentTimerTask.ResumeTask();
        WorldMap?.Unpause();
        GameState = SpaceAdventureGameState.IsPlaying;
    }

    public void MakeDamageToPlayerShip(int value)
    {
        // The subtraction is done in long so that extreme values can't wrap around. 10 health less
        // 30 damage gives 0; a negative value heals.
        ShipHealth = (int)Math.Clamp((long)m_currentHealth - value, 0, int.MaxValue);
        if (m_currentHealth == 0)
            EndAdventure(SpaceAdventureEndTrigger.ShipDestroyed);
    }

    /// <summary>Answers how much the thing has brought. It is paid at the end.</summary>
    public int CollectWorldItem(SpaceAdventureConfig.SpaceAdventureCollectableData data)
    {
        CollectedItemsCount[data.ItemId] = CollectedItemsCount.GetValueOrDefault(data.ItemId) + 1;
        CollectedGroupItems[data.Type] = CollectedGroupItems.GetValueOrDefault(data.Type) + 1;
        if (!m_bundles.TryGetValue(data.ItemId, out ItemBundleData? bundle))
            m_bundles[data.ItemId] = bundle = ItemBundleData.Get(data.ItemId);

        List<SecureItemPack> packs = bundle?.RollDrop() ?? [new SecureItemPack(data.ItemId)];
        // One roll serves all the packs: with an amount of 4, packs of 2 and 3 add 8 and 12, and
        // the answer is 20.
        int amount = RandomStatic.Next(data.CollectedAmountMin, data.CollectedAmountMax);
        foreach (SecureItemPack pack in packs)
        {
            // Keyed by the pack's id, not the collected item's, so the contents of a bundle are
            // summed under their own items.
            if (!CollectedItemsAmount.TryGetValue(pack.Id, out SecureItemPack? sum))
                CollectedItemsAmount[pack.Id] = sum = new SecureItemPack(pack.Id, 0);
            sum.Count += amount * pack.Count;
        }

        return packs.Sum(pack => amount * pack.Count);
    }

    public void EndAdventure(SpaceAdventureEndTrigger trigger)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        Pause();
        StopTimer();
        // Leaves before anything is paid, sent or saved; the flight stays paused.
        if (!DataSync.IsInit)
            return;

        EndTrigger = trigger;
        // Must precede the events and the save below, which report and store what the handlers
        // have settled.
        Listeners.Tell(OnAdventureEnd, trigger);
        // The dictionaries are copied because the next SetupGameplay clears these; the packs
        // inside remain the same objects.
        GameEventManager.SendEvent(new SpaceAdventureCompletedEvent
        {
            EndTrigger = trigger,
            ShipId = SelectedShipConfig.ShipId,
            ShipHealthInfo = Health,
            ItemsOfGroupCollected = new(CollectedGroupItems),
            DroppedItemsCollected = new(CollectedItemsAmount),
            GoalPointsGained = StateGoals.Sum(goal => goal.PointsAcquired),
        });
        // A flight that was given up gets no debriefing, though it is paid like the others.
        if (trigger is not (SpaceAdventureEndTrigger.Unknown or SpaceAdventureEndTrigger.ManualExit))
            m_debriefing = new WaitForTimeTask(DEBRIEFING_DELAY) { OnCompletedCallback = _ => OpenDebriefingWindow() }.Run();

        // Handlers last for one flight; whoever wants the next one has to subscribe again.
        m_onHealthChanged = null;
        OnAdventureEnd = null;
        m_currentTimerTask.ClearEvents();
        GameState = SpaceAdventureGameState.Finished;
        EventManager.SendSpaceAdventureEndEvent(
            Id, SelectedShipConfig.ShipId, trigger, CollectedItemsAmount.Values,
                StateGoals.ConvertAll(goal => (goal.Type, goal.PointsAcquired)));
        // Comes last so that the payout is part of what is stored.
        Save();
    }

    public void StopTimer() => m_currentTimerTask.Stop();

    public void AdventureUnloaded()
    {
        StopTimer();

        // Whoever has left meanwhile would find the result in the lobby.
        m_debriefing?.Stop();
        DataLoader.UnloadUnusedAssets(null);
    }

    private static void Save()
    {
        DataSync.LocalSaveAll();
        DataSync.CommitAll();
    }

    private void PayOut(SpaceAdventureEndTrigger trigger)
    {
        // Unsubscribes first, so a later telling of the event can't pay the same flight again.
        OnAdventureEnd -= PayOut;
        PlayerData.Current.Inventory.AddRange(CollectedItemsAmount.Values);
    }

    /// <summary>
    /// Goals is the live list, while Items is a new list made when the window opens.
    /// </summary>
    private void OpenDebriefingWindow() => WindowStack.Instance?.Push<DebriefingWindow_Adventure>(window =>
        window.CurrentContext = new DebriefingWindow_Adventure.Context { Goals = StateGoals, Items = [.. CollectedItemsAmount.Values] });
}
