/*
 * Executes a list of elements in postfix order on a stack of operands. RpnEval pushes the values
 * of tokens, while functions and operators pop their arguments and push one result; conditional
 * operators move the position in the list instead. Names are resolved through the thread's
 * context, with single letters falling back on its slots. Assignments write to those slots, which
 * keep their values from one run to the next; ClearContext doesn't reset them.
 */
using System.Globalization;
using static Game.Foundation.OperatorType;

namespace Game.Foundation;

/// <summary>
/// Runs parsed expressions. The context and the slots a to z are global per thread: set the context before, clear it after.
/// </summary>
public static class Evaluator
{
    [ThreadStatic] private static double[]? s_slots;
    /// <summary>
    /// Per thread, so a context set on one thread is not seen by an evaluation on another.
    /// </summary>
    [ThreadStatic] private static IContext? s_currentContext;

    internal static IContext? CurrentContext => s_currentContext;

    public static void SetContext(IContext? context) => s_currentContext = context;

    public static void ClearContext() => s_currentContext = null;

    /// <exception cref="RpnException">Operands are missing, left over or of the wrong kind.</exception>
    public static RpnOperand RpnEval(IReadOnlyList<RpnElement> tokens)
    {
        var stack = new Stack<RpnOperand>();
        for (int index = 0; index < tokens.Count;)
        {
            switch (tokens[index++])
            {
                case RpnToken token:
                    stack.Push(token.ElementType == ElementType.Identifier ? EvalIdentifier(token.FullName) : RpnOperand.From(token));
                    break;
                case RpnFunction function:
                    stack.Push(EvalFunction(function, stack));
                    break;
                case RpnOperator { OpGroup: OperatorGroup.Conditional } jump:
                    Require(stack, 1, "operator", jump);
                    // CondFalse jumps unconditionally and leaves the finished branch's value on
                    // the stack; the other conditional pops its condition and jumps on 0. CondGoto
                    // is an absolute index into tokens: for c, ?, 5, :, 7 the targets 4 and 5
                    // leave either 5 or 7.
                    if (jump.OpType == CondFalse || stack.Pop().NumValue == 0)
                        index = jump.CondGoto;
                    break;
                case RpnOperator operation:
                    stack.Push(EvalOperator(operation, stack));
                    break;
            }
        }

        // Exactly one operand has to remain, so an empty list fails here just like surplus
        // operands.
        return stack.Count == 1 ? stack.Pop() : throw StackError("result", "");
    }

    private static RpnOperand EvalIdentifier(string name)
    {
        // The order decides: pi can't be redefined by a context, and without a context other names
        // read 0. A slot is read when the context answers null for a single letter.
        RpnOperand value = name.Equals("pi", StringComparison.OrdinalIgnoreCase) ? new RpnOperand(Math.PI)
            : s_currentContext == null ? new RpnOperand(0)
            : s_currentContext.GetVar(name) ?? new RpnOperand(name is [char letter] && char.IsAsciiLetter(letter) ? Slot(letter) : 0);
        // An assignment finds its target by this name, not by the value.
        value.FieldName = name;
        return value;
    }

    private static RpnOperand EvalFunction(RpnFunction function, Stack<RpnOperand> stack)
    {
        Require(stack, function.ArgCount, "function", function);
        var args = new RpnOperand[function.ArgCount];
        // The last argument lies on top, so filling from the end restores the written order.
        for (int i = args.Length - 1; i >= 0; i--)
            args[i] = stack.Pop();

        // Round and Floor come before the context, which can't replace them, and match by exact
        // case. Math.Round takes a half to the even neighbour, so 2.5 gives 2. Without a context
        // any other function yields 0.
        return function.Name switch
        {
            "Round" or "Floor" when args.Length == 0 => throw StackError("function", function.Name),
            "Round" => new RpnOperand(Math.Round(args[0].NumValue)),
            "Floor" => new RpnOperand(Math.Floor(args[0].NumValue)),
            _ => s_currentContext?.CallFunc(function.Name, args) ?? new RpnOperand(0),
        };
    }

    private static RpnOperand EvalOperator(RpnOperator operation, Stack<RpnOperand> stack)
    {
        Require(stack, operation.IsMonadic ? 1 : 2, operation.OpGroup == OperatorGroup.Assignment ? "assignment" : "operator", operation);
        RpnOperand right = stack.Pop();
        // The right operand lies on top. An operator with one operand gets 0 on its left, so -5 is
        // computed as 0 - 5.
        RpnOperand left = operation.IsMonadic ? new RpnOperand(0) : stack.Pop();
        // NaN serves as the mark of a text, so an operand whose number is NaN is handled as one.
        bool hasText = double.IsNaN(left.NumValue) || double.IsNaN(right.NumValue);
        // The arms for text stand before the general arm of their group. Bitwise operands are
        // floored first: 5.7 & 3 becomes 5 & 3, which is 1.
        return operation.OpGroup switch
        {
            OperatorGroup.Arithmetic when hasText && operation.OpType == Plus => new RpnOperand(left.StrValue + right.StrValue),
            OperatorGroup.Arithmetic when hasText => throw new RpnException("Invalid string operation: " + operation.StrValue),
            OperatorGroup.Arithmetic => new RpnOperand(Arithmetic(operation.OpType, left.NumValue, right.NumValue)),
            OperatorGroup.Comparison => new RpnOperand(Holds(operation.OpType, Compare(left, right)) ? 1 : 0),
            OperatorGroup.Logical => new RpnOperand(Logical(operation.OpType, left.NumValue, right.NumValue) ? 1 : 0),
            OperatorGroup.Bitwise when hasText => throw new RpnException("Bitwise operation not defined for strings"),
            OperatorGroup.Bitwise =>
                new RpnOperand(Bitwise(operation.OpType, (long)Math.Floor(left.NumValue), (long)Math.Floor(right.NumValue))),
            OperatorGroup.Assignment => new RpnOperand(Assign(operation.OpType, left.FieldName, right.NumValue)),
            _ => throw new RpnException("Invalid operator: " + operation),
        };
    }

    /// <summary>
    /// Also serves the assignments, with the slot's old value on the left; plain AssignEqual falls
    /// to the last arm and takes the right side. Division by zero follows double arithmetic and
    /// doesn't throw.
    /// </summary>
    private static double Arithmetic(OperatorType type, double left, double right) => type switch
    {
        Plus or AssignPlus => left + right,
        Minus or AssignMinus => left - right,
        Multiply or AssignMultiply => left * right,
        Divide or AssignDivide => left / right,
        Remainder or AssignRemainder => left % right,
        IntegerDivide => Math.Truncate(left / right),
        AssignIntegerDivide => left / (int)right,
        Exponent => Math.Pow(left, right),
        _ => right,
    };

    /// <summary>
    /// Two texts are compared by fixed en-US rules, so the order doesn't depend on the machine's
    /// culture. Otherwise the numbers decide, and CompareTo places NaN below other numbers and
    /// equal to itself.
    /// </summary>
    private static int Compare(RpnOperand left, RpnOperand right) => left.IsString && right.IsString
        ? CultureInfo.GetCultureInfo("en-US").CompareInfo.Compare(left.StrValue, right.StrValue)
        : left.NumValue.CompareTo(right.NumValue);

    private static bool Holds(OperatorType comparison, int order) => comparison switch
    {
        CompEqual => order == 0,
        CompNotEqual => order != 0,
        CompLessThan => order < 0,
        CompLessThanEqual => order <= 0,
        CompGreater => order > 0,
        _ => order >= 0,
    };

    /// <summary>
    /// True means exactly 1 for "and" and "or", so 2 &amp;&amp; 1 gives 0. Both sides have been
    /// computed before, so nothing is short-circuited.
    /// </summary>
    private static bool Logical(OperatorType type, double left, double right) => type switch
    {
        LogicalAnd => left == 1 && right == 1,
        LogicalOr => left == 1 || right == 1,
        _ => right == 0,
    };

    private static long Bitwise(OperatorType type, long left, long right) => type switch
    {
        BitwiseAnd => left & right,
        BitwiseOr => left | right,
        _ => left ^ right,
    };

    private static double Assign(OperatorType type, string name, double value)
    {
        // The pattern also refuses a null or empty name. The first letter picks the slot, so cost
        // := 5 writes to slot c.
        if (name is not [char letter, ..] || !char.IsAsciiLetter(letter))
            throw new RpnException($"Only a name that begins with a letter from a to z can be assigned to, not \"{name}\"");

        // Returns the stored value, so an assignment can itself be an operand.
        return Slot(letter) = Arithmetic(type, Slot(letter), value);
    }

    /// <summary>
    /// Returns a reference so that Assign can write through it. The letter has to be from A to Z in
    /// either case, which callers ensure; c and C share a slot. The array is created on a thread's
    /// first use and starts with zeros.
    /// </summary>
    private static ref double Slot(char letter) => ref (s_slots ??= new double[26])[char.ToLowerInvariant(letter) - 'a'];

    private static void Require(Stack<RpnOperand> stack, int count, string purpose, RpnElement element)
    {
        // Tested before anything is popped, so a shortage surfaces as an RpnException and not as
        // the stack's own exception.
        if (stack.Count < count)
            throw StackError(purpose, element.StrValue);
    }

    private static RpnException StackError(string purpose, string text) => new($"Insufficiant operands on stack for {purpose}: {text}");
}
