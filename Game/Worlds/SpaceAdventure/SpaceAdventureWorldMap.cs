/*
 * Runs the scene of an adventure from its setup to its unloading. OnWake turns the context into a
 * configuration and a state, and objects then register themselves and are initialised with that
 * configuration. After Enter, PlaceCollectables waits until registrations cease, hides
 * collectables beyond their limits and connects the rest to OnElementCollected, which credits the
 * state. Pause and Unpause act on the pausable parts gathered at registration, and OnDisable
 * empties the lists and pools and tells the state.
 */
using CollectableType = Game.Data.SpaceAdventureConfig.SpaceAdventureCollectableData.CollectableType;

namespace Game.Worlds;

/// <summary>
/// The map of a space adventure. It binds the scene to the event's state, decides which of the things to collect take part, and halts all
/// of them at once. Without a context the flight is free: it follows the default configuration and pays nothing.
/// </summary>
public sealed partial class SpaceAdventureWorldMap : NodeMapBase
{
    private static AdventureContext? s_context;

    private readonly List<WorldObjectBase> m_worldObjects = [];
    /// <summary>
    /// Gathered apart from the world objects, because one object can hold several parts that pause.
    /// </summary>
    private readonly List<ISpaceAdventurePauseSupport> m_pausableWorldObjects = [];
    private readonly Dictionary<CollectableType, int> m_collectablesRegistered = new(CollectableTypeComparer);

    [Serialize] private List<Transform> shipSpawnPoints = [];
    [Serialize] private SpaceAdventureTextReference m_textReference = null!;

    private CombatTextSpawner? m_combatTextSpawner;
    /// <summary>
    /// Stays at the default unless OnWake finds both a storage and a context.
    /// </summary>
    private SpaceAdventureConfig m_currentConfig = SpaceAdventureConfig.DefaultConfig;

    static SpaceAdventureWorldMap() => App.reset += () => s_context = null;

    /// <summary>What the next visit is for. Whoever opens the scene sets it before.</summary>
    public static AdventureContext? Context { get => s_context; set => s_context = value; }

    /// <summary>For every map that is keyed by the type.</summary>
    public static SpaceAdventureConfig.SpaceAdventureCollectableData.CollectableTypeComparer CollectableTypeComparer { get; } = new();

    public static SpaceAdventureStateStorage? StateStorage => SpaceAdventureStateStorage.Instance;

    public bool GlobalPaused { get; set; }

    /// <summary>Null on a free flight.</summary>
    public SpaceAdventureState? CurrentState { get; private set; }

    public SpaceAdventureTextReference TextSettings => m_textReference;

    /// <summary>A key that is held before the start must not send the ship off with it.</summary>
    public override Vector2 Axis => GlobalPaused ? Vector2.zero : base.Axis;

    /// <summary>
    /// Without a state the first ship of the configuration is flown, so that list must not be
    /// empty.
    /// </summary>
    public SpaceAdventureConfig.AdventureShip SelectedShip => CurrentState?.SelectedShipConfig ?? m_currentConfig.AvailableShips[0];
    public IReadOnlyList<WorldObjectBase> WorldObjects => m_worldObjects;

    /// <summary>
    /// A hero the player owns is shown with its current skin; otherwise the configuration's own
    /// model name is used.
    /// </summary>
    protected override string PlayerShipModelToLoad => PlayerData.WorkingCopy?.HeroCollection.TryGet(SelectedShip.ShipId) is { } hero
        ? hero.HeroData!.GetPrefab(hero.SkinIndex)
        : SelectedShip.ModelName;

    /// <summary>How many things of a type this run has placed.</summary>
    public int GetCollectedObjectsCount(CollectableType type) => m_collectablesRegistered.GetValueOrDefault(type);

    public void RegisterObject(WorldObjectBase worldObject)
    {
        m_worldObjects.Add(worldObject);
        // Initialises at once with the current configuration, so whatever the object's
        // InitializeInternal needs must be ready before it registers.
        worldObject.Initialize(m_currentConfig);
        foreach (ISpaceAdventurePauseSupport pausable in worldObject.All<ISpaceAdventurePauseSupport>(inactive: true))
        {
            m_pausableWorldObjects.Add(pausable);
            // An object that arrives during a pause is halted too; a part that already reports a
            // pause isn't paused twice.
            if (GlobalPaused && !pausable.OnPause)
                pausable.Pause();
        }
    }

    public void UnregisterObject(WorldObjectBase worldObject) => m_worldObjects.Remove(worldObject);

    public void Pause()
    {
        m_pausableWorldObjects.ForEach(static pausable => pausable.Pause());
        GlobalPaused = true;
    }

    public void Unpause()
    {
        m_pausableWorldObjects.ForEach(static pausable => pausable.Unpause());
        GlobalPaused = false;
    }

    protected override void OnWake()
    {
        // Leaves CurrentState null, which is what makes the flight free: calls through it are
        // skipped.
        if (StateStorage is not { } storage || Context is not { } context)
            return;

        // An unknown configuration id falls back to the default, yet the state is still created
        // under the requested id.
        m_currentConfig = storage.GetConfigBy(context.ConfigId) ?? SpaceAdventureConfig.DefaultConfig;
        CurrentState = storage.GetOrCreateState(context.EventId, context.ConfigId);
        // Assigned before SetupGameplay, so the state already has its map when the gameplay is set
        // up.
        CurrentState.WorldMap = this;
        CurrentState.SetupGameplay(m_currentConfig);
    }

    protected override IEnumerator Enter()
    {
        // Steps through the base routine by hand, so that placing begins only after its last step.
        // Placing then runs as a routine of its own, and Enter ends without waiting for it.
        for (IEnumerator steps = base.Enter(); steps.MoveNext();)
            yield return steps.Current;
        StartRoutine(PlaceCollectables());
    }

    protected override void LoadShipPosition()
    {
        // Picks one of the spawn points at random and brings it into the map's plane; at least one
        // must be assigned.
        Vector3 spawn = shipSpawnPoints[RandomStatic.Next(shipSpawnPoints.Count)].position;
        ShipHolder.JumpTo(GetPosInPlane(spawn));
        // Replaces the ship's arrival handler with an empty one, so reaching a target triggers
        // nothing.
        Ship!.OnArrive = static () => { };
        m_combatTextSpawner = Ship.Get<CombatTextSpawner>();
        // The ship is set up here and need not wait for PlaceCollectables, since it registers
        // itself only once its model is loaded.
        if (Ship.Get<PlayerShip>() is { } player)
            InitializeWorldObject(player);
    }

    protected override void OnDisable()
    {
        m_worldObjects.Clear();
        m_pausableWorldObjects.Clear();
        ClearPools();
        // Told last, when the lists and pools are already empty.
        CurrentState?.AdventureUnloaded();
    }

    /// <summary>Once no more objects arrive, chance decides which of them stay where a type has a limit.</summary>
    private IEnumerator PlaceCollectables()
    {
        // Each type starts from zero, so the limits count only what this run places.
        foreach (CollectableType type in Enum.GetValues<CollectableType>())
            m_collectablesRegistered[type] = 0;

        int known = m_worldObjects.Count;
        yield return null;
        yield return null;
        // Waits until the number of objects holds still. If 10 are known and 14 are there two
        // frames later, 14 becomes the known number and three more frames pass; if it is still 14,
        // the loop ends.
        while (known != m_worldObjects.Count)
        {
            known = m_worldObjects.Count;
            yield return null;
            yield return null;
            yield return null;
        }

        // Limits are filled in list order, so without shuffling the objects that registered first
        // would always be the ones to stay.
        m_worldObjects.Shuffle();
        // Nothing called in this loop may register or unregister an object, because changing a
        // list during foreach throws.
        foreach (WorldObjectBase worldObject in m_worldObjects)
        {
            if (CreateCollectable(worldObject))
                InitializeWorldObject(worldObject);
            else
                worldObject.obj.SetActive(false);
        }
    }

    private bool CreateCollectable(WorldObjectBase worldObject)
    {
        // Objects that aren't collectables, such as mines and the exit, have no limit and stay.
        if (worldObject.Get<CollectableElement>() is not { } element)
            return true;

        // Nobody could say what it is worth.
        if (element.CurrentConfig is not { } config)
        {
            KzLog.Error($"{worldObject.name} can't be collected: the adventure says nothing about {element.CollectableType}");
            return false;
        }

        int placed = GetCollectedObjectsCount(element.CollectableType);
        // Here -1 means no limit. With a limit of 2, objects that find 0 or 1 placed are kept and
        // the next is refused; a limit of 0 keeps none.
        if (config.LimitSpawnAmount != -1 && placed >= config.LimitSpawnAmount)
            return false;

        // Set only on objects that are kept, so these alone can credit the player.
        element.OnElementCollected = OnElementCollected;
        m_collectablesRegistered[element.CollectableType] = placed + 1;
        return true;
    }

    private void InitializeWorldObject(WorldObjectBase worldObject)
    {
        if (worldObject.Get<IWorldEffectPoolPrewarm>() is { } prewarm)
            RegisterObjectToPool(prewarm);
        // Includes inactive children, so a part that is switched on later has its map too.
        worldObject.All<IWorldMapReference>(inactive: true).ForEach(reference => reference.SetWorldMap(this));
        // Starts each mine at a random offset from 0 up to but not including 1, so that they don't
        // all run in step.
        if (m_currentConfig.CurrentGameplayConfig.MineRandomSpawn && worldObject is MineObject)
            worldObject.Get<ISpaceAdventureOffsetStart>()?.StartWithOffset((float)RandomStatic.NextDouble());
    }

    private void OnElementCollected(SpaceAdventureConfig.SpaceAdventureCollectableData config, CollectableElement element)
    {
        // On a free flight nothing is credited and the amount is 0, but the text still rises if
        // the element asks for it.
        int amount = CurrentState?.CollectWorldItem(config) ?? 0;
        if (element.ShowPickupText)
            m_combatTextSpawner.Alive()?.Push(m_textReference.GetPickup(element.CollectableType), Figures.Grouped(amount));
    }

    /// <summary>Which event's adventure is flown.</summary>
    public sealed record AdventureContext(int EventId, int ConfigId);
}
