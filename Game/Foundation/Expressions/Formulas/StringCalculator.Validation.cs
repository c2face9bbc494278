/*
 * Checks the syntax of a formula without computing it and keeps one fault per thread. IsValid
 * trims the text and calls FindFault, which tests both ends, skips runs of digits and passes the
 * rest to FormulaWalk.Step, then closes with End. IsParamsValid takes a separate path through
 * FindParamFault, which looks at square brackets and their neighbours. Both overwrite s_lastError,
 * so LastError has to be read before the next check on the same thread.
 */
using System.Runtime.CompilerServices;

namespace Game.Foundation;

// The checks accept less than the evaluator: 2*-3 can be computed, but is refused.
public static partial class StringCalculator
{
    /// <summary>
    /// Has to hold the same characters as IsBlank. The walks read the next character that is no
    /// blank without a bounds test, which works because a trimmed text doesn't end in a blank.
    /// </summary>
    private const string BLANKS = " \t";

    [ThreadStatic] private static ErrorType? s_lastError;

    /// <summary>The fault that this thread's last check found; null after a successful one.</summary>
    public static ErrorType? LastErrorType => s_lastError;

    /// <summary>The message of <see cref="LastErrorType"/>, in Russian; empty after a successful check.</summary>
    public static string LastError => s_lastError is { } error ? MessageOf(error) : "";

    /// <summary>
    /// Shares its slot with the checks, so the next check on this thread replaces the error.
    /// </summary>
    public static void LogError(ErrorType error) => s_lastError = error;

    /// <summary>
    /// Null becomes an empty span and is reported as StringIsEmpty.
    /// </summary>
    public static bool IsValid(string? expression) => IsValid(expression.AsSpan());

    /// <summary>Checks a formula whose parameters have been replaced.</summary>
    public static bool IsValid(ReadOnlySpan<char> expression) => (s_lastError = FindFault(expression.Trim(BLANKS))) == null;

    public static bool IsParamsValid(string? expression) => IsParamsValid(expression.AsSpan());

    /// <summary>Checks only the <c>[name]</c> references of a formula.</summary>
    public static bool IsParamsValid(ReadOnlySpan<char> expression) => (s_lastError = FindParamFault(expression.Trim(BLANKS))) == null;

    private static ErrorType? FindFault(ReadOnlySpan<char> text)
    {
        if (text.IsEmpty)
            return ErrorType.StringIsEmpty;
        // The minus is tested apart because StartsOperand leaves it out. A leading dot is refused,
        // so .5 has to be written 0.5.
        if (text[0] != '-' && !StartsOperand(text, 0))
            return ErrorType.FirstChar;
        if (text[^1] != ')' && !IsNumber(text[^1]))
            return ErrorType.LastChar;

        var walk = new FormulaWalk();
        // The rules compare a character with its successor, so the loop stops before the last one
        // and End accounts for it. A single digit skips the loop and passes.
        for (int index = 0; index < text.Length - 1;)
        {
            if (IsNumber(text[index]))
            {
                index = SkipDigits(text, index);
                // Refuses a missing operator, as in 2(3), and letters other than E and e, as in
                // 2x. The bounds test is needed because the digits may run to the end.
                if (index < text.Length && (text[index] == '(' || !IsValidSymbol(text[index])))
                    return ErrorType.AfterNumber;
            }
            else if (walk.Step(text, ref index) is { } fault)
            {
                return fault;
            }
        }

        return walk.End(text[^1]);
    }

    private static ErrorType? FindParamFault(ReadOnlySpan<char> text)
    {
        if (text.IsEmpty)
            return ErrorType.StringIsEmpty;

        int balance = 0;
        // Starts as an opening bracket so that a reference may stand at the very beginning.
        char previous = '(';
        for (int i = 0; i < text.Length - 1; i = SkipBlanks(text, i + 1))
        {
            char next = text[SkipBlanks(text, i + 1)];
            balance += text[i] == '[' ? 1 : text[i] == ']' ? -1 : 0;
            // The first matching arm wins, so a wrong balance is reported before a wrong
            // neighbour. In 2[hp] the previous character is 2, which gives
            // CurlyBracketsBeforeOpening.
            ErrorType? fault = text[i] switch
            {
                _ when balance < 0 => ErrorType.CurlyBracketsCountClosing,
                _ when balance > 1 => ErrorType.CurlyBracketsCountOpening,
                '[' when next == ']' => ErrorType.ParamMissName,
                '[' when previous is not ('(' or ',') && !IsSign(previous) => ErrorType.CurlyBracketsBeforeOpening,
                ']' when next is not (')' or ',') && !IsSign(next) => ErrorType.CurlyBracketsAfterClosing,
                _ => null,
            };
            if (fault != null)
                return fault;

            previous = text[i];
        }

        // The loop has not counted the last character: [hp] arrives with balance 1 and ends in a
        // bracket, which fits, while [hp also has 1 but ends in p and is refused.
        return balance == (text[^1] == ']' ? 1 : 0) ? null : ErrorType.CurlyBracketsCount;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static int SkipDigits(ReadOnlySpan<char> text, int index)
    {
        // Blanks inside a number are passed as in ReadWhole, so "1 2" counts as one number,
        // twelve.
        while ((uint)index < (uint)text.Length && (IsNumber(text[index]) || IsBlank(text[index])))
            index++;
        return index;
    }

    /// <summary>
    /// Leaves out the minus; the callers that allow one, at the start, after an opening bracket and
    /// after a comma, test for it themselves.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static bool StartsOperand(ReadOnlySpan<char> text, int index) =>
        text[index] == '(' || IsNumber(text[index]) || GetKeywordLength(text, index) > 0;

    /// <summary>The state of a check on its way through a trimmed formula. It looks at each character and the one after it.</summary>
    private struct FormulaWalk
    {
        private int m_depth;
        /// <summary>
        /// Commas still owed: a keyword of two arguments adds one and a comma takes one away.
        /// </summary>
        private int m_pendingCommas;
        /// <summary>
        /// This flag and the next two describe the number being walked. Digits don't pass through
        /// Step, so the flags last until Punctuation clears them.
        /// </summary>
        private bool m_inFraction;
        private bool m_inExponent;
        private bool m_isExponentSigned;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public ErrorType? Step(ReadOnlySpan<char> text, ref int index)
        {
            char current = text[index];
            // Keywords are tried before the exponent mark because both can begin with e, as in
            // exp(1) and 2e+3.
            if (char.IsAsciiLetterLower(current) && GetKeywordLength(text, index, out int keyword) is > 0 and int length)
            {
                m_pendingCommas += keyword >= s_functions.Length ? 1 : 0;
                index = SkipBlanks(text, index + length);
                // The bounds test matters for a keyword that ends in digits: log10 alone passes
                // the test of the last character and runs out of text here.
                return index < text.Length && text[index] == '(' ? null : ErrorType.ParanthesesAfterKeyword;
            }

            index = SkipBlanks(text, index + 1);
            char next = text[index];
            // In 2E+3+4 the first plus belongs to the exponent; by the second, m_isExponentSigned
            // is set, so it is handled as an operator.
            return current switch
            {
                '.' => DecimalSeparator(next),
                'E' or 'e' => ExponentMark(next),
                '+' or '-' when m_inExponent && !m_isExponentSigned => ExponentSign(next),
                _ => Punctuation(current, text, index),
            };
        }

        public readonly ErrorType? End(char last)
        {
            // The last character has not been counted, so a closing bracket there has to find
            // exactly one level open, as in (5).
            if (m_depth != (last == ')' ? 1 : 0))
                return ErrorType.ParanthesesCount;

            return m_pendingCommas > 0 ? ErrorType.CommaInFunctionWithTwoArgs : null;
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private ErrorType? DecimalSeparator(char next)
        {
            if (!IsNumber(next))
                return ErrorType.AfterDecimalSeparator;
            // Refuses 1.2.3; the test of m_inExponent below refuses 1E+2.5.
            if (m_inFraction)
                return ErrorType.OnlyOneDecimalSeparator;

            m_inFraction = true;
            return m_inExponent ? ErrorType.InvalidScientificNotation : null;
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private ErrorType? ExponentMark(char next)
        {
            // The sign is required, so 2E3 is refused, as is a second mark in the same number.
            bool isValid = !m_inExponent && next is '+' or '-';
            m_inExponent = true;
            return isValid ? null : ErrorType.InvalidScientificNotation;
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private ErrorType? ExponentSign(char next)
        {
            m_isExponentSigned = true;
            return IsNumber(next) ? null : ErrorType.InvalidScientificNotation;
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private ErrorType? Punctuation(char current, ReadOnlySpan<char> text, int nextIndex)
        {
            // Whatever gets here ends the current number, so the next may have its own dot and
            // exponent.
            m_inFraction = m_inExponent = m_isExponentSigned = false;
            m_depth += current == '(' ? 1 : current == ')' ? -1 : 0;
            char next = text[nextIndex];
            // The depth already includes the current bracket, so a surplus closing one shows as
            // below 0. In max(1,2) the comma uses up the one that max added; in abs(1,2) there is
            // none to use.
            return current switch
            {
                '(' => next == '-' || StartsOperand(text, nextIndex) ? null : ErrorType.ParanthesesAfterOpening,
                ')' when m_depth < 0 => ErrorType.ParanthesesCountClosing,
                ')' => next is ',' or ')' || IsSign(next) ? null : ErrorType.ParanthesesAfterClosing,
                ',' when next != '-' && !StartsOperand(text, nextIndex) => ErrorType.AfterComma,
                ',' => m_pendingCommas-- > 0 ? null : ErrorType.CommaInFunctionWithTwoArgs,
                _ when IsSign(current) => StartsOperand(text, nextIndex) ? null : ErrorType.AfterSign,
                _ => ErrorType.InvalidSymbol,
            };
        }
    }
}
