namespace Game.Battle;

public delegate void UnitDamagedEventHandler(Unit unit, DamageOut damageOut);

public delegate void UnitKilledEventHandler(Unit unit, DamageOut damageOut);

public delegate void UnitWoundedEventHandler(Unit unit, DamageOut damageOut);

public delegate void CellChangedEventHandler(Unit unit, Cell? currentCell, Cell? previousCell);

/// <summary>
/// One ship in a battle. This file holds who and where it is and the hooks of its presentation;
/// parameters, abilities and damage have a file each.
/// </summary>
public abstract partial class Unit : IDisposable
{
    private static readonly Logger s_log = LogManager.GetLogger(typeof(Unit));
    private static readonly BattleModifiers s_noModifiers = new();

    private UnitStats? m_proxyStats;
    private HashSet<(AbilityBase?, string)>? m_reportedFaults;

    protected Unit(IUnitInstance instance)
    {
        Instance = instance;
        Data = instance.BaseData ?? throw new ArgumentException($"Unit {instance.Id} has no design record");
        Level = instance.Level;

        m_autoAttack = CreateParameter(UnitParam.AutoAttack, 1);
        m_activeAttacks = [.. Enumerable.Range(0, ACTIVE_ATTACK_COUNT).Select(index => CreateParameter(UnitParam.ActiveAttack, 1, index))];
        m_passiveAttack = CreateParameter(UnitParam.PassiveAttack, 1);
        m_maxHealth = CreateParameter(UnitParam.Health, 1, changed: OnMaxHealthChanged);
        m_maxShield = CreateParameter(UnitParam.Shield, 0, changed: OnMaxShieldChanged);
        m_critChance = CreateParameter(UnitParam.CritChance, 0);
        m_critDamage = CreateParameter(UnitParam.CritDamage, 0);
        m_dodgeChance = CreateParameter(UnitParam.DodgeChance, 0);
        m_damageResist = Cut(instance.GetParam(UnitParam.DamageResist));

        if (instance.PowerScaleInfo is { } scale)
        {
            m_maxHealth.Value *= scale.HealthCoefficient;
            m_maxShield.Value *= scale.ShieldCoefficient;
        }

        m_health = m_maxHealth.Value;
        m_shield = m_maxShield.Value;

        Conditions = new ConditionManager(this);
        Auras = new AuraManager(this);
        SubscribeHooks();
        FetchAbilities(false);
    }

    /// <summary>After a hit that the unit survives.</summary>
    public event UnitDamagedEventHandler? Damaged;

    /// <summary>Once, when a hit takes health below half.</summary>
    public event UnitWoundedEventHandler? Wounded;

    /// <summary>After the deadly hit, while the unit still has its conditions.</summary>
    public event UnitKilledEventHandler? Killed;

    /// <summary>After <see cref="OnDeath"/>.</summary>
    public event UnitKilledEventHandler? PostKilled;

    public event CellChangedEventHandler? CellChanged;

    public IUnitInstance Instance { get; }
    public UnitDataBase Data { get; }
    public int Level { get; }
    public ConditionManager Conditions { get; }
    public AuraManager Auras { get; }

    /// <summary>For logs. Forms and phantoms, which no card shows, may have only their designer's name.</summary>
    public string Name => Data.Name is { Length: > 0 } name ? name : Data.InternalName;

    public Player? Player { get; private set; }
    public BattleSide Side { get; private set; } = BattleSides.NONE;
    public Battlefield? Battlefield => Cell?.Battlefield;

    /// <summary>The modifiers of the unit's side; neutral ones outside a battle.</summary>
    public BattleModifiers Modifiers => Player?.GetBattleModifiers() ?? s_noModifiers;

    /// <summary>The unit's own statistics, whoever gets the credit: see <see cref="GetCurrentStats"/>.</summary>
    public UnitStats Stats { get; private set; } = new();

    /// <summary>The size of the model on top of its design's scale.</summary>
    public float ModelScale { get; set; } = 1;

    public Cell? Cell
    {
        get;
        set
        {
            Cell? previous = field;
            field = value;
            if (value != previous)
                CellChanged?.Invoke(this, value, previous);
        }
    }

    /// <summary>A wall in front of a fleet, which takes its share out of a piercing shot.</summary>
    public virtual bool IsWall => false;

    /// <summary>Has a place in the world. Aura bonuses reach only such units.</summary>
    public virtual bool IsPlaced => Cell != null;

    /// <summary>The AI waits until the ship has come back from its last ability, and leaves alone one that the player is aiming.</summary>
    public virtual bool IsReadyToCast => true;

    /// <summary>What the rules of single ship kinds keep between two casts. It ends with the unit.</summary>
    internal UnitMemory Memory { get; } = new();

    public bool HasTag(UnitTags.Type tag) => Data.TagsEnum.Has(tag);

    public abstract Vector3 GetWorldPosition();

    public abstract Collider? GetCollider();

    public void SetPlayer(Player? player)
    {
        Player = player;
        Side = player?.Side ?? BattleSides.NONE;
    }

    /// <summary>For <see cref="Battle.Cell"/> only. Applies the side's overrides of health, shield and resistance.</summary>
    public void SetCell(Cell? cell)
    {
        Cell = cell;
        BattleModifiers modifiers = Modifiers;
        bool isMeant = modifiers.OverrideOnlyForId == Data.Id || !UnitDataBase.Exist(modifiers.OverrideOnlyForId);
        ApplyOverrides(cell != null && isMeant ? modifiers : s_noModifiers);
    }

    public bool SetForm(UnitFormAction formAction, UnitActionCause cause, bool reset)
    {
        if (formAction == UnitFormAction.None || Cell is not { Battlefield: { } field, Position: var position })
            return false;

        return formAction switch
        {
            UnitFormAction.First => field.SetFirstUnit(Side, position, reset),
            UnitFormAction.Next => field.SetNextUnit(Side, position, reset),
            UnitFormAction.Prev => field.SetPrevUnit(Side, position, reset),
            _ => throw BattleErrors.UnknownCase(formAction),
        };
    }

    public void SetStats(UnitStats stats) => Stats = stats;

    public void SetStatsProxy(UnitStats? proxyStats) => m_proxyStats = proxyStats;

    /// <summary>The statistics that get the credit for this unit: a phantom's are those of its caster.</summary>
    public UnitStats GetCurrentStats() => m_proxyStats ?? Stats;

    public virtual void AttachEffect(string effect) { }

    public virtual void OnRoundBegin() { }

    public virtual void OnRoundEnd() { }

    /// <summary>Drops subscribers and conditions. A form can come back, so this may be repeated and leaves the unit usable.</summary>
    public virtual void Dispose()
    {
        Damaged = null;
        Wounded = null;
        Killed = null;
        PostKilled = null;
        CellChanged = null;
        Auras.Dispose();
        Conditions.Dispose();
        SubscribeHooks();
    }

    public override string ToString() => Name;

    /// <summary>True the first time that this fault is seen in this ability, so that it is logged once.</summary>
    internal bool IsFirstFault(AbilityBase? ability, string fault) => (m_reportedFaults ??= []).Add((ability, fault));

    protected virtual void OnConditionAdded(Unit target, Unit caster, ConditionType type, UnitActionCause cause)
    {
        if (type is ConditionType.Stun or ConditionType.Silence or ConditionType.Capture)
            InterruptPreparation();
    }

    protected virtual void OnConditionUpdated(Unit unit, ConditionType type, UnitActionCause cause) { }

    protected virtual void OnConditionRemoved(Unit unit, ConditionType type, UnitActionCause cause) { }

    protected virtual void OnAuraAdded(AuraType auraType) { }

    protected virtual void OnAuraRemoved(AuraType auraType) { }

    private void SubscribeHooks()
    {
        Conditions.Added += OnConditionAdded;
        Conditions.Updated += OnConditionUpdated;
        Conditions.Removed += OnConditionRemoved;
        Auras.Added += OnAuraAdded;
        Auras.Removed += OnAuraRemoved;
    }
}
