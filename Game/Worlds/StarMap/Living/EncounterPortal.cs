/*
 * Keeps its place in an EncounterState, which OnStart finds among the entity states or adds there.
 * OnStart then puts the portal at that place and sees that a cyclic timer of one day exists. Each
 * time this timer completes, the next place is drawn and the portal moves. Triggering the portal
 * notes the encounter's scene and starts the change of game state.
 */
namespace Game.Worlds;

/// <summary>Leads into one of several small scenes. It has one of its places for a day, and then another.</summary>
public sealed class EncounterPortal : SpaceEntityBase<EncounterData>
{
    private const int SECONDS_IN_DAY = 86400;
    private const int ACCESS_TIME_COOLDOWN = 60;
    private const Source TIMER_SOURCE = Source.Encounter;

    [Serialize] private NodeMapTrigger m_portal = null!;
    [Serialize] private RandomPositionContainer m_randomPosition = null!;

    private EncounterState? m_encounterState;

    /// <summary>
    /// Holds the entity's id, by which OnTimerCompleted tells this portal's timer from others of
    /// the same source.
    /// </summary>
    public string PositionCooldownTimerId => $"{TIMER_SOURCE}{Figures.Id(Id)}";

    protected override void OnEnable() => TimerManager.Handlers.AppendCompletedHandlerToBack(TIMER_SOURCE, OnTimerCompleted);

    protected override void OnDisable() => TimerManager.Handlers.RemoveCompletedHandler(TIMER_SOURCE, OnTimerCompleted);

    protected override void OnStart()
    {
        if (!GameCore.IsInGame)
            return;

        SpaceEntityStates entities = SpaceEntityStates.Instance;
        m_encounterState = entities.Get(Id) as EncounterState;
        if (m_encounterState == null)
            entities.List.Add(m_encounterState = new EncounterState { Id = Id, CurrentPositionId = m_randomPosition.NextId });
        Place();
        // A timer that exists is kept; adding one at each start would begin the day anew.
        if (!TimersInfo.TimerExists(PositionCooldownTimerId))
            TimerManager.AddTimer(TIMER_SOURCE, SECONDS_IN_DAY, Perk.Cyclic, PositionCooldownTimerId);
        m_portal.OnTrigger = Teleport;
    }

    private void OnTimerCompleted(CompletedTimerData data)
    {
        if (data.id != PositionCooldownTimerId || m_encounterState is not { } state)
            return;

        state.CurrentPositionId = m_randomPosition.NextId;
        Place();
    }

    private void Place() => m_portal.transform.position = m_randomPosition.GetPositionById(m_encounterState!.CurrentPositionId);

    private void Teleport(NodeMapTrigger trigger)
    {
        int now = TimeManager.CurrentTime;
        // The state stores when the cooldown ends: entered at 1000, the portal ignores triggers up
        // to and including 1060. Without a scene no cooldown is set.
        if (m_encounterState is not { } state || state.IsOpenCoolDown >= now || SpecificData?.RandomSceneConfig is not { } scene)
            return;

        state.IsOpenCoolDown = now + ACCESS_TIME_COOLDOWN;
        EpisodeMap.EncounterToLoad = scene.SceneName;
        GameStateTransitionTask.Start(GameState.Encounter_Map);
    }
}
