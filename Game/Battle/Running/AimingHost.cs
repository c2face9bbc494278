namespace Game.Battle;

/// <summary>
/// Lets the attacker aim his active abilities, as an attentive player does: whatever strikes one enemy strikes the one who is nearest to
/// his end. The switch <c>--aimed</c> measures with it what a hand is worth.
/// </summary>
public sealed class AimingHost : BattleHost
{
    /// <summary>From now on, if the command line asks for it.</summary>
    public static void StartIfWanted()
    {
        if (Switches.Has("aimed"))
            Current = new AimingHost();
    }

    public override IUseActionSequenceView CreateView(UseActionSequence sequence) =>
        sequence is { Caster.Side: BattleSide.Agressor, Ability.Type: AbilityType.Active }
            ? new AssumedHitsView(sequence, Aim) : base.CreateView(sequence);

    private static Cell Aim(Unit target)
    {
        if (target.Side == BattleSide.Agressor)
            return target.Cell!;

        IEnumerable<Unit> visible =
            target.Player!.Units.Where(unit => unit.Cell is { IsLiving: true } && !unit.Conditions.Has(ConditionType.Invisibility));
        return (visible.MinBy(unit => unit.Health + unit.Shield) ?? target).Cell!;
    }
}
