/*
 * Turns the text of an expression into tokens and operator tokens into executable operators.
 * Tokenise splits the text with the Parts pattern, then walks the pieces, using the previous token
 * and the next piece to settle what "!", "+", "-" and "(" mean; EvalToken classifies the rest.
 * CreateOperator later looks up the same s_operators table, so a symbol's precedence, group and
 * type are kept together. The parser holds no state between calls.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using static Game.Foundation.OperatorType;

namespace Game.Foundation;

/// <summary>Cuts an expression into tokens. Blanks separate nothing; "!", "^" and "\" are all negation marks.</summary>
public sealed partial class MathParser : ITokeniser
{
    /// <summary>
    /// Operator recognises an assignment by this number, so an operator of another group must not
    /// share it.
    /// </summary>
    private const int ASSIGNMENT_PRECEDENCE = 1;

    /// <summary>
    /// Tokens take their precedence from here, CreateOperator the group and type. Doubled signs
    /// such as "==" and "&lt;&lt;" are synonyms of the single ones. "&lt;&gt;" is missing because
    /// EvalToken turns it into a negated "=".
    /// </summary>
    private static readonly Dictionary<string, (int Precedence, OperatorGroup Group, OperatorType Type)> s_operators = new()
    {
        [":="] = (ASSIGNMENT_PRECEDENCE, OperatorGroup.Assignment, AssignEqual),
        ["+="] = (ASSIGNMENT_PRECEDENCE, OperatorGroup.Assignment, AssignPlus),
        ["-="] = (ASSIGNMENT_PRECEDENCE, OperatorGroup.Assignment, AssignMinus),
        ["*="] = (ASSIGNMENT_PRECEDENCE, OperatorGroup.Assignment, AssignMultiply),
        ["/="] = (ASSIGNMENT_PRECEDENCE, OperatorGroup.Assignment, AssignDivide),
        ["//="] = (ASSIGNMENT_PRECEDENCE, OperatorGroup.Assignment, AssignRemainder),
        ["%="] = (ASSIGNMENT_PRECEDENCE, OperatorGroup.Assignment, AssignIntegerDivide),
        [":"] = (2, OperatorGroup.Conditional, CondFalse),
        ["?"] = (3, OperatorGroup.Conditional, CondTrue),
        ["||"] = (4, OperatorGroup.Logical, LogicalOr),
        ["&&"] = (4, OperatorGroup.Logical, LogicalAnd),
        ["|"] = (5, OperatorGroup.Bitwise, BitwiseOr),
        ["^"] = (5, OperatorGroup.Bitwise, BitwiseXor),
        ["&"] = (5, OperatorGroup.Bitwise, BitwiseAnd),
        ["="] = (6, OperatorGroup.Comparison, CompEqual),
        ["=="] = (6, OperatorGroup.Comparison, CompEqual),
        ["<"] = (6, OperatorGroup.Comparison, CompLessThan),
        ["<<"] = (6, OperatorGroup.Comparison, CompLessThan),
        ["<="] = (6, OperatorGroup.Comparison, CompLessThanEqual),
        ["<<="] = (6, OperatorGroup.Comparison, CompLessThanEqual),
        [">"] = (6, OperatorGroup.Comparison, CompGreater),
        [">>"] = (6, OperatorGroup.Comparison, CompGreater),
        [">="] = (6, OperatorGroup.Comparison, CompGreaterEqual),
        [">>="] = (6, OperatorGroup.Comparison, CompGreaterEqual),
        ["+"] = (7, OperatorGroup.Arithmetic, Plus),
        ["-"] = (7, OperatorGroup.Arithmetic, Minus),
        ["*"] = (8, OperatorGroup.Arithmetic, Multiply),
        ["/"] = (8, OperatorGroup.Arithmetic, Divide),
        ["//"] = (8, OperatorGroup.Arithmetic, Remainder),
        ["%"] = (8, OperatorGroup.Arithmetic, IntegerDivide),
        ["**"] = (9, OperatorGroup.Arithmetic, Exponent),
        ["!"] = (RpnOperator.MONADIC_PRECEDENCE, OperatorGroup.Logical, Negation),
    };

    public List<RpnToken> Tokenise(string expression)
    {
        // Blanks between operators match as pieces of their own, become empty when trimmed and are
        // dropped. The remaining pieces have at least one character, which the reads of part[0]
        // further on rely on.
        string[] parts = [.. Parts().Matches(expression).Select(match => match.Value.Trim()).Where(part => part.Length > 0)];
        var tokens = new List<RpnToken>();
        for (int i = 0; i < parts.Length; i++)
        {
            RpnToken? previous = tokens.LastOrDefault();
            // a != b arrives as the pieces a, "!", "=" and b; the mark and the sign become one
            // negated "=" token, and the extra step of i skips the sign.
            if (parts[i] is "!" or "^" or "\\" && i + 1 < parts.Length)
            {
                // The mark reverses a comparison and negates an operand; a quoted text has no opposite.
                if (IsComparison(parts[i + 1]))
                    tokens.Add(EvalToken(parts[++i], negate: true));
                else if (!IsQuoted(parts[i + 1]))
                    tokens.Add(Monadic("!"));
            }
            else if (parts[i] is "+" or "-" && ExpectsOperand(previous))
            {
                tokens.Add(Monadic(parts[i]));
            }
            else if (parts[i] == "(" && NamesFunction(previous))
            {
                tokens[^1].ElementType = ElementType.Function;
            }
            else
            {
                tokens.Add(EvalToken(parts[i], negate: false));
            }
        }

        return tokens;
    }

    public RpnOperator CreateOperator(RpnToken token)
    {
        if (!s_operators.TryGetValue(token.StrValue, out (int Precedence, OperatorGroup Group, OperatorType Type) kind))
            throw new RpnException("Unhandled Operator : " + token.StrValue);

        // The mark is put into the operator's text, while Negate changes the operator itself.
        var result = new RpnOperator(token, token.Negate ? "!" + token.StrValue : token.StrValue, kind.Group, kind.Type);
        if (token.Negate)
            result.Negate();
        return result;
    }

    /// <summary>
    /// The order of the alternatives matters: longer operators come before their beginnings, so
    /// that ":=" isn't cut into ":" and "=". Between them they take every character, so no text is
    /// lost. A doubled quote stays inside a quoted text, and letters right after the closing quote
    /// are kept as its suffix.
    /// </summary>
    [GeneratedRegex("""
        (?: '(?:[^']|'')*'? | "(?:[^"]|"")*"? ) [^'"!(),?\\^:%*+\-/<=>&|]*   # a quoted text and its suffix
        | <> | := | && | \|\|
        | (?: << | >> | // | \*\* | [%*+\-/<=>] ) =?
        | [!(),?\\^:&|]
        | [^'"!(),?\\^:%*+\-/<=>&|]+                                       # a name or a number
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Parts();

    private static bool IsQuoted(string part) => part[0] is '\'' or '"';

    /// <summary>
    /// An unknown piece yields the default group, so this works only while Comparison is not the
    /// enum's zero value.
    /// </summary>
    private static bool IsComparison(string part) => part == "<>" || s_operators.GetValueOrDefault(part).Group == OperatorGroup.Comparison;

    /// <summary>
    /// True where no left operand can stand: at the start, after an operator, an opening bracket or
    /// a comma.
    /// </summary>
    private static bool ExpectsOperand(RpnToken? previous) =>
        previous is null or { IsOperator: true } or { ElementType: ElementType.GroupStart or ElementType.Function or ElementType.Argument };

    /// <summary>
    /// Looks at the name after its last dot, which may be empty; the pattern then simply fails.
    /// </summary>
    private static bool NamesFunction(RpnToken? token) =>
        token is { ElementType: ElementType.Identifier, StrValue: [char first, ..] } && (char.IsLetter(first) || first == '#');

    /// <summary>
    /// Built apart from EvalToken because the table gives "+" and "-" the precedence 7 of their
    /// form with two operands.
    /// </summary>
    private static RpnToken Monadic(string text) =>
        new(ElementType.Operator, text) { Precedence = RpnOperator.MONADIC_PRECEDENCE, Association = Association.Right };

    /// <summary>
    /// Operators are looked up before values, and a name is the last resort: a piece that fails as
    /// a text or number, such as 2x, becomes an identifier.
    /// </summary>
    private static RpnToken EvalToken(string part, bool negate) => part switch
    {
        "," => new RpnToken(ElementType.Argument, part),
        "(" => new RpnToken(ElementType.GroupStart, part),
        ")" => new RpnToken(ElementType.GroupEnd, part),
        "<>" => EvalToken("=", negate: true),
        _ when s_operators.TryGetValue(part, out (int Precedence, OperatorGroup Group, OperatorType Type) kind) =>
            Operator(part, kind.Precedence, negate),
        _ => (IsQuoted(part) ? Literal(part) : Number(part)) ?? Identifier(part),
    };

    private static RpnToken Operator(string text, int precedence, bool negate)
    {
        ElementType type = text switch
        {
            "?" => ElementType.CondTrue,
            ":" => ElementType.CondFalse,
            _ => precedence == ASSIGNMENT_PRECEDENCE ? ElementType.Assignment : ElementType.Operator,
        };
        // Right association groups 2 ** 3 ** 2 as 2 ** (3 ** 2), which is 512, and lets a := b :=
        // 5 assign b first.
        bool isRight = text is "?" or "**" || type == ElementType.Assignment;
        Association association = isRight ? Association.Right : Association.Left;
        return new RpnToken(type, text) { Precedence = precedence, Association = association, Negate = negate };
    }

    /// <summary>
    /// Suffixed forms are tried first: '0041'u and '41'x both give the text A. Otherwise the quotes
    /// are removed and doubled ones halved, so 'it''s' gives it's. Null, as for digits that aren't
    /// hexadecimal, makes the caller fall back on a name.
    /// </summary>
    private static RpnToken? Literal(string part) => part switch
    {
        [_, .. var digits, _, 'u' or 'U'] => FromHex(ElementType.UCLiteral, digits, 4),
        [_, .. var digits, _, 'x' or 'X'] => FromHex(ElementType.HexLiteral, digits, 2),
        [var quote, .. var text, _] => new RpnToken(ElementType.Literal, text.Replace($"{quote}{quote}", $"{quote}")),
        _ => null,
    };

    private static RpnToken? Number(string part)
    {
        if (part is ['0', 'x' or 'X', _, ..])
        {
            // 0x1F becomes the constant 31. More than 16 significant digits don't fit a long and
            // are read as a text of characters instead.
            return long.TryParse(part.AsSpan(2), NumberStyles.AllowHexSpecifier, null, out long whole)
                ? new RpnToken(ElementType.Constant, whole.ToString(CultureInfo.InvariantCulture)) { Constant = whole }
                : FromHex(ElementType.HexLiteral, part[2..], 2);
        }

        // Without this test names such as NaN and Infinity would be parsed as numbers.
        // NumberStyles.Number has no exponent, so 1e5 ends up as a name.
        bool looksNumeric = char.IsAsciiDigit(part[0]) || part[0] == '.';
        return looksNumeric && double.TryParse(part, NumberStyles.Number, CultureInfo.InvariantCulture, out double value)
            ? new RpnToken(ElementType.Constant, part) { Constant = value }
            : null;
    }

    /// <summary>One character per group of digits; the first group may be shorter.</summary>
    private static RpnToken? FromHex(ElementType type, string digits, int groupSize)
    {
        // Keeps int.Parse below from failing. No digits at all pass too and give an empty text.
        if (!digits.All(char.IsAsciiHexDigit))
            return null;

        // Rounds the length up to whole groups: 3 digits in groups of 2 become 4, so 123 is read
        // as 01 and 23.
        string padded = digits.PadLeft((digits.Length + groupSize - 1) / groupSize * groupSize, '0');
        return new RpnToken(type, string.Concat(padded.Chunk(groupSize).Select(group => (char)int.Parse(group, NumberStyles.HexNumber))));
    }

    private static RpnToken Identifier(string part)
    {
        // unit.stats.hp gives the name hp with the qualifier unit.stats. Without a dot the index
        // is -1, so the range starts at 0 and keeps the whole part.
        int dot = part.LastIndexOf('.');
        return new RpnToken(ElementType.Identifier, part[(dot + 1)..]) { Qualifier = dot < 0 ? null : part[..dot] };
    }
}
