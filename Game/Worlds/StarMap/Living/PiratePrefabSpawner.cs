/*
 * Begin draws one of the record's fleets, finds or adds the pirate's state and, if CheckState
 * agrees, passes Spawn on to SpawnEntries. Spawn gives the ship an attack behaviour and hands both
 * to Place. The state has to be set before CheckState is asked, since that refuses without one.
 */
namespace Game.Worlds;

/// <summary>Spawns pirates with fixed fleets, one of those that their record lists. Their template says how they attack.</summary>
public sealed class PiratePrefabSpawner : PirateSpawnerBase<PiratePrefabSpawner>, ISpaceObjectCounter
{
    [Serialize] private bool m_isInfernoEvent, m_isXmasEvent, m_isSpringEvent, m_isSummerEvent;

    private int m_prefabIndex;
    private PirateState? m_state;

    public CounterType CounterSource => CounterType.Pirate;
    public int CounterId => Id;
    protected override string? Model => SpecificData?.UnitPrefab;
    protected override int OfferedPrefabId => SpecificData!.PrefabId[m_prefabIndex];

    /// <summary>
    /// Each event flag that is set adds a condition, so two set flags need both events at the same
    /// time.
    /// </summary>
    protected override bool CheckState() =>
        SpaceEntitySpawnState.CanAppear(Id)
        && Runs(m_isInfernoEvent, EventActivity.Inferno) && Runs(m_isXmasEvent, EventActivity.Xmas2021)
        && Runs(m_isSpringEvent, EventActivity.SpringEvent032022) && Runs(m_isSummerEvent, EventActivity.SummerEvent062022)
        && m_state != null && SpaceEntitySpawnState.GetConfigForInstance(Id) != null
        && TutorialLogic.Current.IsCompleted(TutorialType.Quest);

    protected override IEnumerator Begin()
    {
        HideTemplate();
        if (SpecificData is not { PrefabId: { Count: > 0 } fleets })
        {
            KzLog.Error($"Pirate {Id} lists no fleet");
            yield break;
        }

        m_prefabIndex = RandomStatic.Next(fleets.Count);
        SpaceEntityStates entities = SpaceEntityStates.Instance;
        m_state = entities.Get(Id) as PirateState;
        if (m_state == null)
            entities.List.Add(m_state = new PirateState { Id = Id });
        // Until the army is generated, every Begin replaces the stored fleet with its new draw;
        // afterwards the stored one stays.
        if (!m_state.IsArmyGenerated)
            m_state.PrefabId = fleets[m_prefabIndex];

        if (CheckState())
            yield return SpawnEntries(restricted: null, Spawn);
    }

    /// <summary>
    /// An event that is not asked for passes without a look at the running ones.
    /// </summary>
    private static bool Runs(bool isAsked, EventActivity activity) => !isAsked || GameplayEvents.HasEventsWithActivity(activity);

    private IEnumerator Spawn(PirateShip ship)
    {
        // A template without the component attacks like an ordinary pirate.
        AttackAiBehaviourBase.AttackType type = ship.Get<AttackBehaviourType>()?.AttackType
            ?? AttackAiBehaviourBase.AttackType.PirateAttack;
        var attack = AttackAiBehaviourBase.CreateAttackBehaviour(type);
        attack.Id = Id;
        // The ship must be handed over: after a story the battle is offered only while this ship
        // is alive.
        if (attack is PirateAttackAiBehaviour pirate)
        {
            pirate.PirateShip = ship;
            pirate.Model = Model;
        }
        return Place(ship, attack.Attack);
    }
}
