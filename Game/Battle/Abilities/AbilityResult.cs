namespace Game.Battle;

/// <summary>What each unit really received from one effect.</summary>
public sealed class AbilityResult
{
    private readonly List<AbilityResultForUnit> m_results = [];

    private AbilityResult(Unit caster) => Caster = caster;

    public Unit Caster { get; }
    public bool IsEmpty => m_results.Count == 0;

    /// <summary>In the order of the effect's units, followed by the caster unless it is one of them.</summary>
    public IReadOnlyList<AbilityResultForUnit> ResultsForUnits => m_results;

    public AbilityResultForUnit this[Unit unit] =>
        m_results.Find(result => result.Unit == unit) ?? throw new ArgumentException($"The effect did not reach {unit.Name}");

    public static AbilityResult CreateEmpty(Unit caster) => new(caster);

    /// <summary>A result with a blank entry for each unit of the effect, for the calculator to fill.</summary>
    public static AbilityResult Evaluate(AbilityEffect effect)
    {
        var result = new AbilityResult(effect.Caster);
        bool hasCaster = false;
        for (int i = 0; i < effect.EffectsForUnits.Count; i++)
        {
            Unit target = effect.EffectsForUnits[i].Target;
            result.m_results.Add(new AbilityResultForUnit(target));
            hasCaster |= target == effect.Caster;
        }

        if (!hasCaster)
            result.m_results.Add(new AbilityResultForUnit(effect.Caster));

        return result;
    }
}

public sealed class AbilityResultForUnit(Unit unit)
{
    public Unit Unit => unit;
    public double DamageReceived { get; set; }
    public double TrueDamageReceived { get; set; }
    public double HealReceived { get; set; }
    public double ShieldReceived { get; set; }
    public List<ConditionType> ConditionsAdded => field ??= [];
    public List<RemovedCondition> ConditionsRemoved => field ??= [];
    public List<AuraType> AurasTypes => field ??= [];
}
