using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text;

namespace Game.Foundation;

/// <summary>
/// Computes the formulas of design data: numbers, + - * /, parentheses and the functions of <see cref="Keywords"/>.
/// Parameters such as <c>[hp]</c> must be replaced first. Checking and evaluating allocate nothing.
/// </summary>
public static partial class StringCalculator
{
    private static readonly SeededRandom s_random = new(nameof(StringCalculator));

    private static readonly Func<double, double>[] s_functions =
        [Math.Abs, Math.Sin, Math.Cos, Math.Tan, Math.Asin, Math.Acos, Math.Atan, Math.Sqrt, Math.Log10, Math.Log,
            Math.Exp, Chance, Clamp01];

    private static readonly Func<double, double, double>[] s_functions2 = [Math.Pow, Math.Min, Math.Max, RandomRange];

    // In the order of the two tables above. The first match wins, so log10 stands before log.
    private static readonly string[] s_keywords =
        ["abs", "sin", "cos", "tan", "asin", "acos", "atan", "sqrt", "log10", "log", "exp", "chance", "clamp01", "pow",
            "min", "max", "rnd"];

    [ThreadStatic] private static StringBuilder? s_expressionBuilder;

    public static IReadOnlyList<string> Keywords => s_keywords;

    public static bool ValidateBeforeEvaluation { get; set; } = true;

    public static double Evaluate(string? expression) => Evaluate(expression.AsSpan());

    /// <exception cref="ArgumentException">The formula can't be read.</exception>
    public static double Evaluate(ReadOnlySpan<char> expression)
    {
        if (ValidateBeforeEvaluation)
            s_lastError = null;
        return new FormulaReader(expression, mustCheck: ValidateBeforeEvaluation).ReadAll();
    }

    /// <summary>Evaluates a stretch of the text without checking it first.</summary>
    public static double Evaluate(ReadOnlySpan<char> expression, int startIndex, int endIndex) =>
        new FormulaReader(expression[startIndex..endIndex], mustCheck: false).ReadAll();

    /// <summary>
    /// Replaces each <c>[name]</c> by its value; the keys include the brackets. Text after an unclosed bracket is dropped.
    /// </summary>
    public static string InsertParams(string? expression, IReadOnlyDictionary<string, float> parameters)
    {
        StringBuilder result = (s_expressionBuilder ??= new StringBuilder()).Clear();
        ReadOnlySpan<char> rest = expression;
        for (int close = rest.IndexOf(']'); close >= 0; close = rest.IndexOf(']'))
        {
            int open = rest[..close].IndexOf('[');
            float value = parameters[open < 0 ? "" : rest[open..(close + 1)].ToString()];
            AppendValue(result.Append(rest[..(open < 0 ? close + 1 : open)]), value);
            rest = rest[(close + 1)..];
        }

        int unclosed = rest.IndexOf('[');
        return result.Append(unclosed < 0 ? rest : rest[..unclosed]).ToString();
    }

    /// <summary>The reverse of what its name suggests: 1 always gives 1, 100 never does, and below 1 it is 0.</summary>
    public static double Chance(double value) => value >= 1 && RandomRange(1, 100) >= value ? 1 : 0;

    public static double RandomRange(double min, double max)
    {
        min = Math.Min(min, max);
        return min + (max - min) * s_random.NextDouble();
    }

    public static double Clamp01(double value) => Math.Clamp(value, 0, 1);

    public static bool IsNumber(char ch) => char.IsAsciiDigit(ch);

    public static bool IsSign(char ch) => ch is '+' or '-' or '*' or '/';

    public static bool IsValidSymbol(char ch) => ch is (>= '(' and <= '9') or 'E' or 'e';

    /// <summary>Moves past the keyword if it stands at the index. Blanks may stand before each of its letters.</summary>
    public static bool IsNextKeyword(string keyword, ReadOnlySpan<char> expression, ref int startIndex, int endIndex)
    {
        int index = startIndex;
        foreach (char letter in keyword)
        {
            index = SkipBlanks(expression, index);
            if (index >= endIndex || expression[index++] != letter)
                return false;
        }

        startIndex = index;
        return true;
    }

    public static int GetKeywordLength(ReadOnlySpan<char> expression, int startIndex) => GetKeywordLength(expression, startIndex, out _);

    /// <summary>How many characters the keyword at the index spans, and which one it is; 0 and -1 when there is none.</summary>
    public static int GetKeywordLength(ReadOnlySpan<char> expression, int startIndex, out int index)
    {
        for (index = 0; index < s_keywords.Length; index++)
        {
            int end = startIndex;
            if (IsNextKeyword(s_keywords[index], expression, ref end, expression.Length))
                return end - startIndex;
        }

        index = -1;
        return 0;
    }

    // In parentheses when negative, because the check refuses 10+-5.
    private static void AppendValue(StringBuilder text, float value)
    {
        if (float.IsNegative(value))
            text.Append(CultureInfo.InvariantCulture, $"({value:G7})");
        else
            text.Append(CultureInfo.InvariantCulture, $"{value:G7}");
    }

    private static bool IsBlank(char ch) => ch is ' ' or '\t';

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static int SkipBlanks(ReadOnlySpan<char> text, int index)
    {
        while ((uint)index < (uint)text.Length && IsBlank(text[index]))
            index++;
        return index;
    }
}
