namespace Game.Battle;

/// <summary>The ship neither fires, casts nor dodges, and its auto attack does not charge.</summary>
public sealed class Stun(float duration, AbilityType abilityType, int abilityIndex) : SlotStun(duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.Stun)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => from.Duration <= 0 ? null : new Stun(from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 3),
        Sign = "sign_stunned",
    };

    public override ConditionType Type => ConditionType.Stun;

    protected override ConditionBase Recreate() => new Stun(Duration, AbilityType, AbilityIndex);
}
