/*
 * Turns the damage requests of an evaluated effect into losses of health and shield. ProcessDamage
 * works out the duel bonus and the coefficient once for the whole effect, then hands the request
 * of each living target to Strike, which adds bonuses, rolls crit and resistance and calls the
 * unit. ProcessTrueDamage shares Strike, while ProcessDecreaseHealth asks the unit directly. The
 * unit receives a callback from ChargeFrom that leads on to ProcessCharge. Requests are changed in
 * place, so applying the same effect twice would compound its bonuses.
 */
namespace Game.Battle;

// The three steps that hurt, with the rules of single ship kinds.
public static partial class BattleCalculator
{
    /// <summary>
    /// Caps the stacked part alone; DamageIn adds the ship's own crit chance on top of it.
    /// </summary>
    private const int MAX_STACKED_CRIT_CHANCE = 100;

    /// <summary>
    /// One hit outside an ability use, such as a tick of a burn. It takes the road of an ability's damage, bonuses included.
    /// Null when there is nobody to deal or to take it.
    /// </summary>
    public static AbilityResult? ProcessDamage(AbilityBase? ability, DamageIn damageIn)
    {
        // The cell, not the unit, goes into the target list below, so it has to be the primary
        // one.
        if (ability == null || damageIn is not { Caster: { } caster, Target: { IsDead: false, Cell: { IsPrimary: true } cell } })
            return null;

        var targets = HitTargets.Rent();
        // TotalDamage already contains the multiplier of the request. Its crit and resistance
        // flags are not carried over; Strike rolls on the request that Evaluate builds.
        targets.Add(AbilityAction.CreateDamage(damageIn.TotalDamage, ActionSide.Enemy, ActionTarget.All)).Add(cell);
        var effect = AbilityEffect.Evaluate(caster, targets, ability);
        // The rented list goes back only after Evaluate has read it and must not be touched from
        // here on.
        targets.Return();

        var result = AbilityResult.Evaluate(effect);
        // Only the damage step runs, and an exception reaches the caller, unlike one from a step
        // in ApplyAbilityEffect.
        ProcessDamage(effect, result);
        return result;
    }

    /// <summary>The crit chance that passive hits have stacked up. Asking for a passive hit adds a stack.</summary>
    public static float StackCritChance(Unit caster, AbilityType abilityType, int abilityIndex)
    {
        if (!caster.HasTag(UnitTags.Type.EnableCritChanceStack))
            return 0;

        // The chance per stack is the whole number written in the aura expression of the passive
        // ability's first sequence. Without such an aura or number the answer is 0 and no stack is
        // added.
        AbilityActionSequence? sequence = caster.GetAbility(AbilityType.Passive, abilityIndex)?.IData?.ActionSequences.FirstOrDefault();
        AbilityAction? aura = sequence?.Actions.FirstOrDefault(action => action.Type == ActionType.AuraAdd);
        // The first unit on the side with the same data id keeps the counter, so ships of one id
        // stack together.
        Unit? keeper = caster.Battlefield?.GetAllUnits(caster.Side).FirstOrDefault(unit => unit.Data.Id == caster.Data.Id);
        if (keeper == null || !int.TryParse(aura?.Expression, out int chancePerStack))
            return 0;

        // Counting comes before the product: at 5 per stack the first passive hit already has 5,
        // and from the twentieth on the result stays at 100.
        if (abilityType == AbilityType.Passive)
            keeper.Memory.CritStacks++;

        return Math.Min(MAX_STACKED_CRIT_CHANCE, chancePerStack * keeper.Memory.CritStacks);
    }

    private static void ProcessDamage(AbilityEffect effect, AbilityResult result)
    {
        // Raw damage is doubled for all targets before the loop, so what a wall stops is later
        // subtracted from the doubled value.
        if (IsDuel(effect))
        {
            foreach (AbilityEffectForUnit part in effect.EffectsForUnits)
                part.Damage?.Damage *= 2;
        }

        // Read once, because a condition found on one target raises the damage to all of them.
        float coefficient = GetDamageCoefficient(effect);
        for (int i = 0; i < effect.EffectsForUnits.Count; i++)
        {
            AbilityEffectForUnit part = effect.EffectsForUnits[i];
            if (part.Target.IsDead)
                continue;

            // Comes before the damage check, so a freeze that deals no damage is answered too. The
            // target's death is checked again afterwards.
            ReturnDamageOnFreeze(effect.Caster, part);
            if (part.Damage is not { TotalDamage: >= 1 } damage || part.Target.IsDead)
                continue;

            double taken = Strike(effect, part.Target, damage, coefficient, result.ResultsForUnits[i]);
            result.ResultsForUnits[i].DamageReceived += taken;
            // Walls must stand before the ships they cover in the list, since the reduction only
            // matters for requests not yet struck.
            if (part.Target.IsWall && IsPiercing(effect.Ability))
                WeakenAll(effect, taken);
        }
    }

    /// <summary>
    /// Crit and resistance apply here as well, but the coefficient is 1, and neither the duel
    /// doubling nor a wall changes this request.
    /// </summary>
    private static void ProcessTrueDamage(AbilityEffect effect, AbilityEffectForUnit part, AbilityResultForUnit result)
    {
        if (part.TrueDamage is { TotalDamage: >= 1 } damage)
            result.TrueDamageReceived += Strike(effect, part.Target, damage, 1, result);
    }

    /// <summary>
    /// Bypasses Strike, so there is no coefficient, crit roll, resistance or turning into healing,
    /// but charge is still earned.
    /// </summary>
    private static void ProcessDecreaseHealth(AbilityEffect effect, AbilityEffectForUnit part, AbilityResultForUnit result)
    {
        if (part.DecreaseHealth is { Value: >= 1 } request)
            result.DamageReceived += part.Target.DecreaseHealth(request, ChargeFrom(effect, part.Target)).Health;
    }

    /// <summary>The charge is that of the hit without the coefficient, which may still have been more than the ship had left.</summary>
    private static Action<DamageOut> ChargeFrom(AbilityEffect effect, Unit target, float coefficient = 1) => hit =>
    {
        // With coefficient 2, a hit of 300 on a ship with 200 left gives 300 / 2 / 200 = 0.75, so
        // 150 is charged. A hit of 1000 gives 2.5, capped at 1. The condition also keeps zero out
        // of both divisions.
        double share = coefficient > 0 && hit.Taken > 0 ? Math.Min(1, hit.Hit / coefficient / hit.Taken) : 1;
        DamageOut plain = hit with { Health = hit.Health * share, Shield = hit.Shield * share };
        ProcessCharge(effect.Caster, target, plain, effect.Ability);
    };

    /// <summary>Takes one request from the bonuses of the caster to the hull of the target; answers the health and shield taken.</summary>
    private static double Strike(AbilityEffect effect, Unit target, DamageIn damage, float coefficient, AbilityResultForUnit result)
    {
        Unit caster = effect.Caster;
        // The bonus is reset as soon as one strike has used it, so further targets of the same
        // effect do not get it again.
        if (effect.Type == AbilityType.Active && caster.Conditions.ActiveAbilityDamageBonus is > 0 and var reflected)
        {
            damage.Damage += reflected;
            caster.Conditions.ResetActiveAbilityDamageBonus();
        }

        damage.Damage *= coefficient;
        damage.TryCrit();
        damage.ApplyDamageResist();

        double taken = 0;
        // The damage becomes healing after crit and resistance. Taken stays 0, so no charge is
        // earned and a wall weakens nothing.
        if (target.Conditions.Get<DamageToHeal>(ConditionType.DamageToHeal) is { } inversion)
        {
            var heal = new HealIn(caster, target, UnitActionCause.Buff) { Value = damage.TotalDamage * inversion.Multiplier };
            result.HealReceived += target.Heal(heal).Value;
        }
        else
        {
            if (!target.CanReceiveDamage)
                damage.DamageMultiplier = 0;

            taken = target.Damage(damage, ChargeFrom(effect, target, coefficient)).Taken;
        }

        // Measured on the request after its multipliers, not on what the ship lost, and only if
        // the ship survived.
        if (!target.IsDead && target.Conditions.Get<HonorDamageToHeal>(ConditionType.HonorDamageToHeal) is { } honor)
            Repair(caster, target, damage.TotalDamage * honor.Multiplier, result);

        return taken;
    }

    /// <summary>Fills health first and puts the rest into the shield.</summary>
    private static void Repair(Unit caster, Unit target, double amount, AbilityResultForUnit result)
    {
        // With 100 health missing and an amount of 150, 100 goes to health and 50 to the shield.
        // The inner Max keeps the upper bound from falling below 0, which would make Clamp throw.
        double heal = Math.Clamp(target.MaxHealth - target.Health, 0, Math.Max(0, amount));
        if (heal > 0)
            result.HealReceived += target.Heal(new HealIn(caster, target, UnitActionCause.Buff) { Value = heal }).Value;

        if (amount > heal)
            result.ShieldReceived += target.RecoverShield(
                new RecoverShieldIn(caster, target, UnitActionCause.Buff) { Value = amount - heal }).Value;
    }

    private static bool IsDuel(AbilityEffect effect) =>
        effect is { Type: AbilityType.Active, Caster: var caster }
        && caster.HasTag(UnitTags.Type.RoninAe)
        && caster.Battlefield?.GetAliveUnits(caster.Side.Opposite()).Count == 1;

    private static bool IsPiercing(AbilityBase ability) =>
        ability.IData!.ActionSequences.Any(sequence => sequence.HasParam(AbilityActionSequence.Param.Type.ReduceDamageAfterEachTarget));

    /// <summary>Ships behind a wall get what the wall did not stop.</summary>
    private static void WeakenAll(AbilityEffect effect, double stopped)
    {
        // Raw damage of 500 with 350 stopped leaves 150; with 600 stopped it leaves 0, and the
        // loop in ProcessDamage then skips that target.
        foreach (AbilityEffectForUnit part in effect.EffectsForUnits)
            part.Damage?.Damage = Math.Max(0, part.Damage.Damage - stopped);
    }

    private static float GetDamageCoefficient(AbilityEffect effect)
    {
        foreach (AbilityEffectForUnit part in effect.EffectsForUnits)
        {
            // Looks at what this effect is about to add, because conditions reach the targets only
            // in a later step. The first match wins.
            if (part.FindAdded(ConditionType.IncreaseDamageWithoutChangeChargeEffect) is IncreaseDamageWithoutChangeChargeEffect boost)
                return boost.IncreaseDamageCoefficient;
        }

        return 1;
    }

    private static void ReturnDamageOnFreeze(Unit attacker, AbilityEffectForUnit part)
    {
        ReturnDamageOnFreeze? shield = part.Target.Conditions.Get<ReturnDamageOnFreeze>(ConditionType.ReturnDamageOnFreeze);
        // A shield whose caster is missing or dead returns nothing.
        if (shield is not { Caster.IsDead: false } || part.FindAdded(ConditionType.DamageDebuff) == null
            || !attacker.HasTag(UnitTags.Type.Snow))
            return;

        if (shield.OnFreezeDamage > 0)
        {
            BattleHost.Current.ShowEffect(part.Target, BattleEffect.FireShield);
            BattleHost.Current.ShowEffect(attacker, BattleEffect.FireShieldDamageReturn);
        }

        // Hits the attacker directly instead of through Strike, and passes no charge callback.
        if (!attacker.IsDead)
            attacker.Damage(
                new DamageIn(part.Target, attacker, UnitActionCause.PassiveAbility, AbilityType.Passive, 0)
                    { Damage = shield.OnFreezeDamage });
    }
}
