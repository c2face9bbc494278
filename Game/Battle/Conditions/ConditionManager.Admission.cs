/*
 * Decides what happens to each condition offered to a ship. Add checks for a dead owner, a used
 * templar perk, an invalid type and then the protections in FindRefusal, and the first that
 * applies ends the offer. What passes is compared with the entries held: a match goes to Merge,
 * which stacks or refreshes it in place, and anything else goes to Append, which stores and begins
 * it. Listeners learn the result through NotAdded, Updated or Added, but a dead ship or a used
 * templar perk raises none of these.
 */
namespace Game.Battle;

// What becomes of a newcomer: refused, stacked, used as a refresh, dropped, or added.
public sealed partial class ConditionManager
{
    /// <summary>
    /// Set by every offer before any check, so even a refused one replaces it. CanStackCondition
    /// reads it, which ties its answer to the latest offer and not to the caster of the condition
    /// it is asked about.
    /// </summary>
    private Unit? m_caster;

    public void Add(ConditionBase condition, Unit caster, UnitActionCause cause) => Add(new ConditionIn(condition, caster, Owner, cause));

    public void Add(ConditionIn conditionIn)
    {
        ConditionBase condition = conditionIn.Condition;
        m_caster = conditionIn.Caster;
        if (IsLogged(condition))
            s_log.Info($"{conditionIn.Caster.Name} tries to add condition {condition.Type} to {conditionIn.Target.Name}");

        if (Owner.IsDead)
        {
            BattleHost.Current.SendGameError("BattleError", $"Unit is dead, more info: {conditionIn}");
            return;
        }

        // Stands ahead of the type check, so with a used perk even an invalid type returns quietly
        // instead of throwing.
        if (Get<TemplarPerk>(ConditionType.TemplarPerk) is { IsUsed: true })
            return;

        if (!ConditionHelper.IsKind(condition.Type))
            throw new ArgumentException("Invalid condition type");

        // Refusal comes before the search for a match, so a protected ship does not get its
        // present condition refreshed or stacked either.
        if (FindRefusal(condition) is { } reason)
        {
            s_log.Info($"Condition is not added because {reason}");
            NotAdded?.Invoke(conditionIn, reason);
            return;
        }

        // The slot must be chosen before the stun is merged or begun, since both paths below take
        // it as it is.
        if (condition is SlotStun stun && Owner.HasTag(UnitTags.Type.Destroyer))
            stun.AimAtSlotFacing(conditionIn.Caster);

        if (FindMatch(conditionIn) is { } present)
            Merge(present, conditionIn);
        else
            Append(conditionIn);
    }

    /// <summary>Whether the caster of the last newcomer has the tag that lets this kind add up.</summary>
    public bool CanStackCondition(ConditionBase present) => GetStackTag(present.Type) is { } tag && m_caster?.HasTag(tag) == true;

    private static UnitTags.Type? GetStackTag(ConditionType type) => type switch
    {
        ConditionType.DamageBuff or ConditionType.DamageBuffAuto => UnitTags.Type.EnableDamageBuffStack,
        ConditionType.ActiveSpeedBuff => UnitTags.Type.EnableChargeSpeedBuffStack,
        ConditionType.DamageResistBuff or ConditionType.DamageResistDebuff => UnitTags.Type.EnableDamageResistBuffStack,
        ConditionType.IgniteBuff or ConditionType.IgniteIncreaseDebuff or ConditionType.IgniteIncreaseDurationBuff =>
            UnitTags.Type.EnableIgniteBuffStack,
        _ => null,
    };

    /// <summary>The templar's passive offers its perk again and again, which would flood the log.</summary>
    private static bool IsLogged(ConditionBase condition) => condition.Type != ConditionType.TemplarPerk;

    /// <summary>The end of the sentence "Condition is not added because", or null when nothing protects the ship.</summary>
    private string? FindRefusal(ConditionBase condition)
    {
        ConditionType type = condition.Type;
        if (Get<Invulnerability>(ConditionType.Invulnerability) is { AllowNewConditions: false })
            return "of Invulnerability";

        if (Get<TeutonicShield>(ConditionType.TeutonicShield) is { AllowNewConditions: false })
            return "of TeutonicShield";

        if (Has(ConditionType.ObjectNY18NoDebuff) && ObjectNY18NoDebuff.Blocked.Contains(type))
            return "of ObjectNY18's ability";

        if (Has(ConditionType.ValentineShield) && ValentineShield.IgnoreList.Contains(type))
            return "of Immunity Shield ability";

        if (Has(ConditionType.ZealotNoEnergyDebuff) && ZealotNoEnergyDebuff.Blocked.Contains(type))
            return "of Zealot's ability";

        // The remaining protections concern slot stuns alone; any other condition is admitted
        // here.
        if (condition is not SlotStun)
            return null;

        if (Has(ConditionType.HellkernShield))
            return "of Hellkern's ability";

        return Owner.HasTag(UnitTags.Type.Titan) || Owner.HasTag(UnitTags.Type.HalloweenBoss)
            ? $"{Owner.Name} is invulnerable to Stun" : null;
    }

    /// <summary>
    /// Two casters can each keep an entry of a per-caster type, and a repeat finds only its own
    /// caster's. Otherwise one entry serves all casters. A held condition that differs in
    /// SupportMultiple is no match, so both kinds can stand side by side.
    /// </summary>
    private ConditionBase? FindMatch(ConditionIn offer)
    {
        ConditionType type = offer.Condition.Type;
        bool isPerCaster = offer.Condition.SupportMultiple;
        foreach (ConditionIn entry in m_conditions)
        {
            ConditionBase held = entry.Condition;
            if (held.Type == type && held.SupportMultiple == isPerCaster && (!isPerCaster || entry.Caster == offer.Caster))
                return held;
        }

        return null;
    }

    private void Merge(ConditionBase present, ConditionIn offer)
    {
        if (CanStackCondition(present))
        {
            present.Stack(offer.Condition);
            // NotAdded is raised although the offer had its effect, so listeners cannot take the
            // event as proof that nothing changed.
            NotAdded?.Invoke(offer, "it is stacked onto the present one");
            return;
        }

        if (!present.Update(offer.Condition))
        {
            NotAdded?.Invoke(offer, "the present one is better");
            return;
        }

        if (IsLogged(present))
            s_log.Info($"{offer.Target.Name} already has {present.Type} condition. It will be updated");

        Updated?.Invoke(Owner, present.Type, offer.Cause);
        View.OnUpdate(present.Type);
    }

    /// <summary>
    /// The entry is in the list and the index before OnBegin runs, so code called from there meets
    /// a ship that already holds the condition. Added and the view follow only once it has begun.
    /// </summary>
    private void Append(ConditionIn entry)
    {
        ConditionBase condition = entry.Condition;
        m_conditions.Add(entry);
        m_index.Add(condition);
        condition.OnBegin();
        Added?.Invoke(Owner, entry.Caster, condition.Type, entry.Cause);
        View.OnAdd(entry);

        s_log.Info($"{condition.Type} condition was added for {condition.Duration} seconds");
        if (condition is SlowCharge slow)
            s_log.Info($"{entry.Caster.Name} slows down {entry.Target.Name} ability charge. Value: {slow.Value}");
    }
}
