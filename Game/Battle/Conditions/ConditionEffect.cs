namespace Game.Battle;

/// <summary>What a condition is to the ship that has it.</summary>
public enum ConditionEffect
{
    Neutral,
    Buff,
    Debuff,
}
