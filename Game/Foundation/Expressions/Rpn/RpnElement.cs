/*
 * Defines the base that tokens, operators and calls share, so that one list can hold them in
 * order.
 */
namespace Game.Foundation;

public enum ElementType
{
    Null = 0,
    Literal = 1,
    HexLiteral = 2,
    UCLiteral = 3,
    Identifier = 4,
    Constant = 5,
    Function = 6,
    Argument = 7,
    GroupStart = 8,
    GroupEnd = 9,
    /// <summary>
    /// RpnToken.IsOperator tests for this value or higher, so operand and bracket types must stay
    /// below it.
    /// </summary>
    Operator = 10,
    CondTrue = 11,
    CondFalse = 12,
    Assignment = 13,
}

/// <summary>One step of a parsed expression.</summary>
public abstract class RpnElement(ElementType type, string text)
{
    public ElementType ElementType { get; internal set; } = type;

    public string StrValue { get; } = text;

    public bool IsNull => ElementType == ElementType.Null;

    public override string ToString() => $"{ElementType} {StrValue}";
}
