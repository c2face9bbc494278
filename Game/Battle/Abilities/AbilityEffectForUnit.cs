/*
 * Holds everything that one batch does to one target, as sums, flags and lists for other code to
 * carry out. AddAction sorts each action by type into its slot, ApplyBonuses then adds the
 * caster's bonuses once, and ApplyDamageReduction may shrink the damage after that. The slots for
 * damage, healing, shield recovery and health loss stay null until an action of their kind
 * arrives, so null means that there was none, while zero is a real result. Formulas are evaluated
 * as each action is added, with the caster, target and ability fixed at construction.
 */
using System.Runtime.InteropServices;
using SequenceParam = Game.Data.AbilityActionSequence.Param.Type;

namespace Game.Battle;

/// <summary>Gathers what the actions of one batch do to one unit. Several actions of one type add up.</summary>
public sealed class AbilityEffectForUnit
{
    /// <summary>
    /// A stream of its own, so that condition rolls do not shift the rolls for action chances.
    /// </summary>
    private static readonly SeededRandom s_random = new("ConditionChance");

    private readonly Unit m_caster;
    private readonly AbilityBase m_ability;
    private readonly UnitActionCause m_cause;
    private readonly CasterBonuses m_bonuses;
    private List<AddedCondition>? m_addedConditions;
    private List<RemovedCondition>? m_removedConditions;
    private List<AuraSource>? m_addedAuras;

    internal AbilityEffectForUnit(Unit caster, Unit target, AbilityBase ability)
    {
        m_caster = caster;
        m_ability = ability;
        // GetCause throws for an ability type above Passive, so no entry can be built for such an
        // ability.
        m_cause = ability.GetCause();
        // Looked up once, when the unit is first reached, and used only in ApplyBonuses after the
        // last action.
        m_bonuses = CasterBonuses.Of(caster, target, ability.Type);
        Target = target;
    }

    public Unit Target { get; }
    public DamageIn? Damage { get; private set; }
    public DamageIn? TrueDamage { get; private set; }
    public HealIn? Heal { get; private set; }
    public RecoverShieldIn? RecoverShield { get; private set; }
    public DecreaseHealthIn? DecreaseHealth { get; private set; }
    public bool Kill { get; private set; }

    public float HealthBonus { get; private set; }
    public float ShieldBonus { get; private set; }
    public float AttackBonus { get; private set; }
    public float PermanentAutoAttackBonus { get; private set; }
    public float PermanentActiveAttackBonus { get; private set; }
    public float PermanentPassiveAttackBonus { get; private set; }

    /// <summary>Seconds added to the target's active charges; negative takes them away.</summary>
    public float ChargeChange { get; private set; }

    /// <summary>The one slot of a destroyer that <see cref="ChargeChange"/> is for; -1 for all abilities.</summary>
    public int ChargeChangeAbilityIndex { get; private set; } = -1;

    /// <summary>
    /// Forms and phantom coefficients are overwritten, not summed: the last action that sets them
    /// wins.
    /// </summary>
    public UnitFormAction FormAction { get; private set; }
    public bool ResetForm { get; private set; }
    public bool SpawnExecutorPhantoms { get; private set; }
    public float ExecutorPhantomHealthCoeff { get; private set; } = 1;
    public float ExecutorPhantomShieldCoeff { get; private set; } = 1;
    public bool SpawnFrakirPhantoms { get; private set; }
    public float FrakirPhantomPowerCoeff { get; private set; } = 1;

    /// <summary>
    /// A list that was never created gives an empty span, so readers need no null check. A span
    /// looks straight into the list, so no action may be added while one is being read.
    /// </summary>
    public ReadOnlySpan<AddedCondition> AddedConditions => CollectionsMarshal.AsSpan(m_addedConditions);
    public ReadOnlySpan<RemovedCondition> RemovedConditions => CollectionsMarshal.AsSpan(m_removedConditions);
    public ReadOnlySpan<AuraSource> AddedAuras => CollectionsMarshal.AsSpan(m_addedAuras);

    /// <summary>The first condition of a type that this effect brings.</summary>
    public ConditionBase? FindAdded(ConditionType type)
    {
        foreach (AddedCondition added in AddedConditions)
        {
            if (added.Condition.Type == type)
                return added.Condition;
        }

        return null;
    }

    /// <summary>Removes a share of both kinds of damage and answers how much that was.</summary>
    public double ApplyDamageReduction(float value01)
    {
        // A share of 0.25 gives a factor of 0.75; anything above 1 is treated as 1 and removes all
        // damage, and a negative share removes nothing.
        float factor = 1 - Math.Clamp(value01, 0, 1);
        return Scale(Damage, factor) + Scale(TrueDamage, factor);
    }

    /// <summary>False when the unit is dead.</summary>
    internal bool AddAction(AbilityAction action)
    {
        // Checked before anything is recorded, so a refused action leaves no trace in the entry.
        // The false answer also keeps a new entry out of the effect's list.
        if (Target.IsDead)
        {
            KzLog.Error("Unit is dead");
            return false;
        }

        // The target's auras hear of the action before its case runs, and so even when a condition
        // then loses its roll or a form change is turned down.
        Target.Auras.OnActionApplied(action, m_caster);
        switch (action.Type)
        {
            case ActionType.Damage:
                (Damage ??= CreateDamage()).Damage += GetDamage(action);
                break;
            case ActionType.TrueDamage:
                (TrueDamage ??= CreateDamage()).Damage += GetDamage(action);
                break;
            // The caster's modifier scales each action: 100 with a modifier of 0.2 adds 120. The
            // flat heal bonus comes later, once for the sum.
            case ActionType.Heal:
                (Heal ??= new HealIn(m_caster, Target, m_cause)).Value += GetValue(action) * (1 + m_caster.Modifiers.Heal);
                break;
            case ActionType.RecoverShield:
                RecoverShield ??= new RecoverShieldIn(m_caster, Target, m_cause);
                RecoverShield.Value += GetValue(action) * (1 + m_caster.Modifiers.RecoverShield);
                break;
            // Neither the caster's bonuses nor damage reductions touch this value; it stays the
            // plain sum of the formulas.
            case ActionType.DecreaseHealth:
                DecreaseHealth ??= new DecreaseHealthIn(m_caster, Target, m_cause, m_ability.Type, m_ability.Index);
                DecreaseHealth.Value += GetValue(action);
                break;
            case ActionType.Kill:
                Kill = true;
                break;
            case ActionType.AttackBonus:
                AttackBonus += GetValue(action);
                break;
            case ActionType.PermanentAutoAttackBonus:
                PermanentAutoAttackBonus += GetValue(action);
                break;
            case ActionType.PermanentActiveAttackBonus:
                PermanentActiveAttackBonus += GetValue(action);
                break;
            case ActionType.PermanentPassiveAttackBonus:
                PermanentPassiveAttackBonus += GetValue(action);
                break;
            case ActionType.HealthBonus:
                HealthBonus += GetValue(action);
                break;
            case ActionType.ShieldBonus:
                ShieldBonus += GetValue(action);
                break;
            case ActionType.ConditionAdd:
                AddCondition(action);
                break;
            case ActionType.ConditionRemove:
                RemoveConditions((ConditionType)action.GetConditionType());
                break;
            case ActionType.AuraAdd:
                AddAura(action);
                break;
            case ActionType.SetForm:
                SetForm(action);
                break;
            case ActionType.AbilityChargeChange:
                ChangeCharge(GetValue(action));
                break;
            case ActionType.SpawnExecutorPhantoms:
                SpawnExecutorPhantoms = true;
                ExecutorPhantomHealthCoeff = GetPhantomCoeff(action, SequenceParam.PhantomHealthCoeff);
                ExecutorPhantomShieldCoeff = GetPhantomCoeff(action, SequenceParam.PhantomShieldCoeff);
                break;
            case ActionType.SpawnFrakirPhantoms:
                SpawnFrakirPhantoms = true;
                FrakirPhantomPowerCoeff = GetValue(action);
                break;
            // Nothing to record, yet the action counts as taken, so a unit reached by this alone
            // is still listed with an empty entry.
            case ActionType.CreateEffect:
                break;
            default:
                // A new action type needs a case here, even an empty one; otherwise its first use
                // ends the whole evaluation with this exception.
                throw new NotImplementedException($"Case for {action.Type} not implemented, Caster Name: {m_caster.Name}");
        }

        return true;
    }

    /// <summary>Once, after the last action: flat bonuses count for each batch, not for each action.</summary>
    internal void ApplyBonuses()
    {
        ApplyBonuses(Damage);
        ApplyBonuses(TrueDamage);
        // A penalty larger than the heal, such as 50 with a bonus of -80, ends at 0 and never
        // turns into harm. Without a heal action the bonus alone creates none.
        Heal?.Value = Math.Max(0, Heal.Value + m_bonuses.Heal);
    }

    /// <summary>
    /// Scales through the multiplier and leaves the base damage as it is. The amount removed is the
    /// difference between the totals before and after, so damage that is already down to zero
    /// reports 0.
    /// </summary>
    private static double Scale(DamageIn? damage, float factor)
    {
        if (damage == null)
            return 0;

        double before = damage.TotalDamage;
        damage.DamageMultiplier *= factor;
        return before - damage.TotalDamage;
    }

    private void ApplyBonuses(DamageIn? damage)
    {
        if (damage == null)
            return;

        // Both kinds of damage pass through here, so a batch that deals both gets the flat bonus
        // on each. A multiplier set to 0 below stays 0 through later reductions, which only
        // multiply it.
        damage.DamageMultiplier *= m_bonuses.DamageMultiplier;
        damage.Damage += m_bonuses.Damage;

        // Each is tested alone: two penalties must not multiply into a blow.
        if (damage.Damage < 0 || damage.DamageMultiplier < 0)
            damage.DamageMultiplier = 0;
    }

    private DamageIn CreateDamage() => new(m_caster, Target, m_cause, m_ability.Type, m_ability.Index);

    private float GetValue(AbilityAction action) => AbilityProcessor.GetResult(action.Expression, m_caster, Target, m_ability);

    /// <summary>
    /// The factors multiply for an action with several flags: 100 with a direct modifier of 0.5 and
    /// an area modifier of 0.2 gives 100 * 1.5 * 1.2 = 180. A flag that is not set leaves the value
    /// alone.
    /// </summary>
    private float GetDamage(AbilityAction action)
    {
        float Factor(ActionFlag flag, float modifier) => action.HasFlag(flag) ? 1 + modifier : 1;

        BattleModifiers modifiers = m_caster.Modifiers;
        return GetValue(action)
            * Factor(ActionFlag.DirectDamage, modifiers.DirectDamage)
            * Factor(ActionFlag.AoeDamage, modifiers.AoeDamage)
            * Factor(ActionFlag.RocketDamage, modifiers.RocketDamage);
    }

    /// <summary>
    /// Worked out from the caster alone, without the target. A missing parameter means full
    /// strength, 1.
    /// </summary>
    private float GetPhantomCoeff(AbilityAction action, SequenceParam key) =>
        action.TryGetParam(key, m_caster, m_caster, m_ability, out float value) ? value : 1;

    private void SetForm(AbilityAction action)
    {
        // A caster off the board or on a cell that is not primary changes no form; the action
        // still counts as taken.
        if (m_caster.Cell is not { IsPrimary: true })
            return;

        FormAction = (UnitFormAction)action.GetFormAction(out bool reset);
        ResetForm = reset;
    }

    private void ChangeCharge(float seconds)
    {
        bool resists = Target.HasTag(UnitTags.Type.ChargeChangeResist)
            || Target.Conditions.Has(ConditionType.ZealotNoEnergyDebuff)
            || Target.Conditions.Has(ConditionType.ValentineShield);
        // Resistance stops only losses: -3 seconds become 0, while +3 pass unchanged.
        ChargeChange = resists ? Math.Max(0, seconds) : seconds;

        // For a destroyer the caster's own position on the board picks the slot. For other
        // targets, or a caster without a cell, the index stays -1.
        if (Target.HasTag(UnitTags.Type.Destroyer) && m_caster.Cell is { } cell)
            ChargeChangeAbilityIndex = (int)cell.Position;
    }

    private void AddCondition(AbilityAction action)
    {
        // This roll comes on top of the action's own chance, and it is a fraction, not a
        // percentage: 0.3 lets about three in ten through. Without the parameter the condition is
        // certain. The test for 0 is needed because a draw of exactly 0 does not exceed a chance
        // of 0.
        if (action.TryGetParam(SequenceParam.Random, out float chance) && (s_random.NextDouble() > chance || chance <= 0))
            return;

        if (CreateCondition(action) is not { } condition)
            return;

        // Told only once the condition exists, so a failed roll or a refused value does not reach
        // the caster's auras.
        if (condition.Type == ConditionType.TeutonicShield)
            m_caster.Auras.OnLastStandShieldRaised();

        // For these switches the presence of the parameter is what counts, not its value.
        condition.NoVisualEffect = action.TryGetParamExpression(SequenceParam.IgnoreEffect, out _);
        condition.NoCombatText = action.TryGetParamExpression(SequenceParam.NoCombatText, out _);
        condition.UseCustomCombatText = action.TryGetParamExpression(SequenceParam.CustomCombatText, out string? text);
        condition.CustomCombatText = text;
        (m_addedConditions ??= []).Add(new AddedCondition(condition, m_cause));
    }

    /// <summary>A value that the kind refuses costs this one action; the others of the batch still land.</summary>
    private ConditionBase? CreateCondition(AbilityAction action)
    {
        try
        {
            return ConditionFactory.Create(action, m_caster, Target, m_ability);
        }
        catch (ArgumentException error) when (m_caster.Player?.BattleInstance is { } battle)
        {
            battle.ReportFailure(m_caster, m_ability, error);
            return null;
        }
    }

    private void RemoveConditions(ConditionType type)
    {
        // All is spread into the single kinds, so that a block on one of them spares just that one
        // and the rest are still removed.
        foreach (ConditionType kind in type == ConditionType.All ? ConditionBase.Kinds : [type])
        {
            if (kind != ConditionType.None && Target.Conditions.FindRemovalBlock(kind) == null)
                (m_removedConditions ??= []).Add(new RemovedCondition(kind, m_cause));
        }
    }

    /// <summary>An aura is worked out from base parameters, or it would feed on its own bonus when it is cast again.</summary>
    private void AddAura(AbilityAction action)
    {
        // The value and the counter must both use base parameters; either one alone could carry
        // the aura's bonus into its next cast.
        float value = AbilityProcessor.GetResult(action.Expression, m_caster, Target, m_ability, useBaseParameters: true);
        float count = AbilityProcessor.GetResult(action.CounterExpression, m_caster, Target, m_ability, useBaseParameters: true);
        (m_addedAuras ??= []).Add(new AuraSource(m_caster, action, value, count));
    }
}
