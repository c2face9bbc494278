namespace Game.Data;

/// <summary>How an ability is set off. <see cref="Additional"/> ones are granted in battle and have no record class of their own.</summary>
public enum AbilityType { Auto = 0, Active = 1, Passive = 2, Additional = 3 }

/// <summary>What the records of auto, active and passive abilities share.</summary>
public interface IAbilityData
{
    int Id { get; }
    IReadOnlyList<AbilityActionSequence> ActionSequences { get; }

    /// <summary>The formulas whose values fill {0}, {1} … of the description.</summary>
    List<AbilityExpression> Expressions { get; }

    float FirstChargeTime { get; }
    float ChargeTime { get; }

    /// <summary>Factor on the charge that a target gains from being hit.</summary>
    float TargetChargeModifier { get; }

    string Icon { get; }
    string Name { get; }
    string Desc { get; }

    /// <summary>The description outside battle; empty where <see cref="Desc"/> serves there too.</summary>
    string HangarDesc { get; }
}
