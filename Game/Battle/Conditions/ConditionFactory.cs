using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>
/// What an ability's action gives a condition that it builds: the two ships, the results of its formulas, and its parameters.
/// </summary>
public readonly struct ConditionFactory
{
    /// <summary>Below this level of its passive module an inquisitor blocks nobody.</summary>
    private const int INQUISITOR_MODULE_LEVEL = 8;

    private readonly AbilityAction m_action;

    private ConditionFactory(AbilityAction action, Unit caster, Unit target, AbilityBase ability)
    {
        m_action = action;
        Caster = caster;
        Target = target;
        Ability = ability;
        Duration = Number(Key.ConditionDuration);
        TickTime = Number(Key.ConditionFixedTickTime);

        // From base parameters, or a buff would feed on itself when it is cast again.
        Value = AbilityProcessor.GetResult(action.Expression, caster, target, ability, true);
    }

    public Unit Caster { get; }
    public Unit Target { get; }
    public AbilityBase Ability { get; }
    public float Duration { get; }
    public float TickTime { get; }
    public float Value { get; }
    public int Whole => Round(Value);

    /// <summary>The value with what the caster adds to damage over time.</summary>
    public int Burn => Boosted(Modifiers.DamageOverTime);
    public BattleModifiers Modifiers => Caster.Modifiers;
    public AbilityType Type => Ability.Type;
    public int Index => Ability.Index;
    public ActionGroup? Group => m_action.ActionGroup;
    public bool IsInquisitor => Caster.HasTag(UnitTags.Type.Inquisitor);
    public bool ResetsStack => Flag(Key.RemoveStackWithoutEffect);
    public bool IsPerCaster => Flag(Key.SupportMultiple);
    public bool EndsWithGiver => Flag(Key.RemoveConditionOnDeath);
    public bool BreaksOut => Flag(Key.KrisVirusUseOnDie);
    public float TitanCoeff => Number(Key.ScimitarBossCoeff) is not 0 and var coefficient ? coefficient : 1;
    public float IgniteDuration => Duration + (OfLivingCaster<IgniterBuff>(ConditionType.IgniteIncreaseDurationBuff)?.Value ?? 0);

    /// <summary>
    /// Null where the action adds nothing: a stun without a duration, or the fire of an inquisitor who may not cast it.
    /// Building can already act on both ships. Throws on values that the kind refuses.
    /// </summary>
    public static ConditionBase? Create(AbilityAction action, Unit caster, Unit target, AbilityBase ability)
    {
        var type = (ConditionType)action.GetConditionType();
        Func<ConditionFactory, ConditionBase?> build = ConditionKind.Find(type)?.Build
            ?? throw new NotImplementedException($"Case for {type} not implemented, Unit Name: {caster.Name}");
        return build(new ConditionFactory(action, caster, target, ability));
    }

    public bool MayBlockPassives() => Caster.Instance.PassiveModule?.Level >= INQUISITOR_MODULE_LEVEL && Caster.CanUsePassiveAbility;

    /// <summary>The debuff of the caster's ignite buff reaches the target at once, ahead of the ignite.</summary>
    public IgniteBase Kindle(IgniteBase ignite)
    {
        OfLivingCaster<IgniteBuff>(ConditionType.IgniteBuff)?.Accompany(Caster, Target, ignite.Duration);
        return ignite;
    }

    public int Boosted(float modifier) => Round(Value * (1 + modifier));

    public float Number(Key key) => m_action.TryGetFloat(key, Caster, Target, Ability);

    public int Count(Key key) => m_action.TryGetInt(key, Caster, Target, Ability);

    /// <summary>The effect that a parameter names; null without one.</summary>
    public SceneObject? Effect(Key key) => m_action.TryGetString(key, out string? name) ? DataLoader.LoadAbilityEffect(name) : null;

    private static int Round(float value) => (int)(value + 0.5f);

    private bool Flag(Key key) => m_action.TryGetBool(key, Caster, Target, Ability);

    private T? OfLivingCaster<T>(ConditionType type) where T : class => Caster.IsDead ? null : Caster.Conditions.Get<T>(type);
}
