namespace Game.Scene;

/// <summary>One test battle. A side is an army's record, or fleets as they are written behind <c>--battle</c>.</summary>
public sealed class AutoTestInfo
{
    [Serialize] private string m_agressor = "";
    [Serialize] private string m_defender = "";
    [Serialize] private int m_agressorArmyId = -1;
    [Serialize] private int m_defenderArmyId = -1;
    [Serialize] private float m_agressorHealthModifier = 1;
    [Serialize] private float m_defenderHealthModifier = 1;

    public bool IsValid => Agressor != "" && Defender != "";

    private string Agressor => Describe(m_agressorArmyId) ?? m_agressor;
    private string Defender => Describe(m_defenderArmyId) ?? m_defender;

    public BattleSetup CreateTeams()
    {
        var (agressors, defenders) = BattleSetup.Parse(Agressor, Defender);
        return new BattleSetup(
            agressors.ConvertAll(team => Buffed(team, m_agressorHealthModifier)),
            defenders.ConvertAll(team => Buffed(team, m_defenderHealthModifier)));
    }

    private static string? Describe(int armyId) => ArmyData.Get(armyId) is { } data
        ? string.Join('/', data.Armies.Select(army => string.Join(',', army.Units.Select(unit => unit.Id < 0 ? "" : $"{unit.Id}@{unit.Level}"))))
        : null;

    private static Player Buffed(Player team, float health)
    {
        var buffed = new Player(team.Name, team.Side, new PlayerBuff { HealthBuff = health });
        foreach (var position in Player.Positions)
        {
            if (team.GetUnitAt(position) is { } unit)
                buffed.AddUnit(unit.Instance, position);
        }

        return buffed;
    }
}
