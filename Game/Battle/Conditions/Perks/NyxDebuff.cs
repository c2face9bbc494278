/*
 * Watches the carrier's condition list for as long as it lasts and reacts when a DamageDebuff
 * arrives from a snow ship other than its own caster. OnBegin subscribes the handler and OnEnd
 * takes it off again. The handler first lengthens the freeze now on the carrier, then makes one
 * roll for a stun. Whatever it adds goes through Offer under the cause NyxDebuff, which the
 * handler ignores, so a longer freeze cannot set off another round.
 */
using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>Each new freeze that another snow ship puts on the carrier lasts longer, and may stun it.</summary>
public sealed class NyxDebuff(
    Unit caster, Unit target, float duration, float stunDuration, float stunChance, float freezeDuration, AbilityType type, int index)
    : ConditionBase(duration, type, index)
{
    public static readonly ConditionKind Kind = new(ConditionType.NyxDebuff)
    {
        Effect = ConditionEffect.Debuff,
        Build = from =>
            new NyxDebuff(from.Caster, from.Target, from.Duration, from.Number(Key.NyxDebuffStunDuration),
                from.Number(Key.NyxDebuffStunChance), from.Number(Key.NyxDebuffFreezeDuration), from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 8)
        {
            Parameters = [(Key.NyxDebuffFreezeDuration, "3"), (Key.NyxDebuffStunChance, "0.5"), (Key.NyxDebuffStunDuration, "1")],
            After = [(TrialRole.Ally, ConditionType.DamageDebuff)],
        },
        Sign = "sign_slowed",
    };

    private static readonly SeededRandom s_random = new("NyxStun");

    public override ConditionType Type => ConditionType.NyxDebuff;
    public float StunDuration => stunDuration;
    public float StunChance => Math.Clamp(stunChance, 0, 1);

    /// <summary>The seconds added to a freeze.</summary>
    public float FreezeDuration => freezeDuration;

    public override void OnBegin()
    {
        base.OnBegin();
        target.Conditions.Added += OnTargetConditionAdded;
    }

    public override void OnEnd()
    {
        base.OnEnd();
        // Must mirror the subscription in OnBegin, or the ended condition would go on reacting to
        // freezes.
        target.Conditions.Added -= OnTargetConditionAdded;
    }

    protected override ConditionBase Recreate() =>
        new NyxDebuff(caster, target, Duration, stunDuration, stunChance, freezeDuration, AbilityType, AbilityIndex);

    /// <summary>
    /// The running one is kept only if it beats the offer in both durations; a tie or a mixed
    /// result, such as a longer stun with a shorter freeze, counts as not better.
    /// </summary>
    protected override bool IsCurrentBetter(ConditionBase other) =>
        other is NyxDebuff offered && stunDuration > offered.StunDuration && freezeDuration > offered.FreezeDuration;

    private void OnTargetConditionAdded(Unit carrier, Unit freezer, ConditionType added, UnitActionCause cause)
    {
        // The cause check stops recursion: Lengthen itself adds a DamageDebuff to the same
        // carrier.
        if (added != ConditionType.DamageDebuff || cause == UnitActionCause.NyxDebuff)
            return;

        if (freezer == caster || !freezer.HasTag(UnitTags.Type.Snow) || freezer.Conditions.IsBlockedByInquisitor())
            return;

        if (target.Conditions.Get<DamageDebuff>(ConditionType.DamageDebuff) is { } freeze)
            Lengthen(freeze);

        // Rolled once for each accepted freeze, even when no freeze was found to lengthen; both
        // stuns hang on the same roll.
        if (s_random.NextDouble() < stunChance)
        {
            Offer(new Stun(stunDuration, AbilityType.Passive, 0));
            Offer(new StunEnergy(stunDuration, AbilityType.Passive, 0));
        }
    }

    private void Lengthen(DamageDebuff freeze)
    {
        // Read before the offer, because the offer may change this very object. With 4 seconds and
        // 3 to add, the offer lasts 7; if the duration still reads 4 afterwards, the 3 seconds are
        // added by hand, so they are not counted twice.
        float before = freeze.Duration;
        Offer(new DamageDebuff(freeze.Percent, before + freezeDuration, freeze.AbilityType, freeze.AbilityIndex));

        // The same strength over a longer time is the lower rate, so the offer usually loses.
        if (freeze.Duration == before && freezeDuration > 0)
        {
            freeze.Duration += freezeDuration;
            freeze.IncrementCurrentDurationTime(freezeDuration);
        }
    }

    private void Offer(ConditionBase condition) => target.Conditions.Add(condition, caster, UnitActionCause.NyxDebuff);
}
