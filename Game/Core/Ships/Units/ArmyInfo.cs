namespace Game.Core;

/// <summary>An enemy fleet in compact form: one description per battle place. Clone a table's army before changing it.</summary>
public sealed class ArmyInfo
{
    [Member(1)] private List<UnitInfo> m_units = [new(), new(), new(), new()];
    private string m_name = "";
    [Member(2)] private float m_activeCharge01;

    /// <summary>Front, left, right, back.</summary>
    public IReadOnlyList<UnitInfo> Units => m_units;

    public string Name { get => m_name; set => m_name = value; }

    /// <summary>The share of its active ability's charge with which every unit enters the battle.</summary>
    public float ActiveCharge01 => m_activeCharge01;

    /// <summary>An army over the given descriptions, which it shares with the caller.</summary>
    public static ArmyInfo Create(IEnumerable<UnitInfo> units) => new() { m_units = [.. units] };

    public static float GetAveragePower(IReadOnlyList<ArmyInfo>? armies) =>
        armies is { Count: > 0 } ? HeroPower.Sum(armies, HeroPower.GetPower) / armies.Count : 0;

    public ArmyInfo Clone() =>
        new() { m_units = m_units.ConvertAll(unit => unit.Clone()), m_name = m_name, m_activeCharge01 = m_activeCharge01 };

    public void Sort()
    {
        UnitInfo[] units = [.. m_units];
        HeroDeck.Sort(ref units, unit => unit.Id, () => new UnitInfo());
        m_units.Clear();
        m_units.AddRange(units);
    }
}
