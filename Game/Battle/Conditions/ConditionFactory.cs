using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>Builds the condition that an ability action asks for: which formula or parameter feeds which argument of which kind.</summary>
public readonly struct ConditionFactory
{
    /// <summary>Below this level of its passive module an inquisitor blocks nobody.</summary>
    private const int INQUISITOR_MODULE_LEVEL = 8;

    private readonly AbilityAction m_action;
    private readonly Unit m_caster;
    private readonly Unit m_target;
    private readonly AbilityBase m_ability;

    private ConditionFactory(AbilityAction action, Unit caster, Unit target, AbilityBase ability)
    {
        m_action = action;
        m_caster = caster;
        m_target = target;
        m_ability = ability;
        Duration = Number(Key.ConditionDuration);
        TickTime = Number(Key.ConditionFixedTickTime);

        // From base parameters, or a buff would feed on itself when it is cast again.
        Value = AbilityProcessor.GetResult(action.Expression, caster, target, ability, true);
    }

    private float Duration { get; }
    private float TickTime { get; }
    private float Value { get; }
    private int Whole => Round(Value);
    private int Burn => Boosted(Modifiers.DamageOverTime);
    private BattleModifiers Modifiers => m_caster.Modifiers;
    private AbilityType Type => m_ability.Type;
    private int Index => m_ability.Index;
    private bool IsInquisitor => m_caster.HasTag(UnitTags.Type.Inquisitor);
    private bool ResetsStack => Flag(Key.RemoveStackWithoutEffect);
    private bool IsPerCaster => Flag(Key.SupportMultiple);
    private bool EndsWithGiver => Flag(Key.RemoveConditionOnDeath);
    private bool BreaksOut => Flag(Key.KrisVirusUseOnDie);
    private float TitanCoeff => Number(Key.ScimitarBossCoeff) is not 0 and var coefficient ? coefficient : 1;
    private float IgniteDuration => Duration + (OfLivingCaster<IgniterBuff>(ConditionType.IgniteIncreaseDurationBuff)?.Value ?? 0);

    /// <summary>
    /// Null where the action adds nothing: a stun without a duration, or the fire of an inquisitor who may not cast it.
    /// Building can already act on both ships. Throws on values that the kind refuses.
    /// </summary>
    public static ConditionBase? Create(AbilityAction action, Unit caster, Unit target, AbilityBase ability) =>
        new ConditionFactory(action, caster, target, ability).Create((ConditionType)action.GetConditionType());

    private static int Round(float value) => (int)(value + 0.5f);

    private ConditionBase? Create(ConditionType kind) => kind switch
    {
        ConditionType.Stun or ConditionType.StunEnergy or ConditionType.StunActiveAbility or ConditionType.Silence or ConditionType.Capture
            when Duration <= 0 => null,
        ConditionType.IgniteAndBlockPassive when IsInquisitor && !MayBlockPassives() => null,
        _ => CreateControl(kind) ?? CreateProtection(kind) ?? CreateModifier(kind) ?? CreateBurn(kind) ?? CreateVirus(kind)
            ?? CreateShield(kind) ?? CreateHealing(kind) ?? CreatePerk(kind) ?? CreateRayOrRetaliation(kind)
            ?? throw new NotImplementedException($"Case for {kind} not implemented, Unit Name: {m_caster.Name}"),
    };

    private ConditionBase? CreateControl(ConditionType kind) => kind switch
    {
        ConditionType.Stun => new Stun(Duration, Type, Index),
        ConditionType.StunEnergy => new StunEnergy(Duration, Type, Index),
        ConditionType.StunActiveAbility => new StunActiveAbility(Duration, Type, Index),
        ConditionType.Silence => new Silence(Duration, Type, Index),
        ConditionType.Provocation => new Provocation(Duration, Type, Index),
        ConditionType.ObjectNY18SlowCharge => new ObjectNY18SlowCharge(m_caster, m_target, Value, Duration, Type, Index),
        ConditionType.PlagueSlowCharge => new PlagueSlowCharge(m_caster, m_target, Value, Duration, Type, Index),
        ConditionType.Stealing => new Stealing(m_caster, m_target, Duration, Type, Index),
        ConditionType.StealingTrigger => new StealingTrigger(),

        // A capture has no time limit: its "duration" is the percentage of damage that breaks it.
        ConditionType.Capture => new Capture(m_target, m_caster, Duration / 100, Type, Index),
        _ => null,
    };

    private ConditionBase? CreateProtection(ConditionType kind) => kind switch
    {
        ConditionType.Invulnerability => new Invulnerability(Duration, Type, Index),
        ConditionType.TeutonicShield => new TeutonicShield(Duration, Type, Index),
        ConditionType.ValentineShield => new ValentineShield(Duration, Type, Index),
        ConditionType.EnergyField => new EnergyField(Duration, Type, Index),
        ConditionType.Invisibility => new Invisibility(Duration, Type, Index),
        ConditionType.MissileDefence => new MissileDefence(Duration, Type, Index),
        ConditionType.ObjectNY18NoDebuff => new ObjectNY18NoDebuff(Duration, Type, Index),
        ConditionType.ZealotNoDebuff => new ZealotNoDebuff(Duration, Type, Index),
        ConditionType.IgnoreZealot => new IgnoreZealot(Duration, Type, Index),
        ConditionType.BlockVirusRemove => new BlockVirusRemove(Duration, Type, Index),
        ConditionType.ZealotNoEnergyDebuff => new ZealotNoEnergyDebuff(m_caster, Duration, Value, Type, Index),
        ConditionType.BlockConditionRemove => new BlockConditionRemove((ConditionType)Count(Key.BlockedCondition), Duration, Type, Index),
        _ => null,
    };

    private ConditionBase? CreateModifier(ConditionType kind) => kind switch
    {
        ConditionType.Might => new Might(Whole, Duration, Type, Index),
        ConditionType.Weakness => new Weakness(Whole, Duration, Type, Index),
        ConditionType.Curse => new Curse(Whole, Duration, Type, Index),
        ConditionType.HealBuff => new HealBuff(Whole, Duration, Type, Index),
        ConditionType.HealDebuff => new HealDebuff(Whole, Duration, Type, Index),
        ConditionType.CritBuff => new CritBuff(Whole, Duration, Type, Index),
        ConditionType.CritDebuff => new CritDebuff(Whole, Duration, Type, Index),
        ConditionType.CritDamageBuff => new CritDamageBuff(Whole, Duration, Type, Index),
        ConditionType.CritDamageDebuff => new CritDamageDebuff(Whole, Duration, Type, Index),
        ConditionType.DodgeBuff => new DodgeBuff(Whole, Duration, Type, Index),
        ConditionType.DodgeDebuff => new DodgeDebuff(Whole, Duration, Type, Index),
        ConditionType.DamageResistBuff => new DamageResistBuff(Whole, Duration, Type, Index),
        ConditionType.DamageResistDebuff => new DamageResistDebuff(Whole, Duration, Type, Index),
        ConditionType.CritDamageResistBuff => new CritDamageResistBuff(Whole, Duration, Type, Index),
        ConditionType.CritDamageResistDebuff => new CritDamageResistDebuff(Whole, Duration, Type, Index),
        ConditionType.MightActive => new MightActive(Whole, Duration, Index),
        ConditionType.WeaknessActive => new WeaknessActive(Whole, Duration, Index),
        ConditionType.AutoSpeedBuff => new AutoSpeedBuff(Value, Duration, Type, Index),
        ConditionType.AutoSpeedDebuff => new AutoSpeedDebuff(Value, Duration, Type, Index),
        ConditionType.ActiveSpeedBuff => new ActiveSpeedBuff(Value, Duration, Type, Index),
        ConditionType.ActiveSpeedDebuff => new ActiveSpeedDebuff(Value, Duration, Type, Index),
        ConditionType.PassiveSpeedBuff => new PassiveSpeedBuff(Value, Duration, Type, Index),
        ConditionType.PassiveSpeedDebuff => new PassiveSpeedDebuff(Value, Duration, Type, Index),
        ConditionType.DamageBuff => new DamageBuff(Value, Duration, Type, Index),
        ConditionType.DamageDebuff => new DamageDebuff(Value, Duration, Type, Index),
        ConditionType.DamageBuffActive => new DamageBuffActive(Value, Duration, Index),
        ConditionType.DamageBuffAuto => new DamageBuffAuto(Value, Duration, Index),
        ConditionType.Rage => new Rage(m_target, Whole, Duration, Type, Index),
        ConditionType.CritChanceMultiplierForTargetDebuff =>
            new CritChanceMultiplierForTargetDebuff(m_target, Value, Duration, Type, Index),
        ConditionType.IncreaseDamageWithoutChangeChargeEffect =>
            new IncreaseDamageWithoutChangeChargeEffect(Number(Key.IncreaseDamageCoefficient), Duration, Type, Index),
        _ => null,
    };

    private ConditionBase? CreateBurn(ConditionType kind) => kind switch
    {
        ConditionType.Ignite => Kindle(new Ignite(Burn, m_caster, m_target, IgniteDuration, TickTime, m_ability, m_action.ActionGroup)),
        ConditionType.IgniteSupportMultiple =>
            Kindle(new IgniteSupportMultiple(Burn, m_caster, m_target, IgniteDuration, TickTime, m_ability, m_action.ActionGroup)),
        ConditionType.IgniteAndBlockPassive =>
            Kindle(new IgniteAndBlockPassive(Burn, m_caster, m_target, IgniteDuration, TickTime, m_ability, IsInquisitor)),
        ConditionType.TitanIgnite => new TitanIgnite(Burn, m_caster, Duration, TickTime, m_ability),
        ConditionType.GraniteIgnite => new GraniteIgnite(Burn, m_caster, Duration, TickTime, m_ability),
        ConditionType.IgniteBuff =>
            new IgniteBuff(Value, Duration, m_caster, m_target, Type, Index, ResetsStack, m_action.ActionGroup, IsPerCaster),
        ConditionType.IgniteIncreaseDurationBuff =>
            new IgniteIncreaseDurationBuff(Value, Duration, m_caster, m_target, Type, Index, ResetsStack,
                m_action.ActionGroup, IsPerCaster),
        ConditionType.IgniteIncreaseDebuff =>
            new IgniteIncreaseDebuff(Value, Duration, Type, Index, ResetsStack, Count(Key.ConditionAbsoluteValue), null,
                m_target, IsPerCaster),
        ConditionType.IgniteIncreaseDurationDebuff =>
            new IgniteIncreaseDurationDebuff(Value, Duration, Type, Index, ResetsStack, m_action.ActionGroup, m_target),
        _ => null,
    };

    private ConditionBase? CreateVirus(ConditionType kind) => kind switch
    {
        ConditionType.LynxVirus =>
            new LynxVirus(Burn, Count(Key.LynxIgniteChance), Count(Key.LynxInfectDamage), m_caster, m_target, Duration,
                TickTime, m_ability),
        ConditionType.CutterVirus =>
            new CutterVirus(Burn, Count(Key.LynxIgniteChance), Count(Key.LynxInfectDamage), m_caster, m_target, Duration,
                TickTime, m_ability),
        ConditionType.PlagueVirus =>
            new PlagueVirus(Burn, Count(Key.LynxIgniteChance), Count(Key.LynxInfectDamage), m_caster, m_target, Duration,
                TickTime, m_ability),
        ConditionType.ZhenVirus => new ZhenVirus(Burn, Count(Key.ZhenIgniteChance), m_caster, m_target, Duration, TickTime, m_ability),
        ConditionType.StilettoVirus =>
            new StilettoVirus(Burn, Number(Key.StilettoDamageDelay), m_caster, m_target, Duration, TickTime, m_ability),
        ConditionType.KrisVirus => new KrisVirus(
            Duration, TickTime, m_ability, m_caster, m_target, Burn, Count(Key.KrisVirusChance), Count(Key.KrisDeathDamage), BreaksOut),
        _ => null,
    };

    private ConditionBase? CreateShield(ConditionType kind) => kind switch
    {
        ConditionType.AbsorbShield => new AbsorbShield(m_caster, Value, Duration, Type, Index),
        ConditionType.HellkernShield => new HellkernShield(m_caster, m_target, Value, Duration, Type, Index),
        ConditionType.ObjectNY18Shield => new ObjectNY18Shield(m_caster, Value, Duration, Type, Index),
        ConditionType.ReflectionShield => new ReflectionShield(Value, Duration, Type, Index),
        ConditionType.ZealotShield => new ZealotShield(m_caster, Value, Duration, Type, Index),
        ConditionType.RaptorShield => new RaptorShield(m_caster, m_target, Value, Duration, Type, Index),
        ConditionType.ShieldDebuff => new ShieldDebuff(Value, Duration, m_caster, m_target, Type, Index),
        ConditionType.BearShield =>
            new BearShield(m_caster, Whole, Count(Key.BearCritDebuff), Number(Key.BearCritDebuffDuration), Duration, Type, Index),
        ConditionType.ScimitarShield =>
            new ScimitarShield(m_caster, Value, Number(Key.ScimitarShieldDamage), TitanCoeff, Duration, Type, Index),
        _ => null,
    };

    private ConditionBase? CreateHealing(ConditionType kind) => kind switch
    {
        ConditionType.DamageToHeal => new DamageToHeal(Whole, Duration, Type, Index),
        ConditionType.HonorDamageToHeal => new HonorDamageToHeal(m_caster, Whole, Duration, Number(Key.HonorShieldTimeLeft), Type, Index),
        ConditionType.ShieldRegen => new ShieldRegen(m_caster, Boosted(Modifiers.RecoverShield), Duration, TickTime, Type, Index),
        ConditionType.HealthRegen =>
            new HealthRegen(m_target, m_caster, Boosted(Modifiers.Heal), EndsWithGiver, Duration, TickTime, Type, Index),
        ConditionType.HealthShieldRegen => new HealthShieldRegen(
            m_target, m_caster, Whole, Modifiers.Heal, Modifiers.RecoverShield, EndsWithGiver, Duration, TickTime, Type, Index),
        _ => null,
    };

    private ConditionBase? CreatePerk(ConditionType kind) => kind switch
    {
        ConditionType.Phoenix => new Phoenix(m_caster, Value, Value, Duration, Type, Index),
        ConditionType.PhoenixPerk => new PhoenixPerk(m_caster, Value, Duration, Type, Index),
        ConditionType.GrizzlyBuff => new GrizzlyBuff(m_caster, Whole, Count(Key.GrizzlyExtraRepeatCount), Type, Index),
        ConditionType.EnergyRecharge => new EnergyRecharge(m_caster, Whole, Duration, m_ability),
        ConditionType.TemplarPerk => new TemplarPerk(
            m_caster, Value, Math.Max(0, Number(Key.TemplarAliveTime)), Number(Key.TemplarBuffAllAttacks) > 0, Duration, Type, Index),
        ConditionType.NyxDebuff => new NyxDebuff(
            m_caster,
            m_target,
            Duration,
            Number(Key.NyxDebuffStunDuration),
            Number(Key.NyxDebuffStunChance),
            Number(Key.NyxDebuffFreezeDuration),
            Type,
            Index),
        _ => null,
    };

    private ConditionBase? CreateRayOrRetaliation(ConditionType kind) => kind switch
    {
        ConditionType.LifeDrain => new LifeDrain(Whole, Count(Key.LifeDrainHpPercent), m_caster, m_target, Duration, TickTime, m_ability),
        ConditionType.AxePassiveRay =>
            new AxePassiveRay(Whole, Count(Key.LifeDrainHpPercent), m_caster, m_target, Duration, TickTime, m_ability),
        ConditionType.PlagueLifeDrain =>
            new PlagueLifeDrain(Whole, Count(Key.LifeDrainHpPercent), m_caster, m_target, Duration, TickTime, m_ability, 1),
        ConditionType.VoidRay => CreateVoidRay(),
        ConditionType.Punishment => new Punishment(Whole, m_caster, Duration, Type, Index),
        ConditionType.DamageOnActiveCast => new DamageOnActiveCast(Whole, m_caster, Duration, Type, Index),
        ConditionType.ReturnDamageOnFreeze => new ReturnDamageOnFreeze(Number(Key.OnFreezeDamage), m_caster, Duration, Type, Index),
        _ => null,
    };

    private VoidRay CreateVoidRay()
    {
        int maxDamage = Math.Max(Whole, Count(Key.VoidRayMaxDamage));
        var effect = m_action.TryGetString(Key.VoidRayPrefab, out string? name) ? DataLoader.LoadAbilityEffect(name) : null;
        return new VoidRay(m_caster, m_target, Whole, maxDamage, Number(Key.VoidRayDamagePerTick), Duration, TickTime, m_ability, effect);
    }

    private bool MayBlockPassives() => m_caster.Instance.PassiveModule?.Level >= INQUISITOR_MODULE_LEVEL && m_caster.CanUsePassiveAbility;

    /// <summary>The debuff of the caster's ignite buff reaches the target at once, ahead of the ignite.</summary>
    private IgniteBase Kindle(IgniteBase ignite)
    {
        OfLivingCaster<IgniteBuff>(ConditionType.IgniteBuff)?.Accompany(m_caster, m_target, ignite.Duration);
        return ignite;
    }

    private T? OfLivingCaster<T>(ConditionType type) where T : class => m_caster.IsDead ? null : m_caster.Conditions.Get<T>(type);

    private int Boosted(float modifier) => Round(Value * (1 + modifier));

    private float Number(Key key) => m_action.TryGetFloat(key, m_caster, m_target, m_ability);

    private int Count(Key key) => m_action.TryGetInt(key, m_caster, m_target, m_ability);

    private bool Flag(Key key) => m_action.TryGetBool(key, m_caster, m_target, m_ability);
}
