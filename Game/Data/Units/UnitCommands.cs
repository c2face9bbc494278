/*
 * Parses a command line into a unit, its growth stage and one module, then prints a line per
 * parameter from GetParam and a last one from GetPower. It changes no record, and bad input ends
 * in an exception.
 */
using System.Globalization;

namespace Game.Data;

/// <summary>The developer command that shows what the arithmetic makes of a record.</summary>
public static class UnitCommands
{
    private static readonly UnitParam[] s_shown =
    [
        UnitParam.MaxHealth, UnitParam.MaxShield, UnitParam.AutoAttack, UnitParam.ActiveAttack, UnitParam.PassiveAttack,
        UnitParam.CritChance, UnitParam.CritDamage, UnitParam.DodgeChance, UnitParam.DamageResist, UnitParam.ChargePerRound,
    ];

    /// <summary>Every parameter and the power of a unit whose four modules are alike.</summary>
    [DevCommand("unit")]
    public static string Describe(string[] arguments)
    {
        if (arguments.Length is < 5 or > 8)
            throw new ArgumentException("unit ID LEVEL RANK MODULELEVEL MODULERANK [UPGRADE RANKUPGRADE EXTRA]");

        // Optional arguments left out count as 0, and upgrade levels below 1 add nothing to
        // parameters or power.
        int Whole(int index) => index < arguments.Length ? int.Parse(arguments[index], CultureInfo.InvariantCulture) : 0;
        // Mobs and heroes are asked first, so one of them hides a destroyer with the same id.
        UnitDataBase unit =
            UnitDataBase.Get(Whole(0)) ?? DestroyerData.Get(Whole(0)) ?? throw new ArgumentException($"There is no unit {arguments[0]}");
        // Rank may be fractional, and the invariant culture reads 2.5 alike on every machine.
        float rank = float.Parse(arguments[2], CultureInfo.InvariantCulture);
        var module = new ProtectionModule(UnitDataBase.MaxModule.Id, null, Whole(3), Whole(4));
        int level = Whole(1);
        int upgrade = Whole(5);
        int rankUpgrade = Whole(6);
        int extra = Whole(7);

        return string.Join('\n',
        [
            $"{unit.Id} {unit.Name}",
            .. s_shown.Select(param => Line(
                param.ToString(), unit.GetParam(param, 0, level, rank, upgrade, rankUpgrade, extra, module),
                    param.ParamPresentedAsPercent())),
            Line("Power", UnitDataBase.GetPower(level, rank, unit.Id, upgrade, rankUpgrade, extra, new(module)), percent: false),
        ]);
    }

    /// <summary>
    /// The name is padded to 15 characters and the value right-aligned in 9, with at most one
    /// decimal: 1234.56 prints as 1,234.6.
    /// </summary>
    private static string Line(string name, float value, bool percent) =>
        string.Create(CultureInfo.InvariantCulture, $"{name,-15}{value,9:#,0.#}{(percent ? " %" : "")}");
}
