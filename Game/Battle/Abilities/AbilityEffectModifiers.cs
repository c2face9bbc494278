namespace Game.Battle;

/// <summary>A share of damage that a shot has lost on its way.</summary>
/// <param name="SourceObject">What took it; each source counts once.</param>
/// <param name="Value01">The share removed.</param>
/// <param name="OnReduce">Told the amount removed, and whether the attacker is a titan.</param>
public sealed record DamageReduction(object SourceObject, float Value01, Action<double, bool>? OnReduce);

/// <summary>The damage reductions that one run of a sequence has collected.</summary>
public sealed class AbilityEffectModifiers
{
    private readonly List<DamageReduction> m_reductions = [];

    public IReadOnlyList<DamageReduction> DamageReductions => m_reductions;

    /// <summary>False when the source already reduces this run.</summary>
    public bool TryAdd(DamageReduction reduction)
    {
        if (m_reductions.Exists(known => known.SourceObject == reduction.SourceObject))
            return false;

        m_reductions.Add(reduction);
        return true;
    }
}
