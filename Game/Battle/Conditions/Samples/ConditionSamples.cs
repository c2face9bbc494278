namespace Game.Battle;

/// <summary>One working example of every kind, of which the builder makes abilities.</summary>
public static class ConditionSamples
{
    /// <summary>The mob that fires all samples.</summary>
    public const int MOB_ID = 5999;

    /// <summary>The mob on which trials are fought.</summary>
    public const int SPARRING_MOB_ID = 5998;

    /// <summary>The sparring ship's auto attack. A sample's ability has this id plus the number of its kind.</summary>
    public const int PLAIN_HIT_ID = 5500;

    /// <summary>Seconds between two casts, so a shorter sample is seen to end and a longer one to be refreshed.</summary>
    public const float CHARGE_TIME = 6;

    public static IReadOnlyList<ConditionSample> All { get; } = [.. ConditionKind.All.Select(kind => kind.Sample)];

    public static ConditionSample Get(ConditionType kind) => All.First(sample => sample.Kind == kind);

    /// <summary>The type under which a manager holds a kind.</summary>
    public static ConditionType ReportedType(ConditionType kind) => kind == ConditionType.AxePassiveRay ? ConditionType.LifeDrain : kind;
}
