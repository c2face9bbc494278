namespace Game.Modes;

/// <summary>What battles have left of the ships, in modes whose fleets enter the next battle as they left the last one.</summary>
internal static class Wounds
{
    /// <summary>The health of a ship whose share of it rounds to nothing, and which must fight all the same.</summary>
    private const int LAST_BREATH = 2;

    /// <summary>The id by which a ship is known, whatever form it has taken in the battle.</summary>
    public static int GetOriginalId(Unit unit) => UnitDataBase.Exist(unit.Instance.OriginalId) ? unit.Instance.OriginalId : unit.Data.Id;

    /// <summary>Gives each ship of a new battle what is left of it. One without an entry is whole.</summary>
    /// <param name="find">Answers the entry of an original id.</param>
    public static void Restore(Player side, Func<int, UnitInfo?> find)
    {
        foreach (Unit unit in side.Units)
        {
            if (find(GetOriginalId(unit)) is not { } saved)
                continue;

            unit.SetHealth01(saved.Health01);
            unit.SetShield01(saved.Shield01);
            unit.AddChargeTime01(AbilityType.Active, saved.Charge);
            if (unit.IsDead)
                unit.SetHealth(LAST_BREATH);
        }
    }
}
