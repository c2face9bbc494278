/*
 * Describes one battle of an auto-test list and builds its two sides. The type decides for each
 * side whether the army id or the single ship counts; the other field is ignored. CreateTeams
 * turns the chosen source into armies, these into players, and copies each player onto the right
 * side with its health modifier applied. A test counts as outdated until Finish is called.
 */
namespace Game.Scene;

/// <summary>What stands on each side of a test battle: the waves of an army's record, or a single ship.</summary>
public enum TestType
{
    ArmyVsArmy = 0,
    UnitVsUnit = 1,
    ArmyVsUnit = 2,
    UnitVsArmy = 3,
}

/// <summary>One test battle.</summary>
public sealed class AutoTestInfo
{
    [Serialize] private TestType m_type;
    /// <summary>
    /// For both army ids -1 means that none was chosen, which IsValid refuses if the type needs
    /// one.
    /// </summary>
    [Serialize] private int m_agressorArmyId = -1;
    [Serialize] private int m_defenderArmyId = -1;
    [Serialize] private UnitInfo m_agressorUnit = new();
    [Serialize] private UnitInfo m_defenderUnit = new();

    /// <summary>The single ship of the defender is a mob rather than a hero.</summary>
    [Serialize] private bool m_defenderIsMob = true;

    [Serialize] private float m_agressorHealthModifier = 1;
    [Serialize] private float m_defenderHealthModifier = 1;

    /// <summary>Not played since it was written.</summary>
    public bool IsOutdated { get; private set; } = true;

    public ArmyData? AgressorArmyData => ArmyData.Get(m_agressorArmyId);
    public ArmyData? DefenderArmyData => ArmyData.Get(m_defenderArmyId);
    public IReadOnlyList<ArmyInfo> AgressorArmies => GetArmies(HasAgressorArmy, AgressorArmyData, m_agressorUnit);
    public IReadOnlyList<ArmyInfo> DefenderArmies => GetArmies(HasDefenderArmy, DefenderArmyData, m_defenderUnit);
    public ArmyInfo? AgressorArmy => AgressorArmies.FirstOrDefault();
    public ArmyInfo? DefenderArmy => DefenderArmies.FirstOrDefault();
    /// <summary>
    /// An army answers from its own data, and an unknown one counts as no mobs; the serialized flag
    /// matters only for a single ship.
    /// </summary>
    public bool DefenderIsMobs => HasDefenderArmy ? DefenderArmyData?.IsMobs == true : m_defenderIsMob;

    /// <summary>
    /// Looks only at the ids that the type uses: for ArmyVsUnit these are the attacker's army and
    /// the defender's ship. It doesn't check that they exist, which shows in CreateTeams.
    /// </summary>
    public bool IsValid => Enum.IsDefined(m_type)
        && (HasAgressorArmy ? m_agressorArmyId : m_agressorUnit.Id) != -1
        && (HasDefenderArmy ? m_defenderArmyId : m_defenderUnit.Id) != -1;

    private bool HasAgressorArmy => m_type is TestType.ArmyVsArmy or TestType.ArmyVsUnit;
    private bool HasDefenderArmy => m_type is TestType.ArmyVsArmy or TestType.UnitVsArmy;

    /// <summary>Each wave becomes a team whose ships have all that their descriptions say. Throws when a side has none.</summary>
    public BattleSetup CreateTeams()
    {
        // The flag must agree with MobData: true with an id unknown there throws "no mob", false
        // with a known one throws "no hero". An attacking ship isn't checked.
        if (!HasDefenderArmy && MobData.Exist(m_defenderUnit.Id) != m_defenderIsMob)
            throw new FormatException($"Ship {m_defenderUnit.Id} is {(m_defenderIsMob ? "no mob" : "no hero")}, though its test says so");

        return new BattleSetup(
            CreateSide(AgressorArmies, BattleSide.Agressor, m_agressorHealthModifier),
            CreateSide(DefenderArmies, BattleSide.Defender, m_defenderHealthModifier));
    }

    public void Finish() => IsOutdated = false;

    public AutoTestInfo Clone()
    {
        // The memberwise copy shares both UnitInfo objects, so they are cloned as well; IsOutdated
        // is carried over.
        var copy = (AutoTestInfo)MemberwiseClone();
        copy.m_agressorUnit = m_agressorUnit.Clone();
        copy.m_defenderUnit = m_defenderUnit.Clone();
        return copy;
    }

    /// <summary>
    /// An unknown army gives an empty list instead of an exception here; CreateSide then throws,
    /// having no teams.
    /// </summary>
    private static IReadOnlyList<ArmyInfo> GetArmies(bool isArmy, ArmyData? data, UnitInfo unit) =>
        isArmy ? data?.Armies ?? [] : [ArmyInfo.Create([unit])];

    private static List<Player> CreateSide(IReadOnlyList<ArmyInfo> armies, BattleSide side, float health)
    {
        List<Player> teams = UnitHelper.CreatePlayers(armies).ConvertAll(team => Buffed(team, side, health));
        // The count is tested too, because TrueForAll is true of an empty list.
        return teams.Count > 0 && teams.TrueForAll(team => team.Units.Count > 0)
            ? teams
            : throw new FormatException($"The {side} of a test has a wave without ships");
    }

    private static Player Buffed(Player team, BattleSide side, float health)
    {
        var buffed = new Player(team.Name, side);
        foreach (BattlePos position in Player.Positions)
        {
            if (team.GetUnitAt(position) is not { } unit)
                continue;

            // Mobs and heroes alike follow their power scale.
            if (unit.Instance is UnitInstanceBase { PowerScaleInfo: var scale } instance)
            {
                // The scale is cloned before it is multiplied, so the object it came from keeps
                // its value. A coefficient of 1.5 with a modifier of 2 becomes 3.
                instance.PowerScaleInfo = scale?.Clone() ?? new ScaleInfo();
                instance.PowerScaleInfo.HealthCoefficient *= health;
            }

            Unit own = buffed.AddUnit(unit.Instance, position);
            own.ModelScale = unit.ModelScale;
            own.CopyChargesFrom(unit);
        }

        return buffed;
    }
}
