/*
 * Narrates one kind of condition during a battle. CreateUnit makes each ship a TracedUnit and
 * listens to its condition events, and OnBattleCreated then arms the first attacker with the
 * sample. Events pass through Tell, which drops other kinds, while damage, healing and shield
 * recovery pass through TellTick, which speaks up only during a tick of the kind. Both rely on
 * m_units holding the ships created so far.
 */
namespace Game.Battle;

/// <summary>
/// The story of a battle in which the first attacking ship fires a sample instead of its auto attack,
/// with everything that happens to conditions of that kind.
/// </summary>
public sealed class ConditionStory(ConditionSample sample) : BattleStory
{
    /// <summary>
    /// Events carry the type under which the manager holds the condition, which for AxePassiveRay
    /// is LifeDrain. Comparing them with sample.Kind would leave that story silent.
    /// </summary>
    private readonly ConditionType m_type = ConditionSamples.ReportedType(sample.Kind);
    private readonly List<Unit> m_units = [];

    /// <summary>Some ship's tick of the kind is running; it may be hurting or healing another ship.</summary>
    private bool IsTicking => m_units.Exists(unit => unit.Conditions.Ticking?.Type == m_type);

    public override Unit CreateUnit(IUnitInstance instance)
    {
        var unit = new TracedUnit(instance, this);
        // The handlers are attached before the unit is returned, so conditions added to it later
        // are heard from the start.
        unit.Conditions.Added += (target, caster, type, _) => Tell(type, target, $"is admitted from {Label(caster)}{Term(target)}");
        unit.Conditions.NotAdded += (offer, reason) => Tell(offer.Condition.Type, offer.Target, $"is not added because {reason}");
        unit.Conditions.Updated += (target, type, _) => Tell(type, target, $"is refreshed{Term(target)}");
        unit.Conditions.Removed += (target, type, cause) =>
            Tell(type, target, cause == UnitActionCause.Default ? "ends" : $"ends ({cause})");
        m_units.Add(unit);
        return unit;
    }

    public override void OnBattleCreated(BattleInstance battle)
    {
        base.OnBattleCreated(battle);
        Unit ship = battle.Agressor.Units[0];
        // The sample borrows the ship's own auto module, so it is fired in place of the normal
        // shot. The attacking side needs at least one ship.
        ship.ReplaceAutoAbility(new AutoAbility(sample.AbilityId, ship.Instance.AutoModule, 0, null));
    }

    /// <summary>
    /// Gives the time only for a condition that ticks every frame and has a positive duration: 4.5
    /// becomes " for 4.5 s", and other cases become an empty text.
    /// </summary>
    private string Term(Unit carrier) => carrier.Conditions.Get(m_type) is { TickType: ConditionTickType.EveryFrame, Duration: > 0 } timed
        ? FormattableString.Invariant($" for {timed.Duration:0.##} s")
        : "";

    private void Tell(ConditionType type, Unit unit, string what)
    {
        if (type == m_type)
            Note($"{Label(unit)}: {sample.Kind} {what}");
    }

    /// <summary>
    /// The ship named here is the one that is hurt or healed, which need not carry the condition.
    /// Zero amounts are left out.
    /// </summary>
    private void TellTick(Unit unit, string verb, double amount, string of)
    {
        if (IsTicking && amount > 0)
            Tell(m_type, unit, FormattableString.Invariant($"{verb} {amount:0.#}{of}; health {unit.Health}, shield {unit.Shield}"));
    }

    private sealed class TracedUnit(IUnitInstance instance, ConditionStory story) : NarratedUnit(instance, story)
    {
        private readonly ConditionStory m_story = story;

        protected override void OnDamage(DamageOut damageOut)
        {
            m_story.TellTick(this, "deals", damageOut.Taken, "");
            base.OnDamage(damageOut);
        }

        /// <summary>
        /// A tick that kills is reported here with the damage taken, just as OnDamage reports a
        /// hit.
        /// </summary>
        protected override void OnDeath(DamageOut damageOut)
        {
            m_story.TellTick(this, "deals", damageOut.Taken, "");
            base.OnDeath(damageOut);
        }

        protected override void OnHeal(HealOut healOut)
        {
            m_story.TellTick(this, "heals", healOut.Value, "");
            base.OnHeal(healOut);
        }

        protected override void OnRecoverShield(RecoverShieldOut recoverShieldOut)
        {
            m_story.TellTick(this, "restores", recoverShieldOut.Value, " shield");
            base.OnRecoverShield(recoverShieldOut);
        }
    }
}
