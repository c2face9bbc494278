// Shell: the placeholders of formulas.
namespace Game.Battle;

/// <summary>Turns the formula of an ability into a number.</summary>
public static class AbilityProcessor
{
    public static float GetResult(string expression, Unit caster, Unit? target, AbilityBase ability, bool useBaseParameters) =>
        GetResult(expression, caster, ability, useBaseParameters);

    public static float GetResult(string expression, Unit unit, AbilityBase ability, bool useBaseParameters) =>
        StringCalculator.IsValid(expression) ? (float)StringCalculator.Evaluate(expression) : 0;
}
