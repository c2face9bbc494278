namespace Game.Scene;

/// <summary>Makes a ship use an ability now, whatever its charge says.</summary>
public static class TrialCast
{
    /// <summary>Enough for the cursor's trigger to have had a fixed step, even in slow motion.</summary>
    private const float AIM_TIME = 0.05f;

    public static void Fire(Unit caster, AbilityBase ability)
    {
        Player player = caster.Player!;
        AbilityCharge? charge = caster.GetCharge(ability);
        if (ability is ActiveAbility)
        {
            player.UseAbility(caster.Cell!.Position, withPrepare: true, ability.Index);
            return;
        }

        // A passive that answers an event is told that the first enemy caused it.
        BattleInstance battle = player.BattleInstance!;
        List<Cell> cause = [.. battle.Battlefield.GetAliveUnits(caster.Side.Opposite()).Take(1).Select(unit => unit.Cell!)];
        charge?.State = AbilityChargeState.Activated;

        // Asked only now, since a charge whose first time alone is immediate has its long one from here on.
        if (charge is { Immediate: true })
            charge.State = AbilityChargeState.Available;

        battle.PushAction(new UseAbility(battle.Round, caster, ability, ability.Index, cause));
    }

    /// <summary>As a player does it: drags the cursor onto a ship, and lets go.</summary>
    public static IEnumerator FireByHand(Unit caster, ActiveAbility ability, Unit target)
    {
        var cursor = (CursorManager)caster.Player!.Cursor!;
        cursor.ScriptedPointer = target.GetWorldPosition();
        cursor.Show(caster.Body, ability);
        for (double end = Time.now + AIM_TIME; Time.now < end;)
            yield return null;

        Fire(caster, ability);
        cursor.Hide();
    }
}

/// <summary>An ability that is made on the spot and does nothing but fire one sequence.</summary>
public sealed class TrialAbility(AbilityActionSequence sequence) : AbilityBase(-1, null, 0, null)
{
    public override AbilityType Type => AbilityType.Auto;
    public override IAbilityData? IData { get; } =
        With(new AbilityData(), "m_actionSequences", new List<AbilityActionSequence> { sequence });

    /// <summary>A sequence without actions.</summary>
    public static AbilityActionSequence Sequence(
        string effect, SequenceHitType hitType = SequenceHitType.HitFirst, ActionSide side = ActionSide.Enemy,
        ActionTarget target = ActionTarget.Default, AbilityEffectPos start = AbilityEffectPos.Charge)
    {
        var sequence = new AbilityActionSequence();
        foreach ((string field, object value) in (ReadOnlySpan<(string, object)>)
            [("m_effect", effect), ("m_hitType", hitType), ("m_autoSide", side), ("m_autoTarget", target), ("m_effectPosition", start)])
            With(sequence, field, value);
        return sequence;
    }

    private static T With<T>(T record, string field, object value) where T : class
    {
        Fields.Find(typeof(T), field)!.Set(record, value);
        return record;
    }
}
