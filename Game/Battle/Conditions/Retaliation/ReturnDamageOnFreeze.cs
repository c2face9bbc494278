/*
 * Carries the damage to hand back and the unit that gave the condition, for other code to read
 * through OnFreezeDamage and Caster. It has no tick and changes nothing by itself.
 */
using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>A snow ship that freezes this ship takes a fixed damage back, as long as the giver lives. It never runs out.</summary>
public sealed class ReturnDamageOnFreeze(float damage, Unit caster, float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    /// <summary>
    /// The damage comes from the OnFreezeDamage parameter and not from the action's main value, so
    /// the sample leaves its formula at "0". The foe casts its DamageDebuff sample afterwards, to
    /// give the condition something to answer.
    /// </summary>
    public static readonly ConditionKind Kind = new(ConditionType.ReturnDamageOnFreeze)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new ReturnDamageOnFreeze(from.Number(Key.OnFreezeDamage), from.Caster, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 5)
        {
            Parameters = [(Key.OnFreezeDamage, "[atk]*2")],
            After = [(TrialRole.Foe, ConditionType.DamageDebuff)],
        },
        Sign = "sign_smouldering",
    };

    public override ConditionType Type => ConditionType.ReturnDamageOnFreeze;
    public override ConditionTickType TickType => ConditionTickType.None;
    public float OnFreezeDamage => damage;
    public Unit Caster => caster;

    protected override ConditionBase Recreate() => new ReturnDamageOnFreeze(damage, caster, Duration, AbilityType, AbilityIndex);

    /// <summary>
    /// The condition in place beats whatever is offered, even an offer with more damage.
    /// </summary>
    protected override bool IsCurrentBetter(ConditionBase other) => true;
}
