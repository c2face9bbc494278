using System.Globalization;

namespace Game.Battle;

/// <summary>The number behind a placeholder. It remembers its precision, so that a rank of 2.1 is written with two digits.</summary>
internal readonly record struct FormulaValue(double Number, bool IsSingle)
{
    public bool IsFinite => double.IsFinite(Number);

    public static implicit operator FormulaValue(double number) => new(number, false);

    public static implicit operator FormulaValue(long number) => new(number, false);

    public static implicit operator FormulaValue(float number) => new(number, true);

    /// <summary>Writes the number and answers its length. A negative one stands in brackets, so that it fits behind any operator.</summary>
    public int WriteTo(Span<char> text)
    {
        if (Number < 0)
        {
            "(-".CopyTo(text);
            int digits = (this with { Number = -Number }).WriteTo(text[2..]);
            text[2 + digits] = ')';
            return digits + 3;
        }

        // Whole numbers are by far the most common and the fastest to write.
        int length;
        CultureInfo culture = CultureInfo.InvariantCulture;
        _ = Number == (long)Number ? ((long)Number).TryFormat(text, out length, default, culture)
            : IsSingle ? ((float)Number).TryFormat(text, out length, default, culture)
            : Number.TryFormat(text, out length, default, culture);
        return length;
    }
}
