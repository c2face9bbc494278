/*
 * Applies hits, repairs and shield recovery to a unit, and reports what really changed. A hit runs
 * through Damage: Absorb lets the conditions take their part, TakeHit empties the shield before
 * the health and asks the last stands, then Die or OnDamage brings statistics, conditions, auras
 * and listeners up to date. DecreaseHealth joins that same path, while Heal and RecoverShield
 * share Refill. Amounts are kept with their fractions but shown as whole numbers, so the results
 * carry both forms. TryDodge stands apart, because Damage does not roll it.
 */
namespace Game.Battle;

// The last stage of every change to health and shield.
public abstract partial class Unit
{
    /// <summary>The share of its raw damage that a hit takes whatever absorbed it.</summary>
    private const float MIN_DAMAGE_SHARE = 0.1f;

    /// <summary>
    /// Matches the rounding in Whole: 0.5 shows as 1 and lives, 0.4 shows as 0 and is dead. Change
    /// the two together, or a living unit could show no health.
    /// </summary>
    private const double MIN_LIVING_HEALTH = 0.5;

    /// <summary>
    /// Static, so all units draw from one sequence: an extra or a missing draw for one unit shifts
    /// the rolls of the others.
    /// </summary>
    private static readonly SeededRandom s_random = new("Dodge");

    private double m_health;
    private double m_shield;
    /// <summary>
    /// Summed with fractions, so small hits are not lost: three hits of 0.3 make 0.9, which shows
    /// as 1.
    /// </summary>
    private double m_damageReceived;
    private double m_shieldDamageReceived;
    /// <summary>
    /// Once set, it keeps Wounded from being raised again, even if the unit is healed and falls
    /// below half anew.
    /// </summary>
    private bool m_wounded;

    public long Health => Whole(m_health);
    public long Shield => Whole(m_shield);
    /// <summary>
    /// A dead unit may still hold a remainder such as 0.3, which must not show as a sliver of the
    /// bar.
    /// </summary>
    public float NormalizedHealth => IsDead ? 0 : Fraction(m_health, m_maxHealth);
    public float NormalizedShield => Fraction(m_shield, m_maxShield);
    public long DamageReceived => Whole(m_damageReceived);
    public long ShieldDamageReceived => Whole(m_shieldDamageReceived);

    /// <summary>Death is no state of its own: it is health that rounds to 0.</summary>
    public bool IsDead => m_health < MIN_LIVING_HEALTH;

    /// <summary>The health of all living ships on this side.</summary>
    public long DeckHealth => Battlefield?.GetAliveUnits(Side).Sum(unit => unit.Health) ?? 0;
    public long DeckHealthAndShield => Battlefield?.GetAliveUnits(Side).Sum(unit => unit.Health + unit.Shield) ?? 0;

    /// <summary>
    /// False does not stop a hit by itself. In Absorb it only removes the minimum share, so damage
    /// that nothing absorbed still lands.
    /// </summary>
    public virtual bool CanReceiveDamage =>
        !IsDead && !HasAny(
            ConditionType.Invulnerability, ConditionType.EnergyField, ConditionType.ValentineShield, ConditionType.TeutonicShield);

    /// <summary>A ship that lives on its last stand cannot be repaired.</summary>
    private bool IsBeyondRepair => Conditions.Get<TemplarPerk>(ConditionType.TemplarPerk) is { IsUsed: true } && CanUsePassiveAbility;

    /// <summary>
    /// Writes the amount directly, without events or last stands. The cast keeps the product in
    /// double, since float would lose digits on a large maximum.
    /// </summary>
    public void SetHealth01(float value) => m_health = Math.Clamp(value, 0, 1) * (double)MaxHealth;

    public void SetShield01(float value) => m_shield = Math.Clamp(value, 0, 1) * (double)MaxShield;

    /// <summary>
    /// Setting 0 makes the unit dead without raising Killed or crediting anyone.
    /// </summary>
    public void SetHealth(long value) => m_health = Math.Clamp(value, 0, MaxHealth);

    /// <summary>
    /// Takes a hit. This alone does not protect an invulnerable unit: the caller zeroes the multiplier. Throws on a dead unit.
    /// </summary>
    /// <param name="damageIn">The hit.</param>
    /// <param name="damagedCallback">Runs when health and shield have changed, before any event.</param>
    public DamageOut Damage(DamageIn damageIn, Action<DamageOut>? damagedCallback = null)
    {
        if (IsDead)
            throw new ArgumentException($"Unit is dead, more info:{damageIn}");

        // Zero is allowed, and such a hit still runs the callback and the events.
        if (damageIn.TotalDamage < 0)
            throw new ArgumentException($"Total Damage Value < 0: {damageIn.TotalDamage}");

        DamageOut result = Absorb(damageIn, out double hit);

        // A shield that burdens the whole side deals damage while it absorbs, and that can come back to kill its holder.
        if (IsDead)
            return result;

        // Health and shield change here, so whatever follows sees the new amounts.
        result = TakeHit(result, hit);
        damagedCallback?.Invoke(result);
        // Read after the callback, so a change of health made there decides which way this goes.
        if (IsDead)
            Die(result);
        else
            OnDamage(result);

        LogHit(result);
        return result;
    }

    public DamageOut DecreaseHealth(DecreaseHealthIn decreaseHealthIn, Action<DamageOut>? damagedCallback = null)
    {
        if (IsDead)
            throw new ArgumentException($"Unit is dead, more info: {decreaseHealthIn}");

        if (decreaseHealthIn.Value < 0)
            throw new ArgumentException($"Deacrease Health In Value < 0: {decreaseHealthIn.Value}");

        // Takes the whole path of a hit, so the shield pays first and the last stands may answer.
        return Damage(decreaseHealthIn.ToDamageIn(), damagedCallback);
    }

    public HealOut Heal(HealIn healIn)
    {
        if (IsDead)
            throw new ArgumentException($"Unit is dead, more info:{healIn}");

        if (healIn.Value < 0)
            throw new ArgumentException($"Heal In Value < 0: {healIn.Value}");

        // Returns zeros and skips OnHeal, so the caster gets no credit. A heal on a full bar also
        // restores 0 but does reach OnHeal.
        if (IsBeyondRepair)
            return new HealOut(healIn);

        (double value, long valueInt) = Refill(ref m_health, healIn.Value, m_maxHealth);
        if (healIn is { Caster: { } caster, Target: { } target })
            s_log.Info($"{caster.Name} heals {target.Name}. Health: {healIn.Value}");

        // The request's value may exceed what fitted below the maximum. Only the restored amount
        // goes into the result.
        var result = new HealOut(healIn, value, valueInt);
        OnHeal(result);
        return result;
    }

    public RecoverShieldOut RecoverShield(RecoverShieldIn recoverShieldIn)
    {
        if (IsDead)
            throw new ArgumentException($"Unit is dead, more info: {recoverShieldIn}");

        if (recoverShieldIn.Value < 0)
        {
            // Reported before the throw, which ends the method.
            BattleHost.Current.SendRecoverValueIsLessThanZero(recoverShieldIn);
            throw new ArgumentException($"Recover Shield In Value < 0: {recoverShieldIn.Value}");
        }

        if (IsBeyondRepair)
            return new RecoverShieldOut(recoverShieldIn);

        (double value, long valueInt) = Refill(ref m_shield, recoverShieldIn.Value, m_maxShield);
        var result = new RecoverShieldOut(recoverShieldIn, value, valueInt);
        OnRecoverShield(result);
        return result;
    }

    /// <summary>The dodge roll. Whoever reports a hit asks first.</summary>
    public virtual bool TryDodge()
    {
        // These conditions rule out a dodge before any number is drawn.
        bool isHeld = HasAny(
            ConditionType.Stun, ConditionType.Invulnerability, ConditionType.EnergyField, ConditionType.Phoenix,
                ConditionType.TeutonicShield);
        if (IsDead || isHeld || Player is { IsDodgeEnabled: false })
            return false;

        int chance = DodgeChance;
        // A roll below the chance dodges: with a chance of 25, a roll of 24 does and 25 does not.
        // A chance below 1 returns without using up a draw.
        if (chance < 1 || s_random.Next(100) >= chance)
            return false;

        s_log.Info($"{Name} dodges");
        OnDodge();
        return true;
    }

    /// <summary>After a hit that the unit survives.</summary>
    protected virtual void OnDamage(DamageOut damageOut)
    {
        // Conditions react first, so the health read below includes whatever they change.
        Conditions.OnDamage(damageOut);

        long half = MaxHealth / 2;
        // Adding HealthInt back gives the health before the hit. With a maximum of 100, going from
        // 60 to 45 counts, but 45 to 30 does not, as it began below 50.
        if (!m_wounded && Health < half && Health + damageOut.HealthInt > half)
        {
            // Set before the event, so a further hit dealt by a listener cannot raise it twice.
            m_wounded = true;
            Wounded?.Invoke(this, damageOut);
        }

        // Auras get the total before absorption, not the health that was lost.
        Auras.OnDamage(damageOut.In.TotalDamage);
        UpdateDamageStats(damageOut);
        Damaged?.Invoke(this, damageOut);
    }

    protected virtual void OnDeath(DamageOut damageOut)
    {
        // Runs while IsDead is true, which is how UpdateDamageStats knows to count a kill.
        UpdateDamageStats(damageOut);
        Conditions.OnUnitDeath();
        Auras.OnUnitDeath();
    }

    protected virtual void OnDodge() => Auras.OnDodge();

    /// <summary>
    /// Credits whole points really restored, not the amount asked for. Without a caster nobody is
    /// credited.
    /// </summary>
    protected virtual void OnHeal(HealOut healOut) => healOut.In.Caster?.Stats.HealthHealed += healOut.ValueInt;

    protected virtual void OnRecoverShield(RecoverShieldOut recoverShieldOut) =>
        recoverShieldOut.In.Caster?.Stats.ShieldRecovered += recoverShieldOut.ValueInt;

    protected virtual void OnPerkUsed(ConditionType conditionType) { }

    /// <summary>
    /// Rounds half up, for amounts that are not negative.
    /// </summary>
    private static long Whole(double amount) => (long)(amount + 0.5);

    /// <summary>
    /// A unit without a shield has a maximum of 0, and the division would give NaN.
    /// </summary>
    private static float Fraction(double amount, UnitParameter maximum) => maximum.Value == 0 ? 0 : (float)(amount / maximum.Value);

    /// <summary>
    /// The whole number is the difference of two rounded amounts, so it equals the step the display
    /// makes. From 90.4 with 20 added and a maximum of 100, the value is 9.6 and the whole number
    /// is 100 - 90 = 10.
    /// </summary>
    private static (double Value, long ValueInt) Refill(ref double amount, double added, UnitParameter maximum)
    {
        double before = amount;
        amount = Math.Min(before + added, maximum.Value);
        return (amount - before, Whole(amount) - Whole(before));
    }

    private static void LogHit(in DamageOut hit)
    {
        // Hits without a caster or target are not logged, and automatic attacks only when the
        // round asks for it.
        if (hit.In is not { Caster: { } caster, Target: { } target } request
            || (request.AbilityType == AbilityType.Auto && !Round.LogAutoAttacks))
            return;

        s_log.Info(
            $"{caster.Name} damages {target.Name}. Damage: {request.Damage:0.00}, Type: {request.AbilityType}, Health: {hit.Health:0.00}, "
            + $"Shield: {hit.Shield:0.00}, Multiplier: {request.DamageMultiplier:0.00}, Absorbed: {hit.Absorbed:0.00}, "
            + $"Reflected: {hit.Reflected:0.00}, Crit: {request.Crit}");
    }

    /// <summary>Lets the conditions absorb and reflect; <paramref name="hit"/> is what reaches the ship.</summary>
    private DamageOut Absorb(DamageIn damageIn, out double hit)
    {
        double total = damageIn.TotalDamage;
        double absorbed = 0;
        double reflected = 0;
        bool invulnerable = false;
        if (!damageIn.IgnoreAbsorb)
            Conditions.ProcessAbsorb(total, out absorbed, out invulnerable, damageIn.Cause);

        // Reflection sees only what absorption left over, so the order of the two calls changes
        // the result.
        if (!damageIn.IgnoreReflection)
            Conditions.ProcessReflect(total - absorbed, out reflected);

        // From here on absorbed includes reflected, so a reader of the result must not add them
        // up.
        absorbed += reflected;
        invulnerable |= !CanReceiveDamage;
        if (HasTag(UnitTags.Type.CanSurviveDeadlyDamage))
            Auras.GetInvulnerabilityAura()?.IsInvulnerabilityAuraAdded = invulnerable;

        // With Damage and total at 100 and 95 absorbed, 5 is left, but the floor lifts the hit to
        // 10. The floor follows Damage rather than the total, and falls to 0 when invulnerable.
        hit = Math.Max(total - absorbed, invulnerable ? 0 : MIN_DAMAGE_SHARE * Math.Max(0, damageIn.Damage));
        return new DamageOut(damageIn) { Absorbed = absorbed, Reflected = reflected };
    }

    /// <summary>
    /// With shield 30, health 50 and a hit of 45, the shield drops to 0 and the health to 35. The
    /// result then holds Shield 30 and Health 15.
    /// </summary>
    private DamageOut TakeHit(in DamageOut result, double hit)
    {
        double oldShield = m_shield;
        double oldHealth = m_health;
        m_shield = Math.Max(0, oldShield - hit);
        // A hit that exactly empties the shield leaves health alone and asks no last stand.
        if (hit > oldShield)
        {
            // The unit keeps its old health while the last stands are asked: a dead unit could not take their conditions.
            double health = oldHealth + (oldShield - hit);
            // The aura is asked before the perks, so a perk is not spent when the aura saves the
            // unit. A rescue leaves exactly 1 health: from 20 health a hit of 50 then counts as 19
            // lost, otherwise 20.
            m_health = health < MIN_LIVING_HEALTH && (TryApplyDeadlyDamage() || TryUsePerk()) ? 1 : Math.Max(0, health);
        }

        // A last stand lifts a fraction of a point to a whole one, which is no healing: drains live on what a hit has taken.
        double lost = Math.Max(0, oldHealth - m_health);
        m_shieldDamageReceived += oldShield - m_shield;
        m_damageReceived += lost;
        return result with
        {
            Hit = hit,
            Shield = oldShield - m_shield,
            ShieldInt = Whole(oldShield) - Shield,
            Health = lost,
            HealthInt = Whole(oldHealth) - Health,
        };
    }

    private bool TryApplyDeadlyDamage()
    {
        if (!HasTag(UnitTags.Type.CanSurviveDeadlyDamage) || Auras.GetAuraByType<OnActionAdd>() == null)
            return false;

        // The aura has answered an earlier deadly hit, and its shield is still on the way.
        if (Auras.ProtectOwnerFromDying)
            return true;

        // The auras must hear of the deadly hit before the next line asks whether the rescue is
        // available.
        Auras.OnDeadlyDamage();
        return Auras.GetInvulnerabilityAura() is { CanUseInvulnerabilityAura: true };
    }

    private bool TryUsePerk()
    {
        if (!CanUsePassiveAbility)
            return false;

        // The phoenix goes first, so a unit with both perks keeps the templar one for later.
        if (Conditions.Get<PhoenixPerk>(ConditionType.PhoenixPerk) is { } phoenix)
        {
            phoenix.Use(this);
            OnPerkUsed(ConditionType.PhoenixPerk);
            return true;
        }

        if (Conditions.Get<TemplarPerk>(ConditionType.TemplarPerk) is not { } templar)
            return false;

        // Use runs once, but a used perk still returns true: while the condition stays and
        // passives are not blocked, further deadly hits leave 1 health.
        if (!templar.IsUsed)
        {
            templar.Use();
            OnPerkUsed(ConditionType.TemplarPerk);
        }

        return true;
    }

    private void Die(DamageOut result)
    {
        if (result.In is { Caster: { } caster, Target: { } target })
            s_log.Info($"{caster.Name} kills {target.Name}");

        // Killed listeners still find conditions and auras as they were before OnDeath tells them.
        // PostKilled comes once that and the statistics are done.
        Killed?.Invoke(this, result);
        OnDeath(result);
        PostKilled?.Invoke(this, result);
    }

    private void UpdateDamageStats(in DamageOut hit)
    {
        UnitStats own = GetCurrentStats();
        own.RawDamageReceived += (long)hit.In.TotalDamage;
        own.HealthDamageReceived += hit.HealthInt;
        own.ShieldDamageReceived += hit.ShieldInt;
        // The victim's own figures are already counted. Hits without a caster or from the same
        // side earn no damage or kill credit.
        if (hit.In.Caster is not { } attacker || attacker.Side == Side)
            return;

        UnitStats credited = attacker.GetCurrentStats();
        // Shield and health count alike: 30 and 15 lost give 45. An ability type without
        // statistics of its own adds no damage, yet the kill below still counts.
        credited.Of(hit.In.AbilityType)?.Damage += hit.HealthInt + hit.ShieldInt;
        if (IsDead)
            credited.Kills++;
    }
}
