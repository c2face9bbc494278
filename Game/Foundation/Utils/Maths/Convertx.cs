namespace Game.Foundation;

/// <summary>Rounds to integers, halves to even. Too large values saturate and not-a-number gives 0, as the runtime's casts do.</summary>
public static class Convertx
{
    public static int ToInt32(float f) => (int)MathF.Round(f);

    public static int ToInt32(double d) => (int)Math.Round(d);

    public static long ToInt64(double d) => (long)Math.Round(d);
}
