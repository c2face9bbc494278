namespace Game.Foundation;

/// <summary>The chance roll and the rounded interpolations that design data is computed with.</summary>
public static class MathMisc
{
    /// <summary>True in <paramref name="chance"/> of 100 cases.</summary>
    public static bool CheckChance(int chance) => RandomStatic.Next(100) < chance;

    /// <summary>Rounded to two decimals, halves to even; the ends are exact.</summary>
    public static float Lerp(float min, float max, float value01) => value01 switch
    {
        0 => min,
        1 => max,
        _ => (float)Math.Round((max - min) * value01 + min, 2),
    };

    /// <summary>A half is added and the fraction cut off; the ends are exact.</summary>
    public static int Lerp(int min, int max, float value01) => value01 switch
    {
        0 => min,
        1 => max,
        _ => (int)((max - min) * value01 + min + 0.5f),
    };
}
