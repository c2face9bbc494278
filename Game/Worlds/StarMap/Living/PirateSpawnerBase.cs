namespace Game.Worlds;

/// <summary>
/// Puts pirates onto a map. The scene gives it a ship to copy and the places to choose from; the record and the server say whether there
/// are any today.
/// </summary>
/// <typeparam name="TSelf">The subclass, since each kind of spawner has one attack at a time.</typeparam>
public abstract class PirateSpawnerBase<TSelf> : SpaceEntityBase<PirateData> where TSelf : PirateSpawnerBase<TSelf>
{
    private const int LOAD_ATTEMPTS = 5;

    private static bool s_triggeredAttack;

    private readonly Wait m_waitForSeconds = Wait.Seconds(1);

    /// <summary>Stays inactive: the pirates are its copies.</summary>
    [Serialize] private PirateShip m_pirateShip = null!;
    [Serialize] private RandomPositionContainer? m_randomPosition;

    /// <summary>A pirate that hunts brings a distance of its own.</summary>
    [Serialize] private float m_minimalDistanceToPlayer = 15;

    /// <summary>The fixed fleet that the battle is offered with; 0 for one that is made to match the player's.</summary>
    protected virtual int OfferedPrefabId => 0;

    /// <summary>The ship template that its pirates wear.</summary>
    protected abstract string? Model { get; }

    /// <summary>A player who is busy with one of these is left in peace.</summary>
    protected virtual IReadOnlyCollection<Type> Shelters => PirateAttackAiBehaviour.WithShops;

    protected static NodeMapShip? PlayerShip => EpisodeMap.Instance?.Ship.Alive();

    /// <summary>The dialog has closed, so the next ship may attack.</summary>
    public static void UntriggerAttack() => s_triggeredAttack = false;

    public bool IsDistanceToPlayerSafe(Vector3 player, Vector3 spawn) =>
        (player - spawn).lengthSquared > m_minimalDistanceToPlayer * m_minimalDistanceToPlayer;

    /// <summary>A random place, if possible one that the player is not near.</summary>
    public Vector3 GetSafeSpawnPosition(PirateShip ship)
    {
        RandomPositionContainer places = m_randomPosition!;
        Vector3 place = places.Next;
        if (PlayerShip is not { } player)
            return place;

        if (ship.Get<PirateAiBehaviour>() is { } hunter)
            m_minimalDistanceToPlayer = hunter.ChaseRange;
        for (int redraws = 0; redraws < places.PositionsCount && !IsDistanceToPlayerSafe(player.Position, place); redraws++)
            place = places.Next;
        return place;
    }

    protected override void OnStart()
    {
        if (!GameCore.IsInGame)
            return;

        // Whatever attack there was, the map has opened anew since.
        UntriggerAttack();
        StartRoutine(Begin());
    }

    /// <summary>Looks after the saved state, and spawns what is there today.</summary>
    protected abstract IEnumerator Begin();

    protected abstract bool CheckState();

    protected void HideTemplate() => m_pirateShip.obj.SetActive(false);

    /// <summary>The pirate offers its battle, unless another of this kind does already.</summary>
    protected void Attack()
    {
        if (s_triggeredAttack || SpecificData is not { } data)
            return;

        // The template stays as long as the map does.
        var attack = new PirateAttackAiBehaviour { Id = Id, PirateShip = m_pirateShip, Model = Model, Shelters = Shelters };
        s_triggeredAttack = attack.TryAttack(data, OfferedPrefabId);
    }

    protected PirateShip CopyTemplate()
    {
        PirateShip ship = Clone(m_pirateShip, m_pirateShip.transform.parent);
        ship.obj.name = $"Pirate_{Id}";
        ship.obj.SetActive(true);
        return ship;
    }

    /// <summary>One ship for each of the server's entries that is due and has its turn.</summary>
    protected IEnumerator SpawnEntries(ISpawnCountRestricted? restricted, Func<PirateShip, IEnumerator> spawn)
    {
        foreach (SpaceEntityConfig config in GeneralData.Current.SpaceEntitiesSpawn.GetAvailableConfigsForEntity(Id))
        {
            // The gate is asked in any case: it also notes that the entry is known from now on.
            bool mayAppear = SpaceEntitySpawnState.Instance.GetSpawnStateForConfig(config.Id, restricted);
            if (!mayAppear || config.StartDayTime > TimeManager.CurrentDateTimeGMT0)
                continue;

            while (PlayerShip == null)
                yield return null;
            StartRoutine(spawn(CopyTemplate()));
        }
    }

    /// <summary>Brings a copy to its place, arms it and dresses it.</summary>
    protected IEnumerator Place(PirateShip ship, Action onAttack)
    {
        if (m_randomPosition.Alive() is { PositionsCount: > 0 })
        {
            ship.transform.position = GetSafeSpawnPosition(ship);
        }
        else
        {
            while (PlayerShip is { } player && !IsDistanceToPlayerSafe(player.Position, transform.position))
                yield return m_waitForSeconds;
            ship.transform.position = transform.position;
        }

        Arm(ship, onAttack);
        for (int attempt = 1; attempt <= LOAD_ATTEMPTS && !LoadModel(ship); attempt++)
            yield return Wait.RealSeconds(1);
    }

    protected Vector3 GetAnyPosition() => m_randomPosition.Alive() is { } places ? places.Next : transform.position;

    protected static void Arm(PirateShip ship, Action onAttack)
    {
        ship.OnAttack = onAttack;
        ship.Get<SpaceObjectsCounter>()?.enabled = true;
    }

    /// <summary>False when it could not begin, as while another pirate loads the same model.</summary>
    protected bool LoadModel(PirateShip ship) => DataLoader.LoadUnitAsync(Model, null, loaded =>
    {
        try
        {
            if (ship && loaded is SceneObject template)
                ship.SetView(Clone(template).Get<ShipView>());
        }
        catch (Exception error)
        {
            KzLog.Error($"Spawn pirate exception: {error}");
        }
    });
}
