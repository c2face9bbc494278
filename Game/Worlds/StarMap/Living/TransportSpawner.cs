/*
 * Keeps in a saved record how many transports are left and when the next period begins. OnStart
 * hands over to Spawn, which refills the record if it is time and makes a copy for each transport
 * left. Collect lowers that same count, so a map opened again within the period shows only what
 * was not taken.
 */
namespace Game.Worlds;

/// <summary>Sets transports adrift that the player can empty, a number of them for each period.</summary>
public sealed class TransportSpawner : SpaceEntityBase<TransportData>
{
    /// <summary>The transports are its copies.</summary>
    [Serialize] private NodeMapTrigger m_transport = null!;
    [Serialize] private RandomPositionContainer? m_randomPosition;

    private TransportState? State => SpaceEntityStates.Instance.Get(Id) as TransportState;

    protected override void OnStart()
    {
        if (!GameCore.IsInGame)
            return;

        if (SpecificData is { } data)
            Spawn(data);
        Destroy(m_transport.obj);
    }

    private void Spawn(TransportData data)
    {
        SpaceEntityStates entities = SpaceEntityStates.Instance;
        if (entities.Get(Id) == null)
            entities.List.Add(new TransportState { Id = Id, Count = data.Count });
        if (State is not { } state)
            return;

        int now = TimeManager.CurrentTime;
        // Sets the count and does not add to it, so leftovers don't pile up. With a Cooldown of
        // 3600, a refill at 10000 stores 13600: at 13600 the old count still holds, at 13601 it is
        // refilled.
        if (state.CooldownTs < now)
        {
            state.Count = data.Count;
            state.CooldownTs = now + data.Cooldown;
        }
        // Comes after the refill, so the period runs during the lesson too.
        if (!TutorialLogic.Current.IsCompleted(TutorialType.Quest))
            return;

        for (int i = 0; i < state.Count; i++)
        {
            NodeMapTrigger transport = Clone(m_transport, transform);
            transport.obj.name = $"Transport_{Id}";
            if (m_randomPosition.Alive() is { } places)
                transport.transform.position = places.Next;
            transport.OnTrigger = Collect;
            transport.obj.SetActive(true);
        }
    }

    private void Collect(NodeMapTrigger transport)
    {
        if (State is not { Count: > 0 } state || SpecificData is not { } data)
            return;

        state.Count--;
        List<SecureItemPack> drop = data.Reward.RollDrop(randomOrder: true);
        using (GameEventManager.Guard())
            PlayerData.Current.Inventory.AddRange(drop);
        ModalWindowManager.Instance.AddModalTask<NewItemWindow>(window => window.Items = drop);
        Destroy(transport.obj);
    }
}
