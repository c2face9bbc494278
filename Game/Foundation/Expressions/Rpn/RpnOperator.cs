/*
 * Describes an operator in the parsed list by group and type, with a jump target for the
 * conditional operator. Parser obtains it from the tokeniser and, for "?" and ":", sets CondGoto
 * only when the end of the branch is known.
 */
namespace Game.Foundation;

public enum OperatorGroup
{
    Unknown = 0, Arithmetic = 1, Comparison = 2, Logical = 3, Bitwise = 4, Conditional = 5, Assignment = 6, StructField = 7,
}

/// <summary>Unique only within an <see cref="OperatorGroup"/>.</summary>
public enum OperatorType
{
    Unknown = 0,
    BitwiseAnd = 38, BitwiseOr = 124, BitwiseXor = 94,
    LogicalAnd = 166, LogicalOr = 252, LogicalNot = 222, Negation = 161,
    /// <summary>
    /// CompLessThanEqual and LogicalOr are both 252, so look at OpGroup before telling operators
    /// apart by type. Negate does not check the group and would turn a LogicalOr into CompGreater;
    /// call it on comparisons only.
    /// </summary>
    CompEqual = 61, CompNotEqual = 33, CompGreater = 62, CompGreaterEqual = 190, CompLessThan = 60, CompLessThanEqual = 252,
    Plus = 43, Minus = 45, Multiply = 42, Divide = 47, Remainder = 92, IntegerDivide = 37, Exponent = 255,
    CondTrue = 63, CondFalse = 58,
    AssignEqual = 186, AssignPlus = 171, AssignMinus = 173, AssignMultiply = 170, AssignDivide = 175,
    AssignIntegerDivide = 165, AssignRemainder = 220,
}

/// <summary>An operation on the operands before it, or a jump of the conditional operator.</summary>
public sealed class RpnOperator(RpnToken token, string text, OperatorGroup group, OperatorType type) : RpnElement(token.ElementType, text)
{
    public const int MONADIC_PRECEDENCE = 16;

    public OperatorGroup OpGroup { get; } = group;

    public OperatorType OpType { get; private set; } = type;

    /// <summary>
    /// Precedence alone decides this, so an operator that takes two operands must not be given 16.
    /// </summary>
    public bool IsMonadic { get; } = token.Precedence == MONADIC_PRECEDENCE;

    /// <summary>For "?" where the false branch begins, for ":" where it ends.</summary>
    public int CondGoto { get; internal set; }

    /// <summary>Turns a comparison into its opposite.</summary>
    public void Negate() => OpType = OpType switch
    {
        OperatorType.CompLessThan => OperatorType.CompGreaterEqual,
        OperatorType.CompEqual => OperatorType.CompNotEqual,
        OperatorType.CompGreater => OperatorType.CompLessThanEqual,
        OperatorType.CompGreaterEqual => OperatorType.CompLessThan,
        OperatorType.CompLessThanEqual => OperatorType.CompGreater,
        _ => OpType,
    };

    public override string ToString() => OpGroup == OperatorGroup.Conditional ? $"{base.ToString()} {CondGoto}" : base.ToString();
}
