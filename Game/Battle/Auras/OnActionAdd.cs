/*
 * Turns events on the covered unit into a UseAbility action pushed to the caster's battle.
 * OnActionApplied, OnDeadlyDamage and OnDamage each hand an action type to Answer, which checks
 * the origin's triggers, the passive block, the answer limit and State before it acts. An ability
 * with a charge time puts State on Cooldown until the charge becomes available and ResetCharge
 * makes the aura ready again.
 */
namespace Game.Battle;

/// <summary>An aura that answers what is done to the covered unit: its caster uses an additional ability.</summary>
public sealed class OnActionAdd(AuraSource source, AbilityAction origin, float damageThreshold) : AuraBase(source)
{
    /// <summary>
    /// Counts the answers given. A cooldown's end does not lower it, so the limit spans the aura's
    /// whole life.
    /// </summary>
    private int m_actionCounter;

    public enum AuraChargeState { Ready = 0, Cooldown = 1 }

    public override AuraType Type => AuraType.OnActionAdd;

    public AuraChargeState State { get; private set; }
    public AbilityData? AdditionalAbilityData { get; set; } = origin.AdditionalAbility;

    /// <summary>The damage after which an aura that waits for accumulated damage answers.</summary>
    public float ValueCounter => damageThreshold;
    public double DamageCounter { get; set; }

    /// <summary>The shield of the last stand is up.</summary>
    public bool IsInvulnerabilityAuraAdded { get; set; }

    /// <summary>Whether the latest deadly hit found this aura able to answer.</summary>
    public bool CanUseInvulnerabilityAura { get; set; } = true;

    /// <summary>Its answer is the shield of a last stand.</summary>
    public bool GivesInvulnerability =>
        AdditionalAbilityData?.ActionSequences
            .Any(sequence => sequence.Actions.Any(action => action.Adds(ConditionType.TeutonicShield))) == true;

    public void OnActionApplied(AbilityAction action, Unit? actionCaster)
    {
        if (action.Type == ActionType.AbilityChargeChange
            || (action.Type == ActionType.ConditionAdd && IsTriggerCondition(action, actionCaster)))
            Answer(action.Type);
    }

    public void OnDeadlyDamage() => Answer(ActionType.DeadlyDamage);

    /// <summary>
    /// With a threshold of 100, hits of 60 and 70 gather 130 and bring an answer; the counter then
    /// drops to 0 and the extra 30 is lost. When Answer refuses, the total stays, so the next hit
    /// asks again.
    /// </summary>
    public void OnDamage(double damage)
    {
        DamageCounter += damage;
        if (DamageCounter >= damageThreshold)
            Answer(ActionType.AccumulatedDamage);
    }

    /// <summary>Lets the aura answer again.</summary>
    public void ResetCharge(AbilityCharge charge)
    {
        Caster.AdditionalCharges.Remove(charge);
        State = AuraChargeState.Ready;
    }

    private bool IsTriggerCondition(AbilityAction action, Unit? actionCaster)
    {
        var type = (ConditionType)action.GetConditionType();
        // A damage debuff under this tag counts only when a unit with the Snow tag applied it; a
        // null caster fails.
        bool needsFrost = type == ConditionType.DamageDebuff
            && AdditionalAbilityData?.Tags.Has(AbilityTags.Type.TriggerOnFreezingDamageDebuffOnly) == true;
        return origin.TriggerConditionTypes.Contains(type) && (!needsFrost || actionCaster?.HasTag(UnitTags.Type.Snow) == true);
    }

    private void Answer(ActionType type)
    {
        if (!origin.TriggerActionTypes.Contains(type))
            return;

        bool isBlocked = !Caster.CanUsePassiveAbility && !Caster.HasTag(UnitTags.Type.CanResistPassiveBlock);
        // A limit below 1 means no limit; with a limit of 2 the third answer is refused.
        bool isSpent = origin.AdditionalAbilityLimit >= 1 && m_actionCounter >= origin.AdditionalAbilityLimit;
        bool canAnswer = !isBlocked && !isSpent && State == AuraChargeState.Ready;
        // A passive block clears the flag on whichever trigger matched, while a spent or cooling
        // aura changes it only on a deadly hit.
        if (isBlocked || type == ActionType.DeadlyDamage)
            CanUseInvulnerabilityAura = canAnswer;

        if (!canAnswer || AdditionalAbilityData is not { } data || Caster.Player?.BattleInstance is not { } battle)
            return;

        m_actionCounter++;
        if (type == ActionType.DeadlyDamage && Caster.HasTag(UnitTags.Type.CanSurviveDeadlyDamage))
            Caster.Auras.ProtectOwnerFromDying = true;

        // Without a charge time there is no cooldown: State stays Ready and the next trigger can
        // answer at once.
        AbilityCharge? charge = data.ChargeTime > 0 ? StartCooldown(data) : null;
        battle.PushAction(new UseAbility(battle.Round, Caster, new ActiveAbility(data.Id, null, 0, null), 0, null, charge));
        if (type == ActionType.AccumulatedDamage)
            DamageCounter = 0;
    }

    private AbilityCharge StartCooldown(AbilityData data)
    {
        State = AuraChargeState.Cooldown;
        var charge = new AbilityCharge(Caster, AbilityType.Additional, data.Tags, data.FirstChargeTime, data.ChargeTime, 0,
            OnChargeStateChanged)
        {
            State = AbilityChargeState.Activated,
        };
        Caster.AdditionalCharges.Add(charge);
        return charge;
    }

    private void OnChargeStateChanged(AbilityChargeState oldState, AbilityCharge charge)
    {
        if (charge.State == AbilityChargeState.Available)
            ResetCharge(charge);
    }
}
