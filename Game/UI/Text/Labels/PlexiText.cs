using System.Globalization;

namespace Game.UI;

/// <summary>The game's side of the text engine: colour tags, stripping, and the symbols that a text may hold.</summary>
public static class PlexiText
{
    /// <summary>Between these two no mark-up is read; what players have typed stands there.</summary>
    public const string STOP_ENCODING = "[sen]", RESUME_ENCODING = "[/sen]";

    private const int COLOR_DIGITS = 6;

    public static string EncodeColor(Color color) => $"{Byte(color.r):X2}{Byte(color.g):X2}{Byte(color.b):X2}";

    /// <summary>White where no colour can be read: the server's word for one must not cost the player a page.</summary>
    public static Color ParseColor(string? text, int offset) => TryParseColor(text, offset, out Color color) ? color : Color.white;

    public static bool TryParseColor(string? text, int offset, out Color color)
    {
        int rgb = 0;
        bool isColor = text?.Length >= offset + COLOR_DIGITS
            && int.TryParse(text.AsSpan(offset, COLOR_DIGITS), NumberStyles.AllowHexSpecifier, null, out rgb);
        color = new Color((rgb >> 16) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f);
        return isColor;
    }

    /// <summary>The text without its tags.</summary>
    public static string StripSymbols(string? text) => TextEngine.Strip(text ?? "");

    /// <summary>Steps past the tag at the index, if there is one.</summary>
    public static bool ParseSymbol(string text, ref int index, ref bool stopEncoding) =>
        TextEngine.SkipTag(text, ref index, ref stopEncoding);

    /// <summary>The symbol whose token stands between two indices; the second lies behind the closing bracket.</summary>
    public static BMSymbol? GetSymbol(string text, int index, int end)
    {
        BMSymbol? symbol = LabelSymbolStorage.Instance?.MatchSymbol(text, index, end);

        // A player's name must not be able to lay a picture of any size over a list.
        return symbol is { IsTexture: true } && IsTyped(text.AsSpan(0, index)) ? null : symbol;
    }

    public static bool HasSymbols(Label label)
    {
        string text = label.markup && label.symbols != SymbolStyle.None ? label.text : "";
        for (int open = text.IndexOf('['); open >= 0; open = text.IndexOf('[', open + 1))
        {
            if (text.IndexOf(']', open) is >= 0 and var close && GetSymbol(text, open, close + 1) is not null)
                return true;
        }

        return false;
    }

    /// <summary>Whether what follows this much of a text was typed by a player.</summary>
    internal static bool IsTyped(ReadOnlySpan<char> before) => before.LastIndexOf(STOP_ENCODING) > before.LastIndexOf(RESUME_ENCODING);

    private static int Byte(float channel) => Mathf.RoundToInt(Mathf.Clamp01(channel) * 255);
}
