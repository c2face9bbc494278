/*
 * Turns a value into JSON text by walking it recursively: Append picks the form by runtime type,
 * and maps and lists call back into it for their elements. One StringBuilder is passed all the way
 * down, so each method only adds to its end. Nothing is kept between calls to Write.
 */
using System.Globalization;
using System.Text;

namespace Game.Services;

/// <summary>
/// Writes an event's values as one line of pure ASCII, so that its text has the same bytes wherever it is signed and checked.
/// </summary>
internal static class EventJson
{
    public static string Write(object? value)
    {
        var text = new StringBuilder();
        Append(text, value);
        return text.ToString();
    }

    /// <summary>
    /// The recursion follows nested maps and lists to their end, so a value must not contain
    /// itself.
    /// </summary>
    private static void Append(StringBuilder text, object? value)
    {
        switch (value)
        {
            // JSON has no form for these numbers. Constant patterns compare with Equals, so NaN
            // does match here, though NaN == NaN is false.
            case null or float.NaN or float.PositiveInfinity or float.NegativeInfinity:
            case double.NaN or double.PositiveInfinity or double.NegativeInfinity:
                text.Append("null");
                break;
            // Has to come before IEnumerable, or a string would be written as a list of
            // characters. For the same reason IDictionary stands before IEnumerable.
            case string words:
                AppendText(text, words);
                break;
            case bool flag:
                text.Append(flag ? "true" : "false");
                break;
            case sbyte or byte or short or ushort or int or uint or long or ulong or float or double:
                // The invariant culture keeps the decimal separator a point: 1.5 never becomes
                // 1,5, which would read as two values.
                text.Append(CultureInfo.InvariantCulture, $"{value}");
                break;
            case IDictionary map:
                AppendMap(text, map);
                break;
            case IEnumerable list:
                AppendList(text, list);
                break;
            default:
                // Enumerations come here too: their names outlive their numbers.
                AppendText(text, value.ToString() ?? "");
                break;
        }
    }

    private static void AppendMap(StringBuilder text, IDictionary map)
    {
        text.Append('{');
        // Text beyond this position means that an entry has been written already, so the next
        // needs a comma. AppendList does the same.
        int start = text.Length;
        foreach (DictionaryEntry entry in map)
        {
            if (text.Length > start)
                text.Append(',');
            // Keys must be strings, and a map with other keys throws here. Callers turn numeric
            // ids into text first.
            AppendText(text, (string)entry.Key);
            text.Append(':');
            Append(text, entry.Value);
        }

        text.Append('}');
    }

    private static void AppendList(StringBuilder text, IEnumerable list)
    {
        text.Append('[');
        int start = text.Length;
        foreach (object? element in list)
        {
            if (text.Length > start)
                text.Append(',');
            Append(text, element);
        }

        text.Append(']');
    }

    private static void AppendText(StringBuilder text, string words)
    {
        text.Append('"');
        foreach (char letter in words)
        {
            _ = letter switch
            {
                '"' => text.Append("\\\""),
                '\\' => text.Append(@"\\"),
                '\b' => text.Append("\\b"),
                '\f' => text.Append("\\f"),
                '\n' => text.Append("\\n"),
                '\r' => text.Append("\\r"),
                '\t' => text.Append("\\t"),
                < ' ' or > '~' => text.Append(CultureInfo.InvariantCulture, $"\\u{(int)letter:x4}"),
                _ => text.Append(letter),
            };
        }

        text.Append('"');
    }
}
