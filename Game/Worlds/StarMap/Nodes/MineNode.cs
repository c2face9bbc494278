/*
 * Puts the episode's mine on the map as a node whose state is worked out afresh from the player's
 * mine record at each UpdateState. Besides calls from outside, a completed mine attack timer, a
 * removed mine state and a click that finds no valid mine lead there. A click passes through the
 * introduction dialog, unless that is disabled or does not exist, and then Open chooses a window
 * by the mine's owner. MineNodeUI gets the state through UpdateUIState and turns it into visible
 * objects and events.
 */
namespace Game.Worlds;

public enum MineNodeState { InLockedSector = 0, InOpenSector_Locked = 1, InOpenSector_Captured = 2, InOpenSector_Owned = 3 }

/// <summary>The mine of the map's episode: to be taken from its enemy, or to be emptied.</summary>
public sealed class MineNode : NodeBase<MineNodeUI, MineNodeState>
{
    private const int INTRODUCTION_ID = 9139;

    public override bool IsClickable => State is MineNodeState.InOpenSector_Captured or MineNodeState.InOpenSector_Owned;

    /// <summary>
    /// The text names the gate that MineStates reports for the current episode. Without a map, an
    /// episode or a gate it is null, and Refuse then says nothing.
    /// </summary>
    public override string? Refusal => EpisodeMap.Instance is { } map && EpisodeData.Get(map.EpisodeId) is { } episode
        && MineStates.GetGate(episode) is { } gate
            ? TextStorage.GetText("MissionNode_Locked", gate.Name)
            : null;

    private static MineStates Mines => PlayerData.Current.Mines;
    private static MineState? Mine => EpisodeMap.Instance is { } map ? Mines.GetState(map.EpisodeId) : null;

    public override void UpdateState()
    {
        // A missing mine record counts as a locked sector even where the sector is open, so the
        // tests for the owner only run on a mine that exists.
        State = !IsInOpenSector || Mine is not { } mine ? MineNodeState.InLockedSector
            : mine.Owned ? MineNodeState.InOpenSector_Owned
            : MineNodeState.InOpenSector_Captured;
        UpdateUIState();
    }

    public override void OnClick()
    {
        if (UICore.IsOverUI())
            return;

        // The mine can have gone or become invalid since the state was last computed, so the node
        // is refreshed instead of opening a window on stale data.
        if (Mine is not { IsValid: true } mine)
        {
            UpdateState();
            return;
        }

        EventManager.SendNewPlayerAction("mine_node_click");
        if (Mines.DialogDisabled || !DialogData.Exist(INTRODUCTION_ID))
        {
            Open(mine);
            return;
        }

        ModalWindowManager.Instance.AddModalTask(new StoryWindowTask(INTRODUCTION_ID)
        {
            OnCompletedCallback = _ =>
            {
                // Set when the story completes, not when it is queued: until then another click
                // tells it again.
                Mines.DialogDisabled = true;
                Open(mine);
            },
        });
    }

    protected override void OnEnable()
    {
        // MineStates raises a static event, which would keep a disabled node reachable and
        // updating, so OnDisable must take back exactly the handlers added here.
        TimerManager.Handlers.AppendCompletedHandlerToBack(Source.Mine_Atk, OnAttackTimerCompleted);
        MineStates.OnStateRemoved += OnStateRemoved;
    }

    protected override void OnDisable()
    {
        TimerManager.Handlers.RemoveCompletedHandler(Source.Mine_Atk, OnAttackTimerCompleted);
        MineStates.OnStateRemoved -= OnStateRemoved;
    }

    private static void Open(MineState mine)
    {
        int episode = mine.EpisodeId;
        if (mine.Owned)
        {
            WindowStack.Instance?.Push<MineResourceWindow>(window => window.MineId = episode);
            return;
        }

        // The briefing needs an enemy, which may have to be requested first. The callback tests
        // again because the request can end without one, and then no window opens.
        mine.RequestEnemyIfNoneWithSpinner(() =>
        {
            if (mine.Enemy != null)
                WindowStack.Instance?.Push<MineBriefingWindow>(window => window.MineId = episode);
        });
    }

    private void OnAttackTimerCompleted(CompletedTimerData timer) => UpdateState();

    private void OnStateRemoved(int episodeId) => UpdateState();
}

/// <summary>Shows whose the mine is.</summary>
public sealed class MineNodeUI : NodeUIBase<MineNodeState>
{
    private const string SHOW = "window.show", ACTIVE = "window.custom1";

    [Serialize] private List<SceneObject> m_inOpenSector_Captured = [], m_inOpenSector_Owned = [];
    [Serialize] private UILabel m_name = null!;
    [Serialize] private UIEventHub? m_eventHub;

    public override void SetState(MineNodeState state)
    {
        base.SetState(state);
        // Rewound before the early return, so a plate that leaves the captured state does not keep
        // that state's effect, whichever state comes next.
        m_eventHub.Alive()?.OnEventSample(ACTIVE, UIEventHub.SampleMethod.FristFrame);
        if (state == MineNodeState.InLockedSector)
            return;

        if (state == MineNodeState.InOpenSector_Captured)
            m_eventHub.Alive()?.OnEvent(ACTIVE);
        m_name.SetTextById("MineBriefingWindow_Title");
    }

    protected override void Init()
    {
        // NodeUIBase calls Init at each enabling. Repeating it does no harm to the lists, since
        // SetObjectsByState replaces a state's entry, and a hub that is already known is kept.
        m_eventHub = m_eventHub.Alive() ?? Get<UIEventHub>();
        SetObjectsByState(MineNodeState.InLockedSector, m_inLockedSector);
        SetObjectsByState(MineNodeState.InOpenSector_Locked, m_inOpenSector_Locked);
        SetObjectsByState(MineNodeState.InOpenSector_Captured, m_inOpenSector_Captured);
        SetObjectsByState(MineNodeState.InOpenSector_Owned, m_inOpenSector_Owned);
        m_eventHub.Alive()?.OnEvent(SHOW);
    }
}
