namespace Game.Battle;

/// <summary>Who gets the condition of a sample.</summary>
public enum SampleAim { Self, Enemy, AllEnemies, OtherAllies }

/// <summary>The ships of a trial that cast samples: the one under test, its ally, and the enemy in front.</summary>
public enum TrialRole { Caster, Ally, Foe }

/// <summary>A working use of one kind: a plain hit on the default enemy that also adds the condition.</summary>
public sealed record ConditionSample(SampleAim Aim, float Duration, string Formula = "0", float FixedTickTime = 0)
{
    public ConditionType Kind { get; init; }
    public int AbilityId => ConditionSamples.PLAIN_HIT_ID + (int)Kind;

    /// <summary>What the action adds, for a kind that only another kind can bring.</summary>
    public ConditionType Given { get => field == ConditionType.None ? Kind : field; init; }

    /// <summary>The kind's own parameters.</summary>
    public IReadOnlyList<(AbilityAction.Params.Type Key, string Formula)> Parameters { get; init; } = [];

    /// <summary>Samples that a trial casts first, so that there is something to act on.</summary>
    public IReadOnlyList<(TrialRole By, ConditionType Kind)> Before { get; init; } = [];

    /// <summary>Samples that a trial casts afterwards.</summary>
    public IReadOnlyList<(TrialRole By, ConditionType Kind)> After { get; init; } = [];

    public bool NeedsDeadlyHit { get; init; }

    /// <summary>What it does with projectiles, for a kind that may change nothing in a battle without a scene.</summary>
    public string? InScene { get; init; }
}
