/*
 * Starts passive abilities in answer to events that the battle reports through the On methods.
 * Casts, freezes and deaths go through Trigger, which offers them to the subject and the living
 * units, and Offer, which picks the abilities whose event, side and role filter fit. Kills concern
 * only the killer's own abilities, and buff steals are tried on each update of a living unit. All
 * these paths end in TryUsePassiveAbility, which checks and spends the charge and then runs the
 * use at once or queues it in the battle.
 */
namespace Game.Battle;

/// <summary>Turns what happens to units (a cast, a freeze, a death, a kill) into uses of the passive abilities that wait for it.</summary>
public sealed class RoundEvents(BattleInstance battle)
{
    /// <summary>
    /// With INSTANT_STEP this gives a use at most 100 * 0.001 = 0.1 seconds to finish at once, less
    /// than the 0.4 seconds a shot flies in AssumedHitsView.
    /// </summary>
    private const int MAX_INSTANT_UPDATES = 100;
    private const float INSTANT_STEP = 0.001f;

    private static readonly Logger s_log = LogManager.GetLogger(typeof(RoundEvents));
    private static readonly SeededRandom s_random = new("BuffSteal");

    /// <summary>
    /// Scratch list, refilled by each call of TryUseBuffSteal.
    /// </summary>
    private readonly List<Unit> m_stealVictims = [];

    public void OnUseAbility(Unit caster, AbilityBase? usedAbility)
    {
        if (usedAbility == null)
            return;

        caster.OnUseAbility(usedAbility);
        if (usedAbility.Type == AbilityType.Auto)
        {
            Trigger(UnitEventType.AutoAbility, caster);
        }
        else if (usedAbility.Type == AbilityType.Active)
        {
            Trigger(UnitEventType.ActiveAbility, caster);
            // Comes after the trigger, so the listeners have been offered the cast before the
            // caster can die of its curse.
            DamageOnActiveCast(caster, usedAbility);
        }
    }

    public void OnConditionAdded(Unit target, ConditionType type, UnitActionCause cause)
    {
        // DamageDebuff is the condition that counts as a freeze here; others raise no event.
        if (type == ConditionType.DamageDebuff)
            Trigger(UnitEventType.Freeze, target);
    }

    public void OnDeath(Unit target)
    {
        if (!target.Instance.IsPhantom)
            Trigger(UnitEventType.Death, target);
    }

    public void OnKill(Unit caster, Unit target)
    {
        for (int i = 0; i < caster.PassiveAbilities.Count; i++)
        {
            PassiveAbilityData data = caster.PassiveAbilities[i].Data!;
            // The role filter looks at the victim. No target is passed on, unlike in Offer, where
            // a listener may aim at the subject.
            if (data is { EventType: UnitEventType.Kill, EventSide: UnitEventSide.Enemy } && data.EventRoleFilter.MatchRole(target.Data))
                TryUsePassiveAbility(caster, i, null);
        }
    }

    /// <summary>Once per step for each living unit. Its first passive charge decides for all its buff steals.</summary>
    public void OnUpdate(Unit unit)
    {
        // A missing charge ends this too. Passing here is not enough for a steal, as
        // TryUsePassiveAbility also checks the charge of the ability itself.
        if (unit.GetCharge(AbilityType.Passive, 0) is not { State: AbilityChargeState.Available })
            return;

        for (int i = 0; i < unit.PassiveAbilities.Count; i++)
        {
            if (unit.PassiveAbilities[i].Data is { EventType: UnitEventType.CanStealBuff } data)
                TryUseBuffSteal(unit, data.EventSide, i);
        }
    }

    public bool TryUsePassiveAbility(Unit caster, int abilityIndex, IReadOnlyList<Cell>? predefinedTargets)
    {
        IgniteAndBlockPassive? block = caster.Conditions.Get<IgniteAndBlockPassive>(ConditionType.IgniteAndBlockPassive);
        // This refusal comes before the charge is touched, so the ability stays available for
        // later.
        if (block is { BlockPassive: true, IsInquisitor: true } || caster.GetAbility(AbilityType.Passive, abilityIndex) is not { } ability)
            return false;

        AbilityCharge charge = caster.GetCharges(AbilityType.Passive)[abilityIndex];
        if (charge.State != AbilityChargeState.Available)
            return false;

        // Spent before the use runs: should the use raise events that lead back here, the state
        // check turns them away, unless the charge is Immediate and was made available again.
        charge.State = AbilityChargeState.Activated;
        s_log.Info($"{caster.Name} uses passive ability {ability.IData?.Name}");

        bool isInstant = caster.HasTag(UnitTags.Type.BlackSwarm);
        // At this point the charge is already spent, so a blocked instant caster loses it without
        // effect, and an Immediate one is not given back. Casters without the tag go on to the
        // queue.
        if (isInstant && block is { BlockPassive: true })
            return false;

        if (charge.Immediate)
            charge.State = AbilityChargeState.Available;

        var use = new UseAbility(battle.Round, caster, ability, abilityIndex, predefinedTargets);
        // A use that did not finish in time is queued as the same object, so it goes on from where
        // it stands.
        if (!isInstant || !TryFinishAtOnce(use))
            battle.PushAction(use);

        return true;
    }

    /// <summary>
    /// Ally leaves out the subject itself and SelfOrAlly includes it, but SelfOrAlly never answers
    /// a freeze. Self is the only side that limits the event to the subject.
    /// </summary>
    private static bool Listens(UnitEventSide side, UnitEventType type, Unit listener, Unit subject)
    {
        bool isSelf = listener == subject;
        bool isFriend = listener.Side == subject.Side;
        return side switch
        {
            UnitEventSide.Self => isSelf,
            UnitEventSide.Ally => isFriend && !isSelf,
            UnitEventSide.Enemy => !isFriend,
            UnitEventSide.AllyOrEnemy => !isSelf,
            UnitEventSide.SelfOrAlly => isFriend && type != UnitEventType.Freeze,
            _ => false,
        };
    }

    /// <summary>
    /// Unlike in Listens, Ally includes the thief itself here. Self gives false, so such an ability
    /// finds no victim.
    /// </summary>
    private static bool MayStealFrom(UnitEventSide side, Unit thief, Unit unit) => side switch
    {
        UnitEventSide.Ally => unit.Side == thief.Side,
        UnitEventSide.Enemy => unit.Side != thief.Side,
        UnitEventSide.AllyOrEnemy => unit != thief,
        UnitEventSide.SelfOrAlly => true,
        _ => false,
    };

    private static bool HasStealableBuff(Unit unit)
    {
        for (int i = 0; i < Stealing.Buffs.Count; i++)
        {
            if (unit.Conditions.Has(Stealing.Buffs[i]))
                return true;
        }

        return false;
    }

    private static void DamageOnActiveCast(Unit caster, AbilityBase ability)
    {
        if (caster.Conditions.Get<DamageOnActiveCast>(ConditionType.DamageOnActiveCast) is not { } curse)
            return;

        var damage = new DamageIn(curse.Caster, caster, UnitActionCause.Debuff, ability.Type, ability.Index) { Damage = curse.Value };
        // The amount is tested before resistance is applied, so a curse without damage does not
        // reach the caster at all.
        if (damage.TotalDamage <= 0 || !caster.CanReceiveDamage)
            return;

        damage.ApplyDamageResist();
        caster.Damage(damage);
    }

    /// <summary>
    /// Offers the event to the subject itself, even if it is dead, then to its living allies, then to its living enemies.
    /// </summary>
    private void Trigger(UnitEventType type, Unit subject)
    {
        Offer(type, subject, subject);
        foreach (BattleSide side in (ReadOnlySpan<BattleSide>)[subject.Side, subject.Side.Opposite()])
        {
            foreach (Unit unit in battle.Battlefield.GetAllUnits(side))
            {
                // The subject was served above and must not answer twice. Death is checked when a
                // unit's turn comes, so one that died from an earlier answer is passed over.
                if (unit != subject && !unit.IsDead)
                    Offer(type, unit, subject);
            }
        }
    }

    private void Offer(UnitEventType type, Unit listener, Unit subject)
    {
        for (int i = 0; i < listener.PassiveAbilities.Count; i++)
        {
            PassiveAbilityData data = listener.PassiveAbilities[i].Data!;
            // A listener other than the subject aims at the subject's cell. The subject itself, or
            // a subject without a cell, gets null, which leaves the targets open.
            if (data.EventType == type && Listens(data.EventSide, type, listener, subject) && data.EventRoleFilter.MatchRole(subject.Data))
                TryUsePassiveAbility(listener, i, listener != subject && subject.Cell is { } cell ? [cell] : null);
        }
    }

    private void TryUseBuffSteal(Unit thief, UnitEventSide side, int abilityIndex)
    {
        m_stealVictims.Clear();
        foreach (Unit unit in battle.Battlefield.GetAllUnits())
        {
            if (!unit.IsDead && MayStealFrom(side, thief, unit) && HasStealableBuff(unit))
                m_stealVictims.Add(unit);
        }

        // Without a victim neither a random number nor the charge is used. With one, the number is
        // drawn before the charge is checked, so a refused use still advances the random sequence.
        if (m_stealVictims.Count > 0)
            TryUsePassiveAbility(thief, abilityIndex, [m_stealVictims[s_random.Next(m_stealVictims.Count)].Cell!]);
    }

    /// <summary>The bound is for abilities that wait for a projectile, which cannot arrive within this loop.</summary>
    private bool TryFinishAtOnce(UseAbility use)
    {
        for (int i = 0; i < MAX_INSTANT_UPDATES; i++)
        {
            if (battle.Advance(use, INSTANT_STEP))
                return true;
        }

        return false;
    }
}
