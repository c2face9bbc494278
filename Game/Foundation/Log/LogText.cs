using System.Globalization;
using System.Runtime.CompilerServices;

namespace Game.Foundation;

/// <summary>Says whether a message would be written at all.</summary>
public interface ILogGate
{
    static abstract bool IsOpen { get; }
}

/// <summary>What the compiler turns an interpolated log message into: behind a closed gate, its holes are not even evaluated.</summary>
[InterpolatedStringHandler]
public ref struct LogText<TGate> where TGate : struct, ILogGate
{
    private readonly bool m_isOpen;
    private DefaultInterpolatedStringHandler m_text;

    public LogText(int literalLength, int formattedCount, out bool isOpen)
    {
        m_isOpen = isOpen = TGate.IsOpen;
        if (isOpen)
            m_text = new DefaultInterpolatedStringHandler(literalLength, formattedCount, CultureInfo.InvariantCulture);
    }

    public void AppendLiteral(string text) => m_text.AppendLiteral(text);

    public void AppendFormatted<T>(T value, int alignment = 0, string? format = null) => m_text.AppendFormatted(value, alignment, format);

    public void AppendFormatted(scoped ReadOnlySpan<char> text) => m_text.AppendFormatted(text);

    /// <summary>The finished text; null behind a closed gate.</summary>
    internal string? Take() => m_isOpen ? m_text.ToStringAndClear() : null;
}
