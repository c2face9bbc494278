namespace Engine;

/// <summary>A number drawn anew for each particle; templates write <c>0.4..0.8</c>, or one number.</summary>
public readonly record struct Between(float min, float max)
{
    public static implicit operator Between(float value) => new(value, value);

    public static Between Parse(string text) => new ValueParser().Parse(text.Replace("..", " "), typeof(float[])) switch
    {
        float[] and [var only] => only,
        float[] and [var from, var to] when text.Contains("..") => new Between(from, to),
        _ => throw new FormatException($"\"{text}\" should be a number, or two joined by \"..\""),
    };

    public float At(float share) => min + (max - min) * share;
}

/// <summary>Numbers spread evenly over a life or a length, straight lines between them; templates write <c>1 3 0</c>.</summary>
public sealed class Ramp(params float[] keys)
{
    public static Ramp zero { get; } = new(0);
    public static Ramp one { get; } = new(1);

    public static Ramp Parse(string text) => new(Keys<float>(text));

    public float At(float share)
    {
        (int index, float rest) = Locate(keys.Length, share);
        return rest == 0 ? keys[index] : keys[index] + (keys[index + 1] - keys[index]) * rest;
    }

    internal static T[] Keys<T>(string text) =>
        new ValueParser().Parse(text, typeof(T[])) is T[] { Length: > 0 } keys ? keys
            : throw new FormatException("it needs at least one value");

    /// <summary>The key at or before a share of the whole, and how far it is from there to the next.</summary>
    internal static (int Index, float Beyond) Locate(int count, float share)
    {
        float place = (share > 0 ? MathF.Min(share, 1) : 0) * (count - 1);
        return ((int)place, place - (int)place);
    }
}

/// <summary>Colours spread evenly over a life or a length; templates write <c>#FFE6A0 #FF6A00 #40100000</c>.</summary>
public sealed class Gradient(params Color[] keys)
{
    public static Gradient white { get; } = new(Color.white);

    public static Gradient Parse(string text) => new(Ramp.Keys<Color>(text));

    public Color At(float share)
    {
        (int index, float rest) = Ramp.Locate(keys.Length, share);
        return rest == 0 ? keys[index] : Color.LerpUnclamped(keys[index], keys[index + 1], rest);
    }
}
