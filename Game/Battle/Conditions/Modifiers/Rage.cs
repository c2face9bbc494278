namespace Game.Battle;

/// <summary>Flat damage added to every hit, once more for each 15 % of health and shield that the ship has lost.</summary>
public sealed class Rage(Unit target, int value, float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.Rage)
    {
        Effect = ConditionEffect.Buff,
        Build = from => new Rage(from.Target, from.Whole, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 8, "[atk]*0.2"),
    };

    private const float STEP = 0.15f;

    public override ConditionType Type => ConditionType.Rage;
    public int Value => target.IsDead ? 0 : CountSteps() * value;

    protected override ConditionBase Recreate() => new Rage(target, value, Duration, AbilityType, AbilityIndex);

    /// <summary>Summed step by step in single precision: a division would put the borders elsewhere.</summary>
    private int CountSteps()
    {
        int steps = 1;
        for (float level = target.GetIntegrity() + STEP; level < 1; level += STEP)
            steps++;

        return steps;
    }
}
