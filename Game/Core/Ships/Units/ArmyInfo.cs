// Shell: everything but what the design records use.
namespace Game.Core;

/// <summary>One wave of enemies.</summary>
public sealed class ArmyInfo
{
    [Member(1)] private List<UnitInfo> m_units = [new(), new(), new(), new()];

    public IReadOnlyList<UnitInfo> Units => m_units;
}
