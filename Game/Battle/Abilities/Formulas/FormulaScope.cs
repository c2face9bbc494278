/*
 * Supplies the number for each placeholder while a Formula is being evaluated. Resolve chooses
 * between caster and target, then tries live parameters, values of the ship and values of the
 * battle; a name that none of these answers ends in GetNamed. Expressions of modifiers go back
 * through AbilityProcessor with this same scope, so one lookup can start further evaluations.
 */
namespace Game.Battle;

/// <summary>
/// Whom the placeholders of a formula read: a caster and its target, one unit alone, or a ship outside any battle.
/// </summary>
internal readonly record struct FormulaScope(IUnitInstance Instance, Unit? Caster, Unit? Target, AbilityBase? Ability,
    bool UseBaseParameters)
{
    /// <summary>
    /// Picks the slot of the ability when parameters, charges and passives are read; without an
    /// ability that is slot 0.
    /// </summary>
    private int AbilityIndex => Ability?.Index ?? 0;

    /// <summary>
    /// The order of the cases matters: a parameter of a unit in battle must be caught before the
    /// general cases, which read the ship instance instead of the live unit.
    /// </summary>
    public FormulaValue Resolve(Placeholder placeholder)
    {
        Unit? unit = placeholder.OfTarget ? Target : Caster;
        switch (placeholder.Kind)
        {
            case PlaceholderKind.Named:
                return GetNamed(placeholder.Text);

            // Without a target, both forms read the one unit as it is now.
            case PlaceholderKind.Parameter when Caster != null:
                // Base values are used only when there is a target; for one unit alone the flag
                // has no effect.
                return GetParameter(unit ?? Caster, placeholder.Param, UseBaseParameters && Target != null);
            case PlaceholderKind.Bonus:
                // Without a target even the caster's own [atk^] is 0. A scope that has a target
                // must have a caster too, since unit is passed on unchecked.
                return Target == null ? 0 : GetBonus(unit!, placeholder.Param);
            case var _ when placeholder.OfTarget:
                // The ability's index belongs to the caster, so charge and passive of the target
                // are read from slot 0.
                return Target == null ? GetNamed(placeholder.Text) : GetOfShip(placeholder, Target.Instance, Target, 0);
            default:
                return GetOfShip(placeholder, Instance, Caster, AbilityIndex);
        }
    }

    private static int CountDead(Unit unit, BattleSide side) => unit.Battlefield?.GetAllUnits(side).Count(other => other.IsDead) ?? 0;

    private static PassiveAbility? GetPassive(IUnitInstance instance, int index) =>
        instance.GetPassiveAbilities(true).ElementAtOrDefault(index);

    private static double GetAttackCoefficient(IUnitInstance instance, UnitParam param) =>
        AbilityProcessor.GetAttackCoefficient(instance.PowerScaleInfo, param);

    /// <summary>
    /// Charge has two sources: the ability's data for a ship outside battle, the running charge for
    /// a unit in it. A missing module counts as rank 1, while a missing passive counts as 0.
    /// </summary>
    private FormulaValue GetOfShip(Placeholder placeholder, IUnitInstance instance, Unit? unit, int index) => placeholder.Kind switch
    {
        PlaceholderKind.Parameter => GetParameter(instance, InContext(placeholder.Param)),
        PlaceholderKind.Charge when unit == null => instance.GetActiveAbility()?.Data?.ChargeTime ?? 0,
        PlaceholderKind.Charge => unit.GetCharges(AbilityType.Active).ElementAtOrDefault(index)?.Time ?? 0,
        PlaceholderKind.Level => (FormulaValue)(long)instance.Level,
        PlaceholderKind.Rank => instance.RankEx,
        PlaceholderKind.ModuleRank => GetModule(instance)?.RankEx ?? 1,
        PlaceholderKind.RankUpgrade => (instance as UnitInstanceBase)?.RankUpgradeLevelNormalized ?? 0,
        PlaceholderKind.Upgrade => (instance as UnitInstanceBase)?.UpgradeLevelNormalized ?? 0,
        PlaceholderKind.PassiveLevel => GetPassive(instance, index)?.Level ?? 0L,
        PlaceholderKind.PassiveRank => GetPassive(instance, index) is { } passive ? passive.Rank + passive.RankProgress : 0,
        _ => unit == null ? GetNamed(placeholder.Text) : GetOfBattle(placeholder, unit),
    };

    /// <summary>
    /// Reached only with a unit. Default deck power is answered only when there is no target;
    /// otherwise its name is looked up like a constant.
    /// </summary>
    private FormulaValue GetOfBattle(Placeholder placeholder, Unit unit) => placeholder.Kind switch
    {
        PlaceholderKind.UseNumber => Ability == null ? 0L : unit.GetAbilityUseNumber(Ability),
        PlaceholderKind.DeadAllies => (long)CountDead(unit, unit.Side),
        PlaceholderKind.DeadEnemies => (long)CountDead(unit, unit.Side.Opposite()),
        PlaceholderKind.DeckHealth => unit.DeckHealth,
        PlaceholderKind.DeckHealthAndShield => unit.DeckHealthAndShield,
        PlaceholderKind.HitCount => Ability == null ? 0L : AbilityProcessor.GetLastHitNumber(Ability),
        PlaceholderKind.DefaultDeckPower when Target == null => BattleHost.Current.DefaultDeckPower,
        _ => GetNamed(placeholder.Text),
    };

    /// <summary>
    /// [atk] follows the type of the ability and means the auto attack when there is none. A type
    /// without an attack makes GetAttackByAbilityType throw.
    /// </summary>
    private UnitParam InContext(UnitParam param) =>
        param == UnitParam.ContextAttack ? AbilityProcessor.GetAttackByAbilityType(Ability?.Type ?? AbilityType.Auto) : param;

    private double GetParameter(IUnitInstance instance, UnitParam param) =>
        instance.GetParam(param, AbilityIndex) * GetAttackCoefficient(instance, param);

    private double GetParameter(Unit unit, UnitParam param, bool ofBase)
    {
        // Must come before the coefficient is read, because GetAttackCoefficient answers 1 for
        // ContextAttack. An auto attack of 200 with a coefficient of 1.5 gives 300.
        param = InContext(param);
        double value = ofBase ? unit.GetUnitParamBase(param, AbilityIndex) : unit.GetUnitParam(param, AbilityIndex);
        return value * GetAttackCoefficient(unit.Instance, param);
    }

    /// <summary>
    /// The bonus is scaled like the full parameter, so [atk^] stays in proportion to [atk].
    /// </summary>
    private double GetBonus(Unit unit, UnitParam param) =>
        unit.GetUnitParamBonus(InContext(param), AbilityIndex) * GetAttackCoefficient(unit.Instance, InContext(param));

    private ModuleBase? GetModule(IUnitInstance instance) => Ability?.Type switch
    {
        AbilityType.Auto => instance.AutoModule,
        AbilityType.Active => instance.ActiveModule,
        AbilityType.Passive => instance.PassiveModule,
        _ => null,
    };

    /// <summary>A constant of the battle mode, else the sum of the modifiers that supply this name, else 0.</summary>
    private float GetNamed(string name)
    {
        // The mode comes from the caster's player even when the name is an "aim_" one.
        ExpressionParams.Mode mode = Caster?.Player?.GetExpressionParamsMode() ?? ExpressionParams.Mode.Normal;
        // A constant wins over modifiers that supply the same name.
        if (GameParamsStorage.ExpressionParams.TryGet(mode, name, out float value) || Ability?.Modifiers == null)
            return value;

        foreach (AbilityModifier modifier in Ability.Modifiers.Modifiers)
        {
            // Several modifiers add up: results of 5 and 3 give 8. An expression must not lead
            // back to its own name, since each lookup evaluates it again.
            if (modifier.Data.Type == AbilityModifierType.Parameter && modifier.Data.Parameter == name)
                value += AbilityProcessor.GetResult(modifier.Expression, this);
        }

        return value;
    }
}
