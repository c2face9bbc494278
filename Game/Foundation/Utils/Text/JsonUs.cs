using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;

namespace Game.Foundation;

/// <summary>
/// Finds the value at a dotted path in the parameter text of a live event. A dialect, not JSON: values are quoted strings,
/// arrays or objects, there are no escapes, and brackets must be balanced inside strings too.
/// The buffer is the caller's scratch space; it is locked while in use.
/// </summary>
public static class JsonUs
{
    private const string WHITESPACE = " \t\n\r";

    private delegate bool Reader<T>(string? text, out T value);

    /// <summary>A string's contents, or the raw text of an array or object.</summary>
    public static bool TryGet(StringBuilder buffer, string? json, string? key, [NotNullWhen(true)] out string? value)
    {
        ReadOnlySpan<char> rest = json;
        value = Find(ref rest, key) ? ReadValue(buffer, ref rest) : null;
        return value != null;
    }

    public static bool TryGet(StringBuilder buffer, string? json, string? key, out int value) =>
        ReadInt(Text(buffer, json, key), out value);

    public static bool TryGet(StringBuilder buffer, string? json, string? key, out float value) =>
        ReadFloat(Text(buffer, json, key), out value);

    /// <summary>A name, a number or a list of names.</summary>
    public static bool TryGetEnum<T>(StringBuilder buffer, string? json, string? key, out T value) where T : struct, Enum =>
        Enum.TryParse(Text(buffer, json, key), out value);

    /// <summary>An array's elements; any other value gives a list of one.</summary>
    public static bool TryGet(StringBuilder buffer, string? json, string? key, [NotNullWhen(true)] out List<string>? value)
    {
        value = Text(buffer, json, key) is { } text ? ReadList(buffer, text) : null;
        return value != null;
    }

    /// <summary>An element that is no number becomes 0 and makes the result false; the list is complete all the same.</summary>
    public static bool TryGet(StringBuilder buffer, string? json, string? key, [NotNullWhen(true)] out List<int>? value) =>
        TryGetList(buffer, json, key, ReadInt, out value);

    /// <inheritdoc cref="TryGet(StringBuilder, string?, string?, out List{int}?)"/>
    public static bool TryGet(StringBuilder buffer, string? json, string? key, [NotNullWhen(true)] out List<float>? value) =>
        TryGetList(buffer, json, key, ReadFloat, out value);

    /// <summary>The elements of an array that was found as a text; any other text gives a list of one.</summary>
    public static List<string>? ReadList(StringBuilder buffer, string text)
    {
        ReadOnlySpan<char> rest = text;
        if (!Take(ref rest, '['))
            return [text];

        var elements = new List<string>();
        while (!AtArrayEnd(rest))
        {
            if (ReadValue(buffer, ref rest) is not { } element || !(Take(ref rest, ',') || AtArrayEnd(rest)))
                return null;

            elements.Add(element);
        }

        return elements;
    }

    private static string? Text(StringBuilder buffer, string? json, string? key) =>
        TryGet(buffer, json, key, out string? text) ? text : null;

    private static bool ReadInt(string? text, out int value) => int.TryParse(text, CultureInfo.InvariantCulture, out value);

    private static bool ReadFloat(string? text, out float value) => float.TryParse(text, CultureInfo.InvariantCulture, out value);

    private static bool TryGetList<T>(StringBuilder buffer, string? json, string? key, Reader<T> read,
        [NotNullWhen(true)] out List<T>? values)
    {
        values = null;
        if (!TryGet(buffer, json, key, out List<string>? texts))
            return false;

        values = [];
        bool areAllRead = true;
        foreach (string text in texts)
        {
            areAllRead &= read(text, out T value);
            values.Add(value);
        }

        return areAllRead;
    }

    private static bool AtArrayEnd(ReadOnlySpan<char> rest) => rest.TrimStart(WHITESPACE) is [] or [']', ..];

    private static bool Find(ref ReadOnlySpan<char> rest, ReadOnlySpan<char> path)
    {
        foreach (Range segment in path.Split('.'))
        {
            if (path[segment].IsEmpty || !Take(ref rest, '{') || !FindMember(ref rest, path[segment]))
                return false;
        }

        return true;
    }

    private static bool FindMember(ref ReadOnlySpan<char> rest, scoped ReadOnlySpan<char> name)
    {
        while (Take(ref rest, '"') && rest.IndexOf('"') is >= 0 and int length)
        {
            bool isMatch = rest[..length].SequenceEqual(name);
            rest = rest[(length + 1)..];
            if (!Take(ref rest, ':'))
                return false;
            if (isMatch)
                return true;
            if (TakeValue(ref rest).IsEmpty || !Take(ref rest, ','))
                return false;
        }

        return false;
    }

    private static string? ReadValue(StringBuilder buffer, ref ReadOnlySpan<char> rest)
    {
        if (TakeValue(ref rest) is not [char opener, .. var inside, char closer])
            return null;

        lock (buffer)
        {
            buffer.Clear().Append(inside.TrimStart(WHITESPACE));
            return (opener == '"' ? buffer : buffer.Insert(0, opener).Append(closer)).ToString();
        }
    }

    /// <summary>The next value with its quotes or brackets; empty when there is none.</summary>
    private static ReadOnlySpan<char> TakeValue(scoped ref ReadOnlySpan<char> rest)
    {
        ReadOnlySpan<char> text = rest.TrimStart(WHITESPACE);
        if (text is not ['"' or '[' or '{', ..])
            return [];

        char closer = text[0] == '[' ? ']' : text[0] == '{' ? '}' : '"';
        int brackets = 0;
        int braces = 0;
        for (int i = 1; i < text.Length && brackets >= 0 && braces >= 0; i++)
        {
            if (text[i] == closer && brackets == 0 && braces == 0)
            {
                rest = text[(i + 1)..];
                return text[..(i + 1)];
            }

            brackets += text[i] == '[' ? 1 : text[i] == ']' ? -1 : 0;
            braces += text[i] == '{' ? 1 : text[i] == '}' ? -1 : 0;
        }

        return [];
    }

    private static bool Take(ref ReadOnlySpan<char> rest, char expected)
    {
        rest = rest.TrimStart(WHITESPACE);
        if (!rest.StartsWith(expected))
            return false;

        rest = rest[1..];
        return true;
    }
}
