/*
 * Converts infix tokens to postfix order with a stack of operators still waiting for their right
 * side. ParseExpression makes one parser per text, passes each token to Take and lets Finish empty
 * the stack. Operands go straight to the output and operators follow once their right side is
 * complete, while "?" and ":" enter it at once as jumps whose targets are filled in later. Those
 * targets are indexes into the returned list, so inserting or removing elements afterwards would
 * misdirect them.
 */
namespace Game.Foundation;

/// <summary>
/// Turns infix text into a list in reverse Polish order, to be kept and handed to <see cref="Evaluator"/> again and again.
/// </summary>
public sealed class Parser
{
    private readonly ITokeniser m_tokeniser;
    private readonly string m_expression;
    private readonly List<RpnElement> m_output = [];
    private readonly Stack<Pending> m_pending = new();

    private Parser(ITokeniser tokeniser, string expression)
    {
        m_tokeniser = tokeniser;
        m_expression = expression;
    }

    /// <exception cref="RpnException">The text is malformed.</exception>
    public static List<RpnElement> ParseExpression(ITokeniser tokeniser, string expression)
    {
        var parser = new Parser(tokeniser, expression);
        foreach (RpnToken token in tokeniser.Tokenise(expression))
            parser.Take(token);
        return parser.Finish();
    }

    private void Take(RpnToken token)
    {
        switch (token.ElementType)
        {
            case ElementType.Literal or ElementType.HexLiteral or ElementType.UCLiteral or ElementType.Identifier or ElementType.Constant:
                m_output.Add(token);
                break;
            // Pushed without comparing precedence. A function token is its own opening bracket, as
            // a single GroupEnd closes it. An assignment waits for Unwind, so with "=" as
            // assignment a = b = c becomes a b c = =.
            case ElementType.Function or ElementType.GroupStart or ElementType.Assignment:
                m_pending.Push(new Pending(token, ArgumentStart: m_output.Count));
                break;
            case ElementType.Argument:
                NextArgument();
                break;
            case ElementType.GroupEnd:
                EndGroup();
                break;
            case ElementType.Operator or ElementType.CondTrue:
                AddOperator(token);
                break;
            case ElementType.CondFalse:
                BeginFalseBranch(token);
                break;
            default:
                throw new RpnException("Unknown Token type: " + token);
        }
    }

    private void AddOperator(RpnToken token)
    {
        while (m_pending.TryPeek(out Pending top) && GoesFirst(top.Token, token))
            Emit(m_pending.Pop());
        // The loop has just completed the condition, so the "?" jump lands right behind it.
        m_pending.Push(new Pending(token, token.ElementType == ElementType.CondTrue ? EmitOperator(token) : null));
    }

    /// <summary>
    /// On equal precedence the earlier operator goes first unless the later one is
    /// right-associative: with a left-associative minus, a - b - c gives a b - c -. Openers,
    /// assignments and jumps are not of type Operator and so stop the loop in AddOperator.
    /// </summary>
    private static bool GoesFirst(RpnToken earlier, RpnToken later) =>
        earlier.ElementType == ElementType.Operator &&
        (earlier.Precedence > later.Precedence || (earlier.Precedence == later.Precedence && later.Association != Association.Right));

    private void BeginFalseBranch(RpnToken token)
    {
        if (Unwind() != ElementType.CondTrue)
            throw new RpnException("True condition missing from conditional expression");

        // The ":" jump must be in the list before "?" gets its target, so that a false condition
        // lands behind it. For a ? b : c, "?" at index 1 goes to 4, where c is, and ":" at 3 goes
        // to 5, the end.
        RpnOperator skipFalseBranch = EmitOperator(token);
        Emit(m_pending.Pop());
        m_pending.Push(new Pending(token, skipFalseBranch));
    }

    private void NextArgument()
    {
        if (!m_pending.Any(pending => pending.Token.ElementType == ElementType.Function))
            throw new RpnException("No matching Function token for Argument token");
        if (Unwind() != ElementType.Function)
            throw new RpnException("No matching function for argument");

        Pending call = m_pending.Pop();
        // An omitted argument gets a Null token, so f(, b) still puts two operands before the
        // call.
        if (m_output.Count == call.ArgumentStart)
            m_output.Add(new RpnToken());
        m_pending.Push(call with { ArgumentStart = m_output.Count, ArgCount = call.ArgCount + 1 });
    }

    private void EndGroup()
    {
        ElementType opener = Unwind() ?? throw Unmatched();
        if (opener == ElementType.CondTrue)
            throw new RpnException("False condition missing from conditional expression");

        Pending group = m_pending.Pop();
        // NextArgument has counted the arguments before each comma; the last counts only if it
        // added output, so f() gives 0 and f(a, b) gives 1 + 1 = 2.
        if (opener == ElementType.Function)
            m_output.Add(new RpnFunction(group.Token, group.ArgCount + (m_output.Count > group.ArgumentStart ? 1 : 0)));
    }

    private List<RpnElement> Finish() => Unwind() switch
    {
        null => m_output,
        ElementType.CondTrue => throw new RpnException("False condidtion missing from condition expression"),
        _ => throw Unmatched(),
    };

    /// <summary>Emits pending operators down to the nearest open call, group or "?", and says which that is.</summary>
    private ElementType? Unwind()
    {
        while (m_pending.TryPeek(out Pending top))
        {
            if (top.Token.ElementType is ElementType.Function or ElementType.GroupStart or ElementType.CondTrue)
                return top.Token.ElementType;

            Emit(m_pending.Pop());
        }

        return null;
    }

    // A jump is in the list already: its branch ends here.
    private void Emit(Pending pending)
    {
        if (pending.Jump != null)
            pending.Jump.CondGoto = m_output.Count;
        else
            EmitOperator(pending.Token);
    }

    private RpnOperator EmitOperator(RpnToken token)
    {
        RpnOperator element = m_tokeniser.CreateOperator(token);
        m_output.Add(element);
        return element;
    }

    private RpnException Unmatched() => new("Unmatched perentheses: " + m_expression);

    /// <summary>An operator, branch, group or call whose end has not been read yet.</summary>
    private readonly record struct Pending(RpnToken Token, RpnOperator? Jump = null, int ArgumentStart = 0, int ArgCount = 0);
}
