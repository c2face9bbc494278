using System.Collections.Concurrent;
using System.Text.RegularExpressions;

namespace Game.Battle;

/// <summary>
/// A formula text, split at its placeholders and checked once. Evaluating writes the live values between the fixed pieces
/// and hands that to the calculator, so results are the same as if the text had been put together and parsed anew.
/// </summary>
internal sealed partial class Formula
{
    /// <summary>The longest number, with its sign and the brackets round a negative one.</summary>
    private const int MAX_VALUE_LENGTH = 32;
    private const int MAX_STACK_LENGTH = 2048;

    private static readonly ConcurrentDictionary<string, Formula> s_known = [];

    private readonly string[] m_pieces;
    private readonly Placeholder[] m_placeholders;
    private readonly int m_maxLength;
    private readonly string? m_fault;

    private Formula(string text)
    {
        text = text.Replace(AbilityProcessor.NEW_ATK_NAME, AbilityProcessor.NewAtk);
        m_pieces = BracketedName().Split(text);
        m_placeholders = [.. BracketedName().Matches(text).Select(match => Placeholder.Of(match.Value))];
        m_maxLength = text.Length + m_placeholders.Length * MAX_VALUE_LENGTH;
        m_fault = StringCalculator.IsValid(string.Join("1", m_pieces)) ? null : StringCalculator.LastError;
    }

    public static Formula Of(string text) => s_known.GetOrAdd(text, static known => new Formula(known));

    /// <summary>The value of a text, or what is wrong with it.</summary>
    public static (double Value, string? Fault) Evaluate(string text, in FormulaScope scope)
    {
        if (text.Contains('['))
            return Of(text).Evaluate(scope);

        // Bare numbers are not kept: every tick of a burn brings a new one.
        return StringCalculator.IsValid(text) ? Calculate(text) : (0, StringCalculator.LastError);
    }

    /// <summary>The text with each placeholder replaced.</summary>
    public string Substitute(Func<Placeholder, string> replace) =>
        string.Concat(m_placeholders.Select((placeholder, i) => m_pieces[i] + replace(placeholder))) + m_pieces[^1];

    [GeneratedRegex(@"\[[^\[\]]*\]")]
    private static partial Regex BracketedName();

    private static (double Value, string? Fault) Calculate(ReadOnlySpan<char> text)
    {
        try
        {
            double value = StringCalculator.Evaluate(text, 0, text.Length);
            return float.IsFinite((float)value) ? (value, null) : (0, "The result is not finite");
        }
        catch (ArgumentException error)
        {
            return (0, error.Message);
        }
    }

    private (double Value, string? Fault) Evaluate(in FormulaScope scope)
    {
        if (m_fault != null)
            return (0, m_fault);

        Span<char> text = m_maxLength <= MAX_STACK_LENGTH ? stackalloc char[m_maxLength] : new char[m_maxLength];
        int length = 0;
        for (int i = 0; i < m_pieces.Length; i++)
        {
            m_pieces[i].CopyTo(text[length..]);
            length += m_pieces[i].Length;
            if (i == m_placeholders.Length)
                break;

            FormulaValue value = scope.Resolve(m_placeholders[i]);
            if (!value.IsFinite)
                return (0, $"{m_placeholders[i].Text} is not finite");

            length += value.WriteTo(text[length..]);
        }

        return Calculate(text[..length]);
    }
}
