namespace Game.Data;

/// <summary>A condition that the server sends as text, such as <c>level >= 10 &amp;&amp; isEvent(7) = 0</c>.</summary>
public sealed class Expression(string text)
{
    private static readonly MathParser s_tokeniser = new();

    private List<RpnElement>? m_parsedValue;

    public Expression() : this("0")
    {
    }

    [Member(1), Key("v")] public string Value { get; set; } = text;

    /// <summary>Set once <see cref="Value"/> has turned out to be unreadable.</summary>
    public bool IsInvalid { get; private set; }

    /// <summary><see cref="Value"/>, parsed on first use; null if it is unreadable.</summary>
    public List<RpnElement>? ParsedValue
    {
        get
        {
            if (m_parsedValue == null && !IsInvalid)
            {
                try
                {
                    m_parsedValue = Parse(Value);
                }
                catch (Exception)
                {
                    IsInvalid = true;
                }
            }

            return m_parsedValue;
        }
    }

    /// <summary>
    /// Says what would keep a text from being evaluated: its form, or a name that conditions don't know. Null if nothing would.
    /// </summary>
    public static string? FindFault(string text)
    {
        try
        {
            return Parse(text).Select(ExpressionContextBase.FindFault).FirstOrDefault(fault => fault != null);
        }
        catch (RpnException error)
        {
            return error.Message;
        }
    }

    /// <summary>The value as a number; 0 for a text and for an unreadable expression.</summary>
    /// <exception cref="ArgumentException">It names something that the context doesn't know.</exception>
    public double Evaluate(IContext context)
    {
        if (ParsedValue is not { Count: > 0 } parsed)
            return 0;

        Evaluator.SetContext(context);
        RpnOperand result = Evaluator.RpnEval(parsed);
        return result.IsNumeric ? result.NumValue : 0;
    }

    public bool EvaluateToBool(IContext context) => Evaluate(context) > 0;

    // The parser accepts an operator without its operands, which only fails when it is evaluated.
    private static List<RpnElement> Parse(string text)
    {
        List<RpnElement> elements = Parser.ParseExpression(s_tokeniser, text);
        int operands = 0;
        foreach (RpnElement element in elements)
        {
            (int taken, int left) = element switch
            {
                RpnFunction function => (function.ArgCount, 1),
                RpnOperator { OpGroup: OperatorGroup.Conditional } => (1, 0),
                RpnOperator operation => (operation.IsMonadic ? 1 : 2, 1),
                _ => (0, 1),
            };
            if (operands < taken)
                throw new RpnException($"\"{element.StrValue}\" lacks an operand");
            operands += left - taken;
        }

        return operands <= 1 ? elements : throw new RpnException("Two values stand without an operator between them");
    }
}
