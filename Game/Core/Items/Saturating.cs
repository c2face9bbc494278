namespace Game.Core;

/// <summary>Arithmetic on counts and prices that stops at the ends of <see cref="int"/> instead of wrapping round.</summary>
public static class Saturating
{
    public static int Add(int a, int b) => int.CreateSaturating((long)a + b);

    public static int Multiply(int a, int b) => int.CreateSaturating((long)a * b);

    /// <summary><paramref name="value"/> doubled <paramref name="times"/> times.</summary>
    public static int Double(int value, int times) => int.CreateSaturating((long)value << Math.Clamp(times, 0, 31));
}
