namespace Game.Battle;

/// <summary>Turns three deadly hits into a <see cref="Phoenix"/> each. Its duration is theirs; it does not run out itself.</summary>
public sealed class PhoenixPerk(Unit caster, float absorbValue, float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.PhoenixPerk)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new PhoenixPerk(from.Caster, from.Value, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 3, "[maxhp]")
        {
            NeedsDeadlyHit = true,
        },
        Sign = "sign_smouldering",
    };

    public const int MaxTick = 3;

    /// <summary>What each rebirth heals, as a fraction of the maximum.</summary>
    public static readonly IReadOnlyList<float> HpRegenInPercent = [1, 0.5f, 0.25f];

    private int m_tick;

    public override ConditionType Type => ConditionType.PhoenixPerk;
    public override ConditionTickType TickType => ConditionTickType.None;
    public float AbsorbValue => absorbValue;

    /// <summary>Call while the ship still has its health from before the hit: a dead ship takes no condition.</summary>
    public void Use(Unit unit)
    {
        float heal = HpRegenInPercent[m_tick] * unit.MaxHealth;

        // A cocoon that refused its capacity would abort every deadly hit, and the ship could never die.
        var phoenix = new Phoenix(caster, Math.Max(0, absorbValue), heal, Duration, AbilityType, AbilityIndex);
        unit.Conditions.Add(phoenix, unit, UnitActionCause.Buff);

        // By instance, because a removal block must not grant a fourth life.
        if (++m_tick == MaxTick)
            unit.Conditions.Remove(this, UnitActionCause.Buff);

        View.OnUse(unit, unit);
    }

    protected override ConditionBase Recreate() => new PhoenixPerk(caster, absorbValue, Duration, AbilityType, AbilityIndex);

    protected override bool IsCurrentBetter(ConditionBase other) => false;
}
