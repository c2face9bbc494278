/*
 * Pairs a marker condition with the list of types it refuses. Nothing here enforces the list; the
 * code that adds conditions has to consult it.
 */
namespace Game.Battle;

/// <summary>The ship refuses stuns and most debuffs.</summary>
public sealed class ObjectNY18NoDebuff(float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.ObjectNY18NoDebuff)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new ObjectNY18NoDebuff(from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 5)
        {
            After = [(TrialRole.Foe, ConditionType.Curse)],
        },
        Sign = "sign_guarded",
    };

    /// <summary>
    /// Holds all that ValentineShield.IgnoreList does, plus CritDebuff, CritDamageDebuff and
    /// DodgeDebuff. Damage over time such as Ignite or CutterVirus is not on it, so a new debuff
    /// type is refused only once it is entered here.
    /// </summary>
    public static readonly IReadOnlyList<ConditionType> Blocked =
    [
        ConditionType.Weakness, ConditionType.WeaknessActive, ConditionType.Stun, ConditionType.StunEnergy, ConditionType.Silence,
        ConditionType.Curse, ConditionType.ObjectNY18SlowCharge, ConditionType.HealDebuff, ConditionType.CritDebuff,
        ConditionType.CritDamageDebuff, ConditionType.DodgeDebuff, ConditionType.DamageResistDebuff, ConditionType.DamageDebuff,
        ConditionType.StunActiveAbility, ConditionType.ActiveSpeedDebuff, ConditionType.AutoSpeedDebuff,
        ConditionType.PassiveSpeedDebuff,
    ];

    public override ConditionType Type => ConditionType.ObjectNY18NoDebuff;

    protected override ConditionBase Recreate() => new ObjectNY18NoDebuff(Duration, AbilityType, AbilityIndex);
}
