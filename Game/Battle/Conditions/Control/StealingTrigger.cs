namespace Game.Battle;

/// <summary>
/// Tells the <see cref="Stealing"/> on an enemy that the loot has reached the thief. It lasts until that enemy has ticked.
/// </summary>
public sealed class StealingTrigger() : ConditionBase(0, DamageIn.NO_ABILITY, 0)
{
    public static readonly ConditionKind Kind = new(ConditionType.StealingTrigger)
    {
        Effect = ConditionEffect.Neutral,
        Build = _ => new StealingTrigger(),
        Sample = new(SampleAim.Self, 0)
        {
            Before = [(TrialRole.Foe, ConditionType.Might), (TrialRole.Caster, ConditionType.Stealing)],
        },
    };

    private bool m_hasWaited;

    public override ConditionType Type => ConditionType.StealingTrigger;

    public override bool Tick(Unit unit, float deltaTime)
    {
        // Defenders tick first, so theirs has to outlast one tick to be seen from the attacking side.
        if (m_hasWaited || unit.IsDead || unit.Side != BattleSide.Defender)
            return false;

        m_hasWaited = true;
        IncrementCurrentDurationTime(float.Epsilon);
        return true;
    }

    protected override ConditionBase Recreate() => throw new NotImplementedException("A stealing trigger cannot be copied");

    protected override bool IsCurrentBetter(ConditionBase other) => false;

    protected override void OnUpdate(ConditionBase other)
    {
        base.OnUpdate(other);
        m_hasWaited = false;
    }
}
