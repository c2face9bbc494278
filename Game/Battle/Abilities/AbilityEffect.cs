/*
 * Works out a batch of actions against its targets and keeps the outcome per unit, without dealing
 * the damage itself. Evaluate is the way in: it rolls each action for each living target, lets
 * AddActionForUnit find or create that unit's entry, and closes with the caster's bonuses once all
 * actions are in. ApplyModifiers may then cut the finished damage. Entries are found by a linear
 * search on their target, so a unit has at most one.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Battle;

/// <summary>What one batch of actions would do to each unit it reaches, worked out before anything is applied.</summary>
public sealed class AbilityEffect
{
    private const int MAX_CHANCE = 100;

    /// <summary>
    /// One stream serves all effects, so the order in which targets are rolled decides which number
    /// each of them gets.
    /// </summary>
    private static readonly SeededRandom s_random = new("ActionChance");

    private readonly List<AbilityEffectForUnit> m_effectsForUnits = [];
    private readonly List<AbilityEffectForCell> m_effectsForCells = [];

    private AbilityEffect(Unit caster, AbilityBase ability)
    {
        Caster = caster;
        Ability = ability;
    }

    public Unit Caster { get; }
    public AbilityBase Ability { get; }
    public AbilityType Type => Ability.Type;

    /// <summary>One for each unit, in the order in which they were first reached.</summary>
    public IReadOnlyList<AbilityEffectForUnit> EffectsForUnits => m_effectsForUnits;

    /// <summary>Empty as long as no action acts on a place instead of on the ship there.</summary>
    public IReadOnlyList<AbilityEffectForCell> EffectsForCells => m_effectsForCells;

    public static AbilityEffect Evaluate(Unit caster, HitTargets targets, AbilityBase ability)
    {
        var effect = new AbilityEffect(caster, ability);
        for (int i = 0; i < targets.Count; i++)
        {
            (AbilityAction action, List<Cell> cells) = targets[i];
            foreach (Cell cell in cells)
            {
                // Places come before the living check and the roll, so an empty cell is offered
                // the action too.
                effect.AddActionForCell(cell, action);
                if (cell.IsLiving && IsActionChance(action, caster, cell.Unit, ability))
                    effect.AddActionForUnit(cell.Unit, action);
            }
        }

        // Has to wait until the loop is done: flat bonuses are added to the sums, and an earlier
        // call would miss later actions.
        effect.m_effectsForUnits.ForEach(part => part.ApplyBonuses());
        return effect;
    }

    /// <summary>The roll for one action on one target. A chance of 0 never happens, 100 always.</summary>
    public static bool IsActionChance(AbilityAction action, Unit caster, Unit target, AbilityBase ability)
    {
        float chance = AbilityProcessor.GetResult(action.Chance, caster, target, ability);
        // A roll of 0 would satisfy the first test even for a chance of 0, hence the second. The
        // number is drawn first, so an impossible action still advances the stream.
        return chance >= s_random.Next(MAX_CHANCE + 1) && chance > 0;
    }

    /// <summary>False when the unit cannot take the action; one that takes none is not listed.</summary>
    public bool AddActionForUnit(Unit target, AbilityAction action)
    {
        if (TryGetResultForUnit(target, out AbilityEffectForUnit? known))
            return known.AddAction(action);

        var part = new AbilityEffectForUnit(Caster, target, Ability);
        if (!part.AddAction(action))
            return false;

        // The entry is listed only after it has taken an action, which keeps units that refused
        // their first one out of the effect.
        m_effectsForUnits.Add(part);
        return true;
    }

    /// <inheritdoc cref="AddActionForUnit"/>
    public bool AddActionForCell(Cell target, AbilityAction action)
    {
        if (TryGetResultForCell(target, out AbilityEffectForCell known))
            return known.AddAction(action);

        var part = new AbilityEffectForCell(Caster, target);
        if (!part.AddAction(action))
            return false;

        m_effectsForCells.Add(part);
        return true;
    }

    public bool TryGetResultForUnit(Unit? unit, [NotNullWhen(true)] out AbilityEffectForUnit? effectForUnit)
    {
        foreach (AbilityEffectForUnit part in m_effectsForUnits)
        {
            if (part.Target != unit)
                continue;

            effectForUnit = part;
            return true;
        }

        effectForUnit = null;
        return false;
    }

    public bool TryGetResultForCell(Cell? cell, out AbilityEffectForCell effectForCell)
    {
        foreach (AbilityEffectForCell part in m_effectsForCells)
        {
            if (part.Target != cell)
                continue;

            effectForCell = part;
            return true;
        }

        effectForCell = default;
        return false;
    }

    public AbilityEffectForUnit? Find(Predicate<AbilityEffectForUnit> match) => m_effectsForUnits.Find(match);

    /// <summary>
    /// Reductions multiply: two of 0.5 leave a quarter of the damage multiplier, and the second
    /// reports only what it took from the remaining half. Calling this again with the same
    /// modifiers cuts again.
    /// </summary>
    public void ApplyModifiers(AbilityEffectModifiers? modifiers)
    {
        if (modifiers == null)
            return;

        foreach (DamageReduction reduction in modifiers.DamageReductions)
        {
            foreach (AbilityEffectForUnit part in m_effectsForUnits)
            {
                // The callback runs once per unit that really lost damage, not once per reduction.
                if (part.ApplyDamageReduction(reduction.Value01) is > 0 and var removed)
                    reduction.OnReduce?.Invoke(removed, Caster.HasTag(UnitTags.Type.Titan));
            }
        }
    }
}
