namespace Game.Battle;

/// <summary>A condition that turns ability damage into healing.</summary>
public interface IHealCondition
{
    /// <summary>The health gained per point of damage.</summary>
    float Multiplier { get; }
}
