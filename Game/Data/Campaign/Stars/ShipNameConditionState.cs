namespace Game.Data;

/// <summary>Bring a ship of this name. It compares translated names, so it holds in one language only.</summary>
public sealed class ShipNameConditionState : Condition
{
    [Member(0)] private string m_shipName = "";

    public string ShipName => m_shipName;

    public override bool Check(BattleResult battleResult) => Ships(battleResult).Any(ship => ship.Data.Name == m_shipName);
}
