// Shell: variables and functions; a condition that names one is false so far.
namespace Game.Data;

/// <summary>A condition that the server sends as text.</summary>
public sealed class Expression(string text)
{
    public Expression() : this("0")
    {
    }

    [Member(1), Key("v")] public string Value { get; set; } = text;

    public bool EvaluateToBool(ClientExpressionContext context) => StringCalculator.IsValid(Value) && StringCalculator.Evaluate(Value) > 0;
}
