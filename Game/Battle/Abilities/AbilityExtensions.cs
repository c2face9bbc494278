using SequenceParam = Game.Data.AbilityActionSequence.Param.Type;

namespace Game.Battle;

/// <summary>What the rules ask of ability records in more than one place.</summary>
public static class AbilityExtensions
{
    public static bool HasTag(this AbilityBase ability, AbilityTags.Type tag) => ability.IData is AbilityData data && data.Tags.Has(tag);

    public static UnitActionCause GetCause(this AbilityBase ability) =>
        ability.Type <= AbilityType.Passive ? (UnitActionCause)ability.Type : throw BattleErrors.UnknownCase(ability.Type);

    public static bool Adds(this AbilityAction action, ConditionType type) =>
        action.Type == ActionType.ConditionAdd && (ConditionType)action.GetConditionType() == type;

    /// <summary>The shots of a sequence's effect, with the ability's modifiers; null when the sequence names no count.</summary>
    public static float? GetShotCount(this AbilityActionSequence sequence, AbilityBase ability) =>
        sequence.TryGetParam(SequenceParam.Count, out float count)
            ? count + sequence.GetModifier(SequenceParam.CountModifier, ability, AbilityModifierType.Count)
            : null;

    /// <summary>The sum of the ability's modifiers of a kind, if the sequence has the switch that lets them in.</summary>
    public static float GetModifier(this AbilityActionSequence sequence, SequenceParam gate, AbilityBase ability,
        AbilityModifierType type) =>
        ability.Modifiers != null && sequence.HasParam(gate) ? ability.Modifiers.GetValue(type) : 0;
}
