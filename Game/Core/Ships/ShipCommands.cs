using System.Globalization;
using static System.FormattableString;

namespace Game.Core;

/// <summary>Commands for scripts and <c>--run</c> about the player's ships and bot fleets.</summary>
public static class ShipCommands
{
    private static readonly UnitParam[] s_shownParams =
    [
        UnitParam.AutoAttack, UnitParam.ActiveAttack, UnitParam.PassiveAttack, UnitParam.MaxHealth, UnitParam.MaxShield,
        UnitParam.CritChance, UnitParam.CritDamage, UnitParam.DodgeChance, UnitParam.DamageResist, UnitParam.ChargePerRound,
    ];

    /// <summary>Every parameter and the power of the player's ship, or of a new one if the player lacks it.</summary>
    [DevCommand("ship")]
    public static string Ship(string[] arguments)
    {
        if (arguments.Length != 1)
            throw new ArgumentException("ship HERO");

        HeroData data = ItemCommands.Find(arguments[0], HeroData.Get, HeroStorage.Instance.Items, "ship");
        HeroInstance ship = PlayerData.WorkingCopy?.HeroCollection.TryGet(data.Id) ?? HeroInstance.Create(data.Id, 1)!;
        return string.Join('\n',
        [
            Invariant($"{ItemCommands.Label(data)}, level {ship.Level}, rank {ship.RankEx:0.##}"),
            .. s_shownParams.Select(param => Invariant($"{param} {ship.GetParam(param):0.##}")),
            Invariant($"Power {ship.Power:0.##}"),
        ]);
    }

    /// <summary>One line per generated fleet: its real power, then its ships.</summary>
    [DevCommand("fleet")]
    public static string Fleet(string[] arguments)
    {
        if (arguments.Length != 2 || !float.TryParse(arguments[0], CultureInfo.InvariantCulture, out float power) ||
            !int.TryParse(arguments[1], out int times))
            throw new ArgumentException("fleet POWER TIMES");

        return string.Join('\n', Enumerable.Range(0, times).Select(_ => Describe(HeroGenerator.Default.GetArmyWithPower(power))));
    }

    private static string Describe(ArmyInfo army)
    {
        List<HeroInstance> ships = [.. HeroGenerator.ConvertArmyToHeroes(army).OfType<HeroInstance>()];
        IEnumerable<string> names = ships.Select(ship => $"{ItemCommands.Label(ship.HeroData!)} @{ship.Level}");
        return Invariant($"{Math.Max(HeroPower.GetPower(ships), 0):0}: {string.Join(", ", names)}");
    }
}
