using System.Globalization;

namespace Engine;

/// <summary>
/// The values of one member over time. They stay text until the member's type is known: <c>0 1 0</c> is three keys for a
/// number and one for a position. Vectors are divided by commas; <c>0,0 0.4,1.2 1,1</c> gives each number its own time.
/// </summary>
/// <param name="path">From the animated object to the one that has the member; empty for itself.</param>
public sealed record Track(string path, string member, string values, float time)
{
    private Keys? m_keys;

    public float delay { get; init; }

    /// <summary>Bends the course of time over the whole track.</summary>
    public Curve? ease { get; init; }

    /// <summary>Joins the keys by a smooth curve instead of straight lines.</summary>
    public bool smooth { get; init; }

    /// <summary>The share of the time at which each key stands; evenly spread when null.</summary>
    public float[]? at { get; init; }

    /// <exception cref="FormatException">The values don't suit the member.</exception>
    internal Keys KeysFor(Channel channel) =>
        m_keys?.type == channel.type ? m_keys : m_keys = Parse(channel.type, channel.part == PosePart.Scale);

    internal void Write(Channel channel, Keys keys, float seconds)
    {
        float progress = time > 0 ? Mathf.Clamp01((seconds - delay) / time) : seconds >= delay ? 1 : 0;
        progress = ease?.Evaluate(progress) ?? progress;
        int index = 0;
        while (index + 1 < keys.times.Length && keys.times[index + 1] <= progress)
            index++;

        if (keys.names is not null)
            channel.SetName(keys.names[index]);
        else if (keys.times.Length == 1 || keys.type == typeof(bool))
            channel.Set(keys.numbers[index]);
        else
            channel.Set(Between(keys, Math.Min(index, keys.times.Length - 2), progress));
    }

    private static float Number(string word) =>
        word is "true" or "false" ? (word == "true" ? 1 : 0)
        : float.TryParse(word, CultureInfo.InvariantCulture, out float number) ? number
        : throw new FormatException($"\"{word}\" is no number");

    private static Vector4 Vector(string text) =>
        ShaderSource.TryParseVector(Words(text), out Vector4 vector) ? vector
            : throw new FormatException($"\"{text}\" is no vector or colour");

    private static string[] Words(string text) => text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>How fast the value changes at a key. Where the last key repeats the first, the curve closes without a kink.</summary>
    private static Vector4 Slope(Keys keys, int index)
    {
        Vector4[] numbers = keys.numbers;
        float[] times = keys.times;
        int last = keys.times.Length - 1;
        if (index > 0 && index < last)
            return (numbers[index + 1] - numbers[index - 1]) / (times[index + 1] - times[index - 1]);
        return numbers[0] == numbers[last] ? (numbers[1] - numbers[last - 1]) / (times[1] + 1 - times[last - 1]) : Vector4.zero;
    }

    private Vector4 Between(Keys keys, int index, float progress)
    {
        // Only an easing curve may carry a value beyond its keys.
        float span = keys.times[index + 1] - keys.times[index];
        float t = span > 0 ? (progress - keys.times[index]) / span : 1;
        t = progress is < 0 or > 1 ? t : Mathf.Clamp01(t);
        (Vector4 from, Vector4 to) = (keys.numbers[index], keys.numbers[index + 1]);
        if (!smooth)
            return Vector4.LerpUnclamped(from, to, t);

        Vector4 bend = (Slope(keys, index) * (1 - t) - Slope(keys, index + 1) * t) * (t * (1 - t) * span);
        return Vector4.LerpUnclamped(from, to, t * t * (3 - 2 * t)) + bend;
    }

    private Keys Parse(Type type, bool isScale)
    {
        string[] words = Words(values);
        bool isScalar = type == typeof(float) || type == typeof(int) || type == typeof(bool);
        if (words.Length == 0)
            throw new FormatException("it has no values");
        if (type == typeof(string) || type.IsEnum)
            return Timed(type, new Vector4[words.Length], [.. words.Select(word => type.IsEnum ? Choice(type, word) : word)], at);
        if ((isScalar || isScale) && words.All(word => word.Split(',') is [not "", not ""]))
        {
            string[][] pairs = Array.ConvertAll(words, word => word.Split(','));
            return Timed(type, [.. pairs.Select(pair => Vector4.one * Number(pair[1]))], null, [.. pairs.Select(pair => Number(pair[0]))]);
        }

        IEnumerable<Vector4> numbers = isScalar || isScale && !values.Contains(',') ? words.Select(word => Vector4.one * Number(word))
            : values.Contains('#') ? words.Select(word => Vector(word.TrimEnd(',')))
            : values.Split(',').Select(Vector);
        return Timed(type, [.. numbers], null, at);

        static object Choice(Type type, string word) =>
            Enum.TryParse(type, word, ignoreCase: true, out object? value) ? value
                : throw new FormatException($"{type.Name} has no \"{word}\"");
    }

    private static Keys Timed(Type type, Vector4[] numbers, object[]? names, float[]? times)
    {
        if (times is not null && times.Length != numbers.Length)
            throw new FormatException($"it has {numbers.Length} values for {times.Length} times");
        return new Keys(type, times ?? [.. numbers.Select((_, i) => i / MathF.Max(1, numbers.Length - 1))], numbers, names);
    }

    internal sealed record Keys(Type type, float[] times, Vector4[] numbers, object[]? names);
}
