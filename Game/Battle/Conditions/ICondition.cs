namespace Game.Battle;

/// <summary>Whether a condition counts down. With <see cref="None"/> it lasts until something removes it.</summary>
public enum ConditionTickType { None = 0, EveryFrame = 1 }

/// <summary>What the rest of the battle may know of a condition whose kind it does not care about.</summary>
public interface ICondition
{
    ConditionType Type { get; }
    ConditionTickType TickType { get; }

    /// <summary>A ship holds one per caster instead of one in all.</summary>
    bool SupportMultiple { get; }

    float Duration { get; }
    float TimeLeft { get; }
    bool NoVisualEffect { get; set; }
    bool NoCombatText { get; set; }
    bool UseCustomCombatText { get; set; }
    string? CustomCombatText { get; set; }

    void OnBegin();

    void OnEnd();

    ConditionBase Clone();
}
