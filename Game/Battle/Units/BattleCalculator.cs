/*
 * Carries out an ability on its targets and records the outcome for each of them.
 * ApplyAbilityEffect creates the result, runs the damage step and then sends the per-target steps
 * through ForLiving, which pairs each target with the result at the same index and passes over the
 * dead. Form changes and phantoms come last and look for wrecks themselves. Steps share no state
 * but the effect, the result and the units, so each one sees what the earlier ones did to a unit.
 */
namespace Game.Battle;

/// <summary>Applies an evaluated ability effect to its targets, in sixteen steps of fixed order.</summary>
public static partial class BattleCalculator
{
    /// <summary>Never throws: after an error, what was applied stays and is in the result.</summary>
    public static AbilityResult ApplyAbilityEffect(AbilityEffect effect)
    {
        // Holds one entry per target in the order of EffectsForUnits; the steps rely on equal
        // indexes.
        var result = AbilityResult.Evaluate(effect);
        try
        {
            // Runs outside ForLiving because it needs the whole effect: the coefficient and the
            // wall rule reach across targets.
            ProcessDamage(effect, result);
            ForLiving(effect, result, ProcessTrueDamage);
            ForLiving(effect, result, ProcessDecreaseHealth);
            // Repairs follow the damage, so they cannot save a ship that the damage has already
            // destroyed.
            ForLiving(effect, result, ProcessRecoverShield);
            ForLiving(effect, result, ProcessHeal);
            // Removal precedes addition; the other way round, an effect that clears a condition
            // and adds the same kind could strip its own.
            ForLiving(effect, result, ProcessConditionRemoving);
            ForLiving(effect, result, ProcessConditionAddition);
            ForLiving(effect, result, ProcessAuraAddition);
            ForLiving(effect, result, ProcessShieldBonus);
            ForLiving(effect, result, ProcessHealthBonus);
            ForLiving(effect, result, ProcessAttackBonus);
            ForLiving(effect, result, ProcessChargeChange);
            ForLiving(effect, result, ProcessKill);
            ProcessSetForm(effect);
            // Phantoms come after every step that can kill, so a ship lost to this very effect can
            // already rise.
            ProcessSpawnExecutorPhantoms(effect);
            ProcessSpawnFrakirPhantoms(effect);
        }
        catch (Exception error) when (effect.Caster.Player?.BattleInstance is { } battle)
        {
            // The steps after the failing one are skipped, for the other targets too. Without a
            // battle to report to, the error goes to the log below.
            battle.ReportFailure(effect.Caster, effect.Ability, error);
        }
        catch (Exception error)
        {
            KzLog.Error($"Ability {effect.Ability.Id} of {effect.Caster.Name} failed: {error}");
        }

        return result;
    }

    private static void ForLiving(
        AbilityEffect effect, AbilityResult result, Action<AbilityEffect, AbilityEffectForUnit, AbilityResultForUnit> step)
    {
        for (int i = 0; i < effect.EffectsForUnits.Count; i++)
        {
            AbilityEffectForUnit part = effect.EffectsForUnits[i];
            // Asked anew in each step, so a target that dies in one step is left out of the next.
            if (!part.Target.IsDead)
                step(effect, part, result.ResultsForUnits[i]);
        }
    }

    /// <summary>
    /// Rounds halves up for positive values: 2.4 gives 2 and 2.5 gives 3. The cast cuts towards
    /// zero, so negative values would round differently; callers pass only 1 or more.
    /// </summary>
    private static int Whole(float bonus) => (int)(bonus + 0.5f);

    private static void ProcessRecoverShield(AbilityEffect effect, AbilityEffectForUnit part, AbilityResultForUnit result)
    {
        // Requests below 1 are dropped. The result counts what the unit reports as restored, not
        // what was asked for.
        if (part.RecoverShield is { Value: >= 1 } request)
            result.ShieldReceived += part.Target.RecoverShield(request).Value;
    }

    private static void ProcessHeal(AbilityEffect effect, AbilityEffectForUnit part, AbilityResultForUnit result)
    {
        if (part.Heal is { Value: >= 1 } request)
            result.HealReceived += part.Target.Heal(request).Value;
    }

    private static void ProcessConditionRemoving(AbilityEffect effect, AbilityEffectForUnit part, AbilityResultForUnit result)
    {
        foreach (RemovedCondition removed in part.RemovedConditions)
        {
            part.Target.Conditions.Remove(removed);
            // Recorded without asking whether the target carried the condition.
            result.ConditionsRemoved.Add(removed);
        }
    }

    private static void ProcessConditionAddition(AbilityEffect effect, AbilityEffectForUnit part, AbilityResultForUnit result)
    {
        foreach (AddedCondition added in part.AddedConditions)
        {
            // The caster is that of the effect, while the cause belongs to the single condition.
            part.Target.Conditions.Add(new ConditionIn(added.Condition, effect.Caster, part.Target, added.Cause));
            result.ConditionsAdded.Add(added.Condition.Type);
        }
    }

    private static void ProcessAuraAddition(AbilityEffect effect, AbilityEffectForUnit part, AbilityResultForUnit result)
    {
        foreach (AuraSource source in part.AddedAuras)
        {
            part.Target.Auras.AddSource(source);
            result.AurasTypes.Add(source.Type);
        }
    }

    private static void ProcessShieldBonus(AbilityEffect effect, AbilityEffectForUnit part, AbilityResultForUnit result)
    {
        // Replaces the earlier bonus instead of adding to it. A value below 1 leaves the old one
        // standing, so 0 does not clear it.
        if (part.ShieldBonus >= 1)
            part.Target.MaxShieldBonus = Whole(part.ShieldBonus);
    }

    private static void ProcessHealthBonus(AbilityEffect effect, AbilityEffectForUnit part, AbilityResultForUnit result)
    {
        if (part.HealthBonus >= 1)
            part.Target.MaxHealthBonus = Whole(part.HealthBonus);
    }

    private static void ProcessAttackBonus(AbilityEffect effect, AbilityEffectForUnit part, AbilityResultForUnit result)
    {
        // Permanent bonuses below 1 count as nothing, and larger ones are not rounded: 0.9 adds 0,
        // 1.5 adds 1.5.
        static float Counted(float bonus) => bonus >= 1 ? bonus : 0;

        Unit target = part.Target;
        // One value serves auto, active and passive attacks, but among the active abilities only
        // the slot with this ability's index gets it. These are overwritten, while the permanent
        // bonuses below add up with every use.
        if (part.AttackBonus >= 1)
        {
            int bonus = Whole(part.AttackBonus);
            target.AutoAttackBonus = bonus;
            target.SetActiveAttackBonus(bonus, effect.Ability.Index);
            target.PassiveAttackBonus = bonus;
        }

        target.PermanentAutoAttackBonus += Counted(part.PermanentAutoAttackBonus);
        target.PermanentActiveAttackBonus += Counted(part.PermanentActiveAttackBonus);
        target.PermanentPassiveAttackBonus += Counted(part.PermanentPassiveAttackBonus);
    }

    private static void ProcessChargeChange(AbilityEffect effect, AbilityEffectForUnit part, AbilityResultForUnit result)
    {
        if (part.ChargeChange == 0 || part.Target.HasTag(UnitTags.Type.HalloweenBoss))
            return;

        bool interrupts = effect.Type == AbilityType.Active && effect.Caster.HasTag(UnitTags.Type.WakizashiAe);
        Snapshot<AbilityCharge> charges = part.Target.GetCharges(AbilityType.Active);
        for (int i = 0; i < charges.Count; i++)
        {
            AbilityCharge charge = charges[i];
            // An index of -1 means all active abilities. Any other is an index in interface order,
            // so the position in the list is translated before comparing.
            bool isMeant = part.ChargeChangeAbilityIndex == -1
                || part.ChargeChangeAbilityIndex == BattleHost.Current.GetAbilityIndexForUI(i);
            if (charge.HasPassiveRules || !isMeant)
                continue;

            // Must come before the state check below: a charge that the stop puts back into one of
            // the accepted states then takes the change as well.
            if (interrupts && charge.State == AbilityChargeState.Preparing)
                part.Target.StopAbilityPreparation();

            // The change may be negative and then drains the charge. Charges in other states keep
            // their time.
            if (charge.State is AbilityChargeState.NotAvailable or AbilityChargeState.Available)
                charge.AddTimeRaw(part.ChargeChange);
        }
    }

    /// <summary>A last stand can still save the target.</summary>
    private static void ProcessKill(AbilityEffect effect, AbilityEffectForUnit part, AbilityResultForUnit result)
    {
        if (!part.Kill)
            return;

        Unit target = part.Target;
        // At 300 health and 200 shield this asks for 500 times 2, so 1000. It does not pass
        // through Strike, so there is no crit or resistance roll here, no charge callback and no
        // entry in the result.
        target.Damage(new DamageIn(effect.Caster, target, effect.Ability.GetCause(), effect.Type, effect.Ability.Index)
        {
            Damage = target.Health + target.Shield,
            DamageMultiplier = 2,
            IgnoreAbsorb = true,
            IgnoreReflection = true,
        });
    }

    /// <summary>Only a passive ability changes the form of a wreck: that is how a boss rises again.</summary>
    private static void ProcessSetForm(AbilityEffect effect)
    {
        // Goes over all targets without ForLiving, which would hide the wrecks that a passive
        // ability may change.
        foreach (AbilityEffectForUnit part in effect.EffectsForUnits)
        {
            if (part.FormAction != UnitFormAction.None && (!part.Target.IsDead || effect.Type == AbilityType.Passive))
                part.Target.SetForm(part.FormAction, effect.Ability.GetCause(), part.ResetForm);
        }
    }
}
