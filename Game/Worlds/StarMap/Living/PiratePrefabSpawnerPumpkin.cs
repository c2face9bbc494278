/*
 * Begin finds or adds the pirate's state, hides the template and puts copies of it on the map,
 * each armed with Attack and given its model. The state comes first because CheckState refuses
 * without one.
 */
namespace Game.Worlds;

/// <summary>Spawns the autumn's pirates. Their own cooldown, not the server, says when they come.</summary>
public sealed class PiratePrefabSpawnerPumpkin : PirateSpawnerBase<PiratePrefabSpawnerPumpkin>
{
    public const string PirateShipPrefab = "ship_r0_u_pumpkin_event_2020_campaign";

    [Serialize] private int m_spawnCount = 1;
    [Serialize] private bool m_isInfernoEvent;

    /// <summary>The fixed fleets. The last one is never drawn.</summary>
    [Serialize] private List<int> m_prefabId = [];

    private int m_prefabIndex;
    private PirateState? m_state;

    protected override string Model => PirateShipPrefab;
    protected override int OfferedPrefabId => m_prefabId[m_prefabIndex];
    /// <summary>
    /// Only the windows of a battle shelter the player here; the shops in WithShops do not.
    /// </summary>
    protected override IReadOnlyCollection<Type> Shelters => PirateAttackAiBehaviour.WithFleetPage;

    protected override bool CheckState() =>
        SpaceEntitySpawnState.CanAppear(Id)
        && (!m_isInfernoEvent || GameplayEvents.HasEventsWithActivity(EventActivity.Inferno))
        && m_state != null && TimeManager.CurrentTime >= m_state.CooldownTs
        && TutorialLogic.Current.IsCompleted(TutorialType.Quest);

    protected override IEnumerator Begin()
    {
        SpaceEntityStates entities = SpaceEntityStates.Instance;
        m_state = entities.Get(Id) as PirateState;
        if (m_state == null)
        {
            // The upper bound is exclusive: with four fleets, Next(3) gives 0, 1 or 2.
            m_prefabIndex = RandomStatic.Next(m_prefabId.Count - 1);
            entities.List.Add(m_state = new PirateState { Id = Id, PrefabId = m_prefabId[m_prefabIndex] });
        }

        HideTemplate();
        // The conditions are asked again before each copy, so m_spawnCount is only the upper
        // limit.
        for (int i = 0; i < m_spawnCount && CheckState(); i++)
        {
            PirateShip ship = CopyTemplate();
            ship.transform.position = GetAnyPosition();
            Arm(ship, Attack);
            LoadModel(ship);
        }

        // Makes the method an iterator; all copies are made in one step, with no wait between
        // them.
        yield break;
    }
}
