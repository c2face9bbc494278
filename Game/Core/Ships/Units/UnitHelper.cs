namespace Game.Core;

/// <summary>Turns armies into the defending sides of a battle.</summary>
public static class UnitHelper
{
    /// <summary>One side per army, in order. A place whose id is neither a mob nor a hero ship stays empty.</summary>
    public static List<Player> CreatePlayers(IEnumerable<ArmyInfo> armies) =>
        [.. armies.Select((army, index) => CreatePlayer(army, $"Defender {index + 1}"))];

    /// <summary>The mobs among the descriptions.</summary>
    public static List<MobInstance> CreateUnits(IEnumerable<UnitInfo> units) => [.. units.Select(MobInstance.Create).OfType<MobInstance>()];

    private static Player CreatePlayer(ArmyInfo army, string name)
    {
        var side = new Player(name, BattleSide.Defender);
        foreach ((int place, UnitInfo info) in army.Units.Take(HeroDeckBase.DeckSize).Index())
        {
            if (UnitInstanceBase.Create(info) is not { } instance)
                continue;

            Unit unit = side.AddUnit(instance, (BattlePos)place);
            unit.ModelScale = info.ModelScale;
            if (army.ActiveCharge01 > 0)
                unit.AddChargeTime01(AbilityType.Active, army.ActiveCharge01);
        }

        if (army.Units.Count > HeroDeckBase.DeckSize)
            KzLog.Error(
                $"'{name}' army has no place for {string.Join(", ", army.Units.Skip(HeroDeckBase.DeckSize).Select(unit => unit.Id))}");
        if (side.Units.Count == 0)
            KzLog.Error($"'{name}' army is empty");
        return side;
    }
}
