using System.Globalization;

namespace Game.Foundation;

/// <summary>A value of an expression: a number, a text, or a text that reads as a number.</summary>
public sealed class RpnOperand
{
    private readonly string? m_text;

    /// <summary>The empty text, which counts as 0.</summary>
    public RpnOperand() : this("", 0)
    {
    }

    public RpnOperand(double number) : this(null, number)
    {
    }

    public RpnOperand(string text) : this(text, ReadNumber(text))
    {
    }

    private RpnOperand(string? text, double? number)
    {
        m_text = text;
        IsNumeric = number != null;
        NumValue = number ?? double.NaN;
    }

    public bool IsString => m_text != null;

    public bool IsNumeric { get; }

    /// <summary>An argument that was left out.</summary>
    public bool IsNull => !IsString && !IsNumeric;

    /// <summary>Not-a-number unless <see cref="IsNumeric"/>.</summary>
    public double NumValue { get; }

    public string StrValue => m_text ?? NumValue.ToString("G15", CultureInfo.InvariantCulture);

    public char CharValue => m_text is [char first, ..] ? first : NumValue is >= 0 and < char.MaxValue ? (char)NumValue : '\0';

    /// <summary>The identifier that the value was read from.</summary>
    public string FieldName { get; set; } = "";

    public static RpnOperand From(RpnToken token) => token.ElementType switch
    {
        ElementType.Null => new RpnOperand(null, null),
        ElementType.Constant => new RpnOperand(token.Constant),
        ElementType.HexLiteral => new RpnOperand(token.StrValue, token.Constant),
        _ => new RpnOperand(token.StrValue),
    };

    public override string ToString() => StrValue;

    private static double? ReadNumber(string text) =>
        double.TryParse(text, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out double number) ? number
            : null;
}
