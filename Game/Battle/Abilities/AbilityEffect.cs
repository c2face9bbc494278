namespace Game.Battle;

/// <summary>What one batch of actions would do to each unit it reaches, worked out before anything is applied.</summary>
public sealed class AbilityEffect
{
    private const int MAX_CHANCE = 100;

    private static readonly SeededRandom s_random = new("ActionChance");

    private readonly List<AbilityEffectForUnit> m_effectsForUnits = [];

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

    public static AbilityEffect Evaluate(Unit caster, HitTargets targets, AbilityBase ability)
    {
        var effect = new AbilityEffect(caster, ability);
        for (int i = 0; i < targets.Count; i++)
        {
            var (action, cells) = targets[i];
            foreach (var cell in cells)
            {
                if (cell.IsLiving && IsActionChance(action, caster, cell.Unit, ability))
                    effect.GetOrAdd(cell.Unit).AddAction(action);
            }
        }

        effect.m_effectsForUnits.ForEach(part => part.ApplyBonuses());
        return effect;
    }

    /// <summary>The roll for one action on one target. A chance of 0 never happens, 100 always.</summary>
    public static bool IsActionChance(AbilityAction action, Unit caster, Unit target, AbilityBase ability)
    {
        float chance = AbilityProcessor.GetResult(action.Chance, caster, target, ability);
        return chance >= s_random.Next(MAX_CHANCE + 1) && chance > 0;
    }

    public AbilityEffectForUnit? Find(Predicate<AbilityEffectForUnit> match) => m_effectsForUnits.Find(match);

    public void ApplyModifiers(AbilityEffectModifiers? modifiers)
    {
        if (modifiers == null)
            return;

        foreach (var reduction in modifiers.DamageReductions)
        {
            foreach (var part in m_effectsForUnits)
            {
                if (part.ApplyDamageReduction(reduction.Value01) is > 0 and var removed)
                    reduction.OnReduce?.Invoke(removed, Caster.HasTag(UnitTags.Type.Titan));
            }
        }
    }

    private AbilityEffectForUnit GetOrAdd(Unit target)
    {
        foreach (var known in m_effectsForUnits)
        {
            if (known.Target == target)
                return known;
        }

        var part = new AbilityEffectForUnit(Caster, target, Ability);
        m_effectsForUnits.Add(part);
        return part;
    }
}
