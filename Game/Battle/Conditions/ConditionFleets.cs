namespace Game.Battle;

/// <summary>The two fleets as a condition sees them from one ship: in cell order, wrecks included, empty off the board.</summary>
internal static class ConditionFleets
{
    public static Snapshot<Unit> GetOwnFleet(this Unit unit) => unit.Battlefield?.GetAllUnits(unit.Side) ?? [];

    public static Snapshot<Unit> GetEnemyFleet(this Unit unit) => unit.Battlefield?.GetAllUnits(unit.Side.Opposite()) ?? [];

    public static int CountLiving(this Snapshot<Unit> fleet)
    {
        int count = 0;
        foreach (Unit unit in fleet)
            count += unit.IsDead ? 0 : 1;

        return count;
    }

    /// <summary>Health and shield together as a fraction of their maxima, in single precision on the whole numbers.</summary>
    public static float GetIntegrity(this Unit unit) => (float)(unit.Health + unit.Shield) / (unit.MaxHealth + unit.MaxShield);
}
