namespace Game.Battle;

/// <summary>What calculator and targeting remember about one unit from cast to cast.</summary>
internal sealed class UnitMemory
{
    /// <summary>Passive hits that have raised the crit chance of all ships of this design.</summary>
    public int CritStacks { get; set; }

    /// <summary>Whom the first active ability struck; a follow-up ability strikes there too.</summary>
    public Cell? FirstActiveTarget { get; set; }

    /// <summary>Where each clockwise sequence last landed.</summary>
    public Dictionary<AbilityActionSequence, Cell> ClockWiseTargets { get; } = [];

    /// <summary>By ability index, the auto attack from which charge is gained. Working it out is slow and it never changes.</summary>
    public Dictionary<int, float> ChargingAttacks { get; } = [];
}
