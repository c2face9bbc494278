/*
 * Keeps a pickup on the star map in step with the player's loot record and collects it on a click.
 * NodeMapBase sets IsInOpenSector and then calls UpdateState, which derives the state, hands it to
 * the UI and may move the node. A click runs through OnClick and EmulateClick to the record's
 * Collect, after which the state is looked up again. While the node is enabled, finished loot
 * cooldowns refresh it too.
 */
namespace Game.Worlds;

public enum LootNodeState { InLockedSector = 0, InOpenSector_Locked = 1, InOpenSector_Active = 2 }

/// <summary>Something to pick up.</summary>
public sealed class LootNode : NodeBase<LootNodeUI, LootNodeState>, ISpaceObjectCounter
{
    [Serialize] private int m_lootId = -1;

    /// <summary>Each time its state is looked up, it lies somewhere else.</summary>
    [Serialize] private bool m_randomizePosition;
    [Serialize] private RandomPositionContainer? m_randomPositionContainer;

    public CounterType CounterSource => CounterType.Loot;
    public int CounterId => m_lootId;
    public override bool IsClickable => State == LootNodeState.InOpenSector_Active;

    private LootState? Loot => PlayerData.Current.Loot.GetState(m_lootId);

    public override void UpdateState() => UpdateState(m_randomizePosition);

    public override void OnClick()
    {
        if (!UICore.IsOverUI())
            EmulateClick();
    }

    /// <summary>The click itself, also when no pointer did it.</summary>
    public void EmulateClick()
    {
        if (Loot is not { } loot)
            return;

        // A missing ad service counts as not ready; the message is shown and the loot stays
        // uncollected.
        if (loot.LootData?.Type == LootData.LootType.AdsGold && GameCore.Ads?.IsReady(GameAds.Type.Gold) != true)
        {
            new WindowTask<MessageWindow>(window =>
            {
                window.MessageKey = "Error_AdsNotAvailable";
                window.IsRefusal = true;
            }).Run();
            return;
        }

        loot.Collect(() =>
        {
            // The node may be destroyed before this callback runs. Unlike the update below, this
            // one may move it.
            if (exists)
                UpdateState();
        });

        // It stays where the player has tapped it.
        UpdateState(moves: false);
    }

    protected override void OnEnable() => TimerManager.Handlers.AppendCompletedHandlerToBack(Source.Loot, OnCooldownCompleted);

    protected override void OnDisable() => TimerManager.Handlers.RemoveCompletedHandler(Source.Loot, OnCooldownCompleted);

    private void OnCooldownCompleted(CompletedTimerData timer)
    {
        // The timer isn't compared with m_lootId, so another loot's cooldown also refreshes this
        // node.
        if (Loot != null)
            UpdateState();
    }

    private void UpdateState(bool moves)
    {
        // A missing record counts as a locked sector. In an open sector, an unlocked record with
        // Count 0 gives InOpenSector_Locked, with Count 1 InOpenSector_Active.
        State = !IsInOpenSector || Loot is not { } loot ? LootNodeState.InLockedSector
            : loot.IsLocked || loot.Count < 1 ? LootNodeState.InOpenSector_Locked
            : LootNodeState.InOpenSector_Active;
        UpdateUIState();
        if (IsInOpenSector && moves && m_randomPositionContainer.Alive() is { } places)
            CachedTransform.position = places.Next;
    }
}

/// <summary>Shows whether it can be picked up.</summary>
public sealed class LootNodeUI : NodeUIBase<LootNodeState>
{
    private const string SHOW = "window.show";

    [Serialize] private List<SceneObject> m_inOpenSector_Active = [];
    [Serialize] private UIEventHub? m_eventHub;

    protected override void Init()
    {
        // A hub set in the scene wins over one on the same object.
        m_eventHub = m_eventHub.Alive() ?? Get<UIEventHub>();
        SetObjectsByState(LootNodeState.InLockedSector, m_inLockedSector);
        SetObjectsByState(LootNodeState.InOpenSector_Locked, m_inOpenSector_Locked);
        SetObjectsByState(LootNodeState.InOpenSector_Active, m_inOpenSector_Active);
        m_eventHub.Alive()?.OnEvent(SHOW);
    }
}
