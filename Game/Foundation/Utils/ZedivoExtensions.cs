using System.Globalization;

namespace Game.Foundation;

/// <summary>Vectors and colours from the texts of the remote configuration, and a few strays. Bad text gives the fallback.</summary>
public static class ZedivoExtensions
{
    public static Vector2 ParseStringToVector2(this string? text, Vector2? fallback = null) =>
        ReadNumbers(text, 2) is [float x, float y] ? new Vector2(x, y) : fallback ?? Vector2.zero;

    public static Vector3 ParseStringToVector3(this string? text, Vector3? fallback = null) =>
        ReadNumbers(text, 3) is [float x, float y, float z] ? new Vector3(x, y, z) : fallback ?? Vector3.zero;

    public static Vector4 ParseStringToVector4(this string? text, Vector4? fallback = null) =>
        ReadNumbers(text, 4) is [float x, float y, float z, float w] ? new Vector4(x, y, z, w) : fallback ?? Vector4.zero;

    /// <summary>One colour of a list divided by commas; the first when the list is too short.</summary>
    public static Color GetColorFromArrayAtIndex(this string? text, int index, Color fallback)
    {
        if (text == null || index < 0)
        {
            KzLog.Error($"There is no colour {index} in \"{text}\"");
            return fallback;
        }

        string[] parts = text.RemoveWhitespace().Split(',');
        return parts[index < parts.Length ? index : 0].ParseHtmlColor(fallback);
    }

    /// <summary>"#RGB", "#RGBA", "#RRGGBB", "#RRGGBBAA" or a basic colour name.</summary>
    public static Color ParseHtmlColor(this string? text, Color fallback) => text?.ToLowerInvariant() switch
    {
        ['#', ..] => Color.TryParse(text, out Color color) ? color : fallback,
        "white" => Color.white,
        "black" => Color.black,
        "gray" or "grey" => Color.gray,
        "red" => Color.red,
        "green" => Color.green,
        "blue" => Color.blue,
        "yellow" => Color.yellow,
        "cyan" => Color.cyan,
        "magenta" => Color.magenta,
        _ => fallback,
    };

    public static string RemoveWhitespace(this string text) => string.Concat(text.Where(character => !char.IsWhiteSpace(character)));

    /// <summary>Length 1 to within 0.2 percent, by one Newton step from a guess made of the number's bits.</summary>
    public static Vector3 GetFastNormalized(this Vector3 vector)
    {
        float square = vector.lengthSquared;
        if (square == 0)
            return Vector3.zero;

        float guess = BitConverter.Int32BitsToSingle(0x5F375A86 - (BitConverter.SingleToInt32Bits(square) >> 1));
        return vector * ((square * -0.5f * guess * guess + 1.5f) * guess);
    }

    /// <summary>Destroys the components of these types on the object and its active descendants.</summary>
    public static void RemoveComponentsFromObject(this SceneObject target, IEnumerable<Type> types)
    {
        var components = new List<Component>();
        target.All(components);
        foreach (Component component in types.SelectMany(type => components.Where(type.IsInstanceOfType)))
            EngineObject.Destroy(component);
    }

    private static float[]? ReadNumbers(string? text, int count)
    {
        string[] parts = (text is ['(', .. var inside, ')'] ? inside : text ?? "").Split(',');
        float[] numbers = new float[count];
        for (int i = 0; i < count; i++)
        {
            if (i >= parts.Length || !float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i]))
            {
                KzLog.Error($"\"{text}\" is not a vector of {count} numbers");
                return null;
            }
        }

        return numbers;
    }
}
