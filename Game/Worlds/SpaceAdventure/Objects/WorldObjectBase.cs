/*
 * Gives the objects of an adventure their common life cycle. On waking, an object hooks its
 * trigger listener; at start it registers with the map, which answers by calling Initialize with
 * the current configuration. Trigger events then pass through Relay, which drops them during a
 * pause. The engine's callbacks are sealed here, so subclasses use hooks such as OnAwake,
 * OnStarted and OnDisabled, and the wiring can't be skipped by a forgotten base call.
 */
namespace Game.Worlds;

/// <summary>Something in a space adventure that answers the touch of the player's ship, and stands still while the map is halted.</summary>
public abstract class WorldObjectBase : Component, ISpaceAdventurePauseSupport
{
    /// <summary>What the player's ship is to colliders.</summary>
    public const ColliderType PlayerShipColliderType = ColliderType.AdventureShip;

    /// <summary>
    /// Shared by all world objects, so that the search through the scene isn't repeated at each
    /// access.
    /// </summary>
    private static SpaceAdventureWorldMap? s_worldMap;

    [Serialize] private ColliderEventListener? m_eventListener;

    static WorldObjectBase() => App.reset += () => s_worldMap = null;

    public static SpaceAdventureWorldMap? WorldMap
    {
        get
        {
            // A cached map that no longer tests true is looked up again, so the cache can outlast
            // a scene.
            if (s_worldMap)
                return s_worldMap;

            s_worldMap = NodeMapBase.InstanceBase as SpaceAdventureWorldMap ?? SceneObject.FindFirst<SpaceAdventureWorldMap>();
            if (!s_worldMap)
                KzLog.Error("Can't find SpaceAdventureWorldMap in scene");
            return s_worldMap;
        }
    }

    public virtual bool OnPause { get; private set; }
    public ColliderEventListener? EventListener => m_eventListener.Alive();

    /// <summary>False for what registers itself later.</summary>
    protected virtual bool RegisterOnStart => true;

    public void Initialize(SpaceAdventureConfig config) => InitializeInternal(config);

    public virtual void Pause()
    {
        OnPause = true;
        OnPauseActivate();
    }

    public virtual void Unpause()
    {
        OnPause = false;
        OnUnpause();
    }

    protected abstract void InitializeInternal(SpaceAdventureConfig config);

    protected virtual void TriggerEnter(TriggerEventData data) { }

    protected virtual void TriggerExit(TriggerEventData data) { }

    protected virtual void OnAwake() { }

    protected virtual void OnStarted() { }

    protected virtual void OnDisabled() { }

    protected virtual void OnPauseActivate() { }

    protected virtual void OnUnpause() { }

    protected sealed override void OnWake()
    {
        // Without a listener the object still registers and can be initialised, but it never
        // reacts to a touch.
        if (m_eventListener)
        {
            m_eventListener.OnTriggerEnterEvent.Add(data => Relay(data, TriggerEnter));
            m_eventListener.OnTriggerExitEvent.Add(data => Relay(data, TriggerExit));
        }
        else
        {
            KzLog.Warning($"{name} object has no m_eventListener value assigned, collision has been disabled");
        }

        OnAwake();
    }

    protected sealed override void OnStart()
    {
        // Registration waits for the start because the map picks its configuration in its own
        // OnWake.
        if (RegisterOnStart)
            WorldMap?.RegisterObject(this);
        OnStarted();
    }

    protected sealed override void OnDisable() => OnDisabled();

    private void Relay(TriggerEventData data, Action<TriggerEventData> handler)
    {
        // A touch during a pause is lost, not kept for later.
        if (!OnPause)
            handler(data);
    }
}
