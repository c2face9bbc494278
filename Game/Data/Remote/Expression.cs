// Shell: variables and functions; a condition that names one is false so far.
namespace Game.Data;

/// <summary>A condition that the server sends as text.</summary>
public sealed class Expression(string text)
{
    public bool EvaluateToBool(ClientExpressionContext context) => StringCalculator.IsValid(text) && StringCalculator.Evaluate(text) > 0;
}
