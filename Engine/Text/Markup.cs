using System.Globalization;

namespace Engine;

internal enum MarkupTag
{
    None, Color, PopColor, Bold, BoldEnd, Underline, UnderlineEnd, Strike, StrikeEnd, Sub, Sup, ScriptEnd, Verbatim, VerbatimEnd, Silent,
}

/// <summary>Recognises the bracketed tags of a text. Whatever it doesn't know is text.</summary>
internal static class Markup
{
    /// <summary>Reads the tag at <paramref name="index"/> and steps past it; stays there when there is none.</summary>
    public static MarkupTag Read(string text, ref int index, ref bool verbatim)
    {
        int close = text[index] == '[' ? text.IndexOf(']', index) : -1;
        if (close < 0)
            return MarkupTag.None;

        MarkupTag tag = Classify(text.AsSpan(index + 1, close - index - 1));
        if (tag == MarkupTag.None || (verbatim && tag != MarkupTag.VerbatimEnd))
            return MarkupTag.None;
        verbatim = tag == MarkupTag.Verbatim;
        index = close + 1;
        return tag;
    }

    /// <summary>The colour of the colour tag that ends before <paramref name="end"/>.</summary>
    public static Color ColorBefore(string text, int end, float alpha)
    {
        int rgb = int.Parse(text.AsSpan(end - 7, 6), NumberStyles.AllowHexSpecifier);
        return new Color((rgb >> 16) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f, alpha);
    }

    private static MarkupTag Classify(ReadOnlySpan<char> body) => body switch
    {
        "-" => MarkupTag.PopColor,
        "b" => MarkupTag.Bold,
        "/b" => MarkupTag.BoldEnd,
        "u" => MarkupTag.Underline,
        "/u" => MarkupTag.UnderlineEnd,
        "s" => MarkupTag.Strike,
        "/s" => MarkupTag.StrikeEnd,
        "sub" => MarkupTag.Sub,
        "sup" => MarkupTag.Sup,
        "/sub" or "/sup" => MarkupTag.ScriptEnd,
        "sen" => MarkupTag.Verbatim,
        "/sen" => MarkupTag.VerbatimEnd,
        "i" or "/i" or "/url" => MarkupTag.Silent,
        _ when body.StartsWith("url=") => MarkupTag.Silent,
        _ when body.Length == 6 && int.TryParse(body, NumberStyles.AllowHexSpecifier, null, out _) => MarkupTag.Color,
        _ => MarkupTag.None,
    };
}
