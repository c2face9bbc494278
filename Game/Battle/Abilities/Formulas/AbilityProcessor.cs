using SequenceParam = Game.Data.AbilityActionSequence.Param.Type;

namespace Game.Battle;

/// <summary>Turns the formula texts of abilities, such as "[atk]*1.5", into numbers. A broken formula is logged and counts as 0.</summary>
public static class AbilityProcessor
{
    public const string NEW_ATK_NAME = "[atk_new]";
    public const string NewAtk = "(0.0002828*0.0932*[atk]+0.05*[rank] + 0.015*([frank] + [fmrank]))*1500*1.33*6.8942";

    /// <summary>Names that begin like this are supplied by the modifiers of a destroyer's ability.</summary>
    private const string MODIFIER_PREFIX = "[d_";

    private const int HALLOWEEN_HERO_ID = 19051;
    private const int HALLOWEEN_SKIN = 1;
    private const double HALLOWEEN_BONUS = 1.1;

    /// <summary>The placeholders that read the caster, for whoever writes abilities; an empty entry parts two groups.</summary>
    public static IReadOnlyList<string> EditorParams { get; } =
    [
        "", .. Placeholder.GetCasterNames(PlaceholderKind.Parameter),
        "", .. Placeholder.GetCasterNames(PlaceholderKind.Bonus),
        "", "[charge]", "[level]", "[rank]", "[mrank]", "[frank]", "[fmrank]",
        "", "[use_n]", "[dead_ally]", "[dead_enemy]", "[deck_hp]", "[deck_hp_and_shield]", "[default_deck_power]", NEW_ATK_NAME,
        "[hit_count]",
    ];

    /// <summary>
    /// For a caster and its target; with <paramref name="useBaseParameters"/> bonuses, conditions and auras do not count.
    /// </summary>
    public static float GetResult(string? expression, Unit caster, Unit? target, AbilityBase? ability, bool useBaseParameters = false) =>
        GetResult(expression, new FormulaScope(caster.Instance, caster, target, ability, useBaseParameters));

    /// <summary>For one unit alone: delays, chances of sequences, thresholds.</summary>
    public static float GetResult(string? expression, Unit unit, AbilityBase? ability, bool useBaseParameters = false) =>
        GetResult(expression, unit, null, ability, useBaseParameters);

    /// <summary>For a ship outside a battle, as its description shows it.</summary>
    public static float GetResult(string? expression, IUnitInstance unitInstance, AbilityBase? ability) =>
        GetResult(expression, new FormulaScope(unitInstance, null, null, ability, false));

    /// <summary>Whether a formula is fit for an action of this type. Unknown placeholders make it unfit.</summary>
    public static bool IsValid(string? expression, ActionType actionType)
    {
        switch (actionType)
        {
            case ActionType.Kill or ActionType.SetForm or ActionType.SpawnExecutorPhantoms or ActionType.CreateEffect:
                return string.IsNullOrEmpty(expression);
            case ActionType.Wait:
                return StringCalculator.IsValid(expression);
            case ActionType.DeadlyDamage or ActionType.AccumulatedDamage:
            case var _ when !Enum.IsDefined(actionType):
                KzLog.Error($"Case for {actionType} not implemented");
                return false;
            default:
                return StringCalculator.IsParamsValid(expression) && StringCalculator.IsValid(WithTrialValues(expression!));
        }
    }

    public static UnitParam GetAttackByAbilityType(AbilityType abilityType) => abilityType switch
    {
        AbilityType.Auto => UnitParam.AutoAttack,
        AbilityType.Active => UnitParam.ActiveAttack,
        AbilityType.Passive => UnitParam.PassiveAttack,
        _ => throw new ArgumentException($"An ability of type {abilityType} has no attack"),
    };

    /// <summary>The factor by which an enemy's power scale raises an attack; 1 for every other parameter.</summary>
    public static double GetAttackCoefficient(ScaleInfo? scaleInfo, UnitParam param) => param switch
    {
        UnitParam.AutoAttack => scaleInfo?.AutoAbilityPowerCoefficient,
        UnitParam.ActiveAttack => scaleInfo?.ActiveAbilityPowerCoefficient,
        UnitParam.PassiveAttack => scaleInfo?.PassiveAbilityPowerCoefficient,
        _ => null,
    } ?? 1;

    /// <summary>The shots, or else the repetitions, of the first sequence that names any.</summary>
    public static int GetLastHitNumber(AbilityBase ability)
    {
        foreach (AbilityActionSequence sequence in ability.IData?.ActionSequences ?? [])
        {
            if (sequence.GetShotCount(ability) is { } shots)
                return (int)shots;

            if (sequence.TryGetParam(SequenceParam.Repeat, out float repeats))
                return (int)(repeats + sequence.GetModifier(SequenceParam.RepeatModifier, ability, AbilityModifierType.Repeat));
        }

        return 0;
    }

    /// <summary>One hero is stronger against the autumn boss while the player's own wears the festive skin.</summary>
    public static double GetHalloweenDamageCoefficient(UnitDataBase? unitData, BattleInstance? battle) =>
        unitData is HeroData { Id: HALLOWEEN_HERO_ID }
        && battle?.Defender.Units.Any(unit => unit.HasTag(UnitTags.Type.HalloweenBoss)) == true
        && BattleHost.Current.OwnedHeroes.Any(hero => hero is { Id: HALLOWEEN_HERO_ID, SkinIndex: HALLOWEEN_SKIN })
            ? HALLOWEEN_BONUS
            : 1;

    internal static float GetResult(string? expression, in FormulaScope scope)
    {
        if (string.IsNullOrEmpty(expression))
            return 0;

        (double value, string? fault) = Formula.Evaluate(expression, scope);
        if (fault != null && scope.Caster?.IsFirstFault(scope.Ability, expression) != false)
            KzLog.Warning(
                $"Expression not valid: {fault}. {expression} " +
                $"(ability {scope.Ability?.Id} of {scope.Caster?.Name ?? scope.Instance.Name})");

        // This scales every formula of the ability, chances and durations too.
        if (scope.Ability?.Modifiers is { } modifiers)
            value *= 1 + modifiers.GetValue(AbilityModifierType.DamageBonus) / 100.0;

        UnitDataBase? unitData = scope.Caster?.Data ?? scope.Instance.BaseData;
        BattleInstance? battle = scope.Caster?.Player?.BattleInstance ?? BattleCore.BattleInstance;
        return (float)value * (float)GetHalloweenDamageCoefficient(unitData, battle);
    }

    private static string WithTrialValues(string expression)
    {
        static bool IsSupplied(Placeholder placeholder) =>
            placeholder.Kind != PlaceholderKind.Named || placeholder.Text.StartsWith(MODIFIER_PREFIX, StringComparison.Ordinal);

        return GameParamsStorage.ExpressionParams.ReplaceAll(Formula.Of(expression).Substitute(name => IsSupplied(name) ? "1" : name.Text));
    }
}
