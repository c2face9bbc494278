/*
 * Turns the text of content into a value of the type asked for. Parse tries the kinds of type in a
 * fixed order and the first that fits decides; nullable types and collections send their inner
 * text through Parse again. The palette is the only state, and a subclass can change how
 * references are found by overriding ParseReference. Text that fits nothing ends in a
 * FormatException, which callers catch to add the place.
 */
using System.Globalization;

namespace Engine;

/// <summary>
/// Reads the values that content writes as text: numbers, vectors, colours, curves, enumerations, lists of these, and assets by name.
/// Any other type joins in with a static <c>Parse(string)</c>; an asset type with a static <c>Find(string)</c>.
/// </summary>
public class ValueParser
{
    private const BindingFlags STATIC = BindingFlags.Public | BindingFlags.Static;
    private const StringSplitOptions TIDY = StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries;

    /// <summary>Colour tokens.</summary>
    public IReadOnlyDictionary<string, Color> palette { get; init; } = new Dictionary<string, Color>();

    public static string[] Words(string text) => text.Split((char[]?)null, TIDY);

    /// <exception cref="FormatException">Says what is wrong, without the place.</exception>
    public object? Parse(string text, Type type)
    {
        // Stands before the trim, so strings keep their outer blanks.
        if (type == typeof(string) || type == typeof(object))
            return text;
        text = text.Trim();
        // Empty text is null for int?, while a plain int goes on and is refused.
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return text.Length == 0 ? null : Parse(text, inner);
        if (type.IsEnum)
            return ParseEnum(text, type);
        if (type.IsPrimitive || type == typeof(decimal))
            return ParsePrimitive(text, type);
        // An interface counts as a reference only when the text starts with # and the type is no
        // collection.
        if (typeof(EngineObject).IsAssignableFrom(type) || text.StartsWith('#') && type.IsInterface && Fields.ElementOf(type) is null)
            return text.Length == 0 ? null : ParseReference(text, type);
        // Null means that the type is none of the engine's values, so the search goes on.
        if (ParseEngineValue(text, type) is { } value)
            return value;
        // Without DoNotWrapExceptions, a FormatException from the type's own Parse would arrive
        // inside a TargetInvocationException and slip past handlers for FormatException.
        if (type.GetMethod("Parse", STATIC, [typeof(string)]) is { } parse)
            return parse.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [text], null);
        // "a b, c" gives two items, as a comma outranks blanks. For vector elements "1 2" stays
        // one item, or it would become two vectors.
        if (Fields.ElementOf(type) is { } element)
            return Fields.NewCollection(type, [.. Items(text, element).Select(item => Parse(item, element))]);
        throw new FormatException($"a {type.Name} can't be written as one value");
    }

    protected virtual object ParseReference(string text, Type type)
    {
        // An asset type's own Find goes first; a null from it leaves the search to Assets.
        object? found = type.GetMethod("Find", STATIC, [typeof(string)]) is { } find && typeof(Asset).IsAssignableFrom(type)
            ? find.Invoke(null, [text]) : null;
        return found ?? Assets.Find(text, type)
            ?? throw new FormatException(
                $"there is no {type.Name} \"{text}\"{ContentReport.Suggest(text[(text.LastIndexOf('/') + 1)..], Assets.Names(type))}");
    }

    // Commas divide values that hold blanks themselves.
    private static string[] Items(string text, Type element) =>
        text.Contains(',') || element == typeof(Vector2) || element == typeof(Vector3) || element == typeof(Vector4)
            ? text.Split(',', TIDY) : Words(text);

    private static object ParsePrimitive(string text, Type type)
    {
        try
        {
            // The invariant culture reads "1.5" alike on every machine.
            return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            string wanted = type == typeof(bool) ? "neither true nor false" : type == typeof(float) || type == typeof(double) ? "no number"
                : $"no whole number that fits {type.Name}";
            throw new FormatException($"\"{text}\" is {wanted}");
        }
    }

    /// <summary>
    /// Enum.TryParse joins flags at commas, hence the swap for |. The second pass drops dashes and
    /// ignores case, so "top-left" finds TopLeft.
    /// </summary>
    private static object ParseEnum(string text, Type type) =>
        Enum.TryParse(type, text.Replace('|', ','), ignoreCase: false, out object? value)
            || Enum.TryParse(type, text.Replace('|', ',').Replace("-", ""), ignoreCase: true, out value)
            ? value
            : throw new FormatException($"{type.Name} has no \"{text}\"{ContentReport.Suggest(text, Enum.GetNames(type))}");

    /// <summary>One number stands for all of them.</summary>
    private static float[] Numbers(string text, int count)
    {
        // "2" for three numbers gives 2, 2, 2, but "1 2" is refused.
        float[] numbers = [.. Words(text.Replace(',', ' ')).Select(word => (float)ParsePrimitive(word, typeof(float)))];
        return numbers.Length == count ? numbers
            : numbers.Length == 1 ? [.. Enumerable.Repeat(numbers[0], count)]
            : throw new FormatException($"\"{text}\" should be {count} numbers");
    }

    private static Vector2 ToVector2(float[] n) => new(n[0], n[1]);

    private static Vector3 ToVector3(float[] n) => new(n[0], n[1], n[2]);

    /// <summary>A name, keys "0,0 0.4,1.2 1,1", or values spread evenly from time 0 to 1.</summary>
    private static Curve ParseCurve(string text)
    {
        if (text.Length > 0 && char.IsLetter(text[0]))
            return Curve.Named(text)
                ?? throw new FormatException($"there is no curve \"{text}\"{ContentReport.Suggest(text, Curve.names)}");
        // "0 1 0" becomes the keys (0, 0), (0.5, 1) and (1, 0). Max keeps a single word from
        // dividing by zero: it lands at time 0.
        string[] words = Words(text);
        return Curve.Through([.. words.Select((word, i) =>
            word.Contains(',') ? ToVector2(Numbers(word, 2)) : new Vector2(i / MathF.Max(1, words.Length - 1), Numbers(word, 1)[0]))]);
    }

    /// <summary>
    /// The assembly test keeps a game's type of the same name out. The "when" clauses always match
    /// and only name the array; a wrong count throws in Numbers. Bounds takes six numbers, the
    /// lowest corner first.
    /// </summary>
    private object? ParseEngineValue(string text, Type type) => type.Assembly != typeof(Color).Assembly ? null : type.Name switch
    {
        nameof(Vector2) => ToVector2(Numbers(text, 2)),
        nameof(Vector3) => ToVector3(Numbers(text, 3)),
        nameof(Vector4) when Numbers(text, 4) is var n => new Vector4(n[0], n[1], n[2], n[3]),
        nameof(Rect) when Numbers(text, 4) is var n => new Rect(n[0], n[1], n[2], n[3]),
        nameof(Bounds) when Numbers(text, 6) is var n => Bounds.MinMax(ToVector3(n), ToVector3(n[3..])),
        nameof(Quaternion) => Quaternion.Euler(ToVector3(Numbers(text, 3))),
        nameof(Color) => ParseColor(text),
        nameof(Color32) => (Color32)ParseColor(text),
        nameof(Curve) => ParseCurve(text),
        _ => null,
    };

    /// <summary>A token, "token/40" for 40 % of its alpha, "#RRGGBBAA", or three or four numbers.</summary>
    private Color ParseColor(string text)
    {
        // "accent/40" parses "accent" by itself, then scales its alpha by 0.4.
        if (text.Split('/') is [var whole, var percent])
            return ParseColor(whole) * new Color(1, 1, 1, Numbers(percent, 1)[0] / 100);
        if (palette.TryGetValue(text, out Color color) || text.StartsWith('#') && Color.TryParse(text, out color))
            return color;
        // Counting first lets a misspelt token reach the error with suggestions instead of failing
        // as a number. Three numbers get alpha 1.
        if (Words(text.Replace(',', ' ')).Length is (3 or 4) and var count && Numbers(text, count) is var n)
            return new Color(n[0], n[1], n[2], count == 4 ? n[3] : 1);
        throw new FormatException($"there is no colour \"{text}\"{ContentReport.Suggest(text, palette.Keys)}");
    }
}
