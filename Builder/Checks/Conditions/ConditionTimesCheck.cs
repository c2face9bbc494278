using Key = Game.Data.AbilityAction.Params.Type;

namespace Builder;

/// <summary>Durations and tick times are such that a condition can be built and does what its numbers say.</summary>
public sealed class ConditionTimesCheck : IContentCheck
{
    /// <summary>With shorter periods the number of ticks, and so the damage, depends on the frame rate.</summary>
    private const float BURN_TICK_TIME = 0.5f;

    /// <summary>The plague drain multiplies its damage with every tick.</summary>
    private const float PLAGUE_DRAIN_TICK_TIME = 1;

    public void Run(ContentBuild build)
    {
        foreach ((object owner, AbilityAction action) in Checked.Actions)
        {
            if (action.AddedKind() is not { } kind)
                continue;

            float? duration = Constant(action, Key.ConditionDuration);
            if (duration is { } seconds && FindDurationFault(kind, seconds) is { } durationFault)
                build.Error(owner, $"{kind}: ConditionDuration {seconds} {durationFault}");
            if (Constant(action, Key.ConditionFixedTickTime) is { } tick && FindTickFault(kind, tick, duration) is { } tickFault)
                build.Error(owner, $"{kind}: ConditionFixedTickTime {tick} {tickFault}");
        }
    }

    private static string? FindDurationFault(ConditionType kind, float duration) => kind switch
    {
        _ when duration < 0 => "is negative",
        ConditionType.PhoenixPerk when duration == 0 => "must be above 0: it is how long each phoenix lasts",
        ConditionType.TemplarPerk or ConditionType.EnergyRecharge when duration <= BattleRunner.ROUND_DURATION =>
            $"must outlast a round of {BattleRunner.ROUND_DURATION} s",
        ConditionType.Capture when duration is < 1 or > 100 => "must be 1 to 100: it is a percentage of the captor's health",
        _ => null,
    };

    private static string? FindTickFault(ConditionType kind, float tick, float? duration)
    {
        float least = kind switch
        {
            ConditionType.PlagueLifeDrain => PLAGUE_DRAIN_TICK_TIME,
            _ when IsBurn(kind) => BURN_TICK_TIME,
            _ => tick == 0 ? 0 : ConditionBase.MIN_FIXED_TICK_TIME,
        };
        return tick < least ? $"must be at least {least}" : tick > 0 && tick > duration ? $"is longer than the duration, {duration}" : null;
    }

    private static bool IsBurn(ConditionType kind) => VirusCondition.Strains.Contains(kind) || kind is ConditionType.PlagueVirus
        or ConditionType.Ignite or ConditionType.IgniteSupportMultiple or ConditionType.IgniteAndBlockPassive
        or ConditionType.TitanIgnite or ConditionType.GraniteIgnite;

    /// <summary>Null for a formula that depends on the ship, which only a battle can work out.</summary>
    private static float? Constant(AbilityAction action, Key key) =>
        !action.TryGetString(key, out string? formula) ? 0 : formula.Contains('[') ? null : (float)StringCalculator.Evaluate(formula);
}
