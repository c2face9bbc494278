namespace Game.Foundation;

/// <summary>The shared random source of game logic. Any thread may draw.</summary>
public static class RandomStatic
{
    private const int SINGLE_STEPS = 1 << 24;

    private static readonly SeededRandom s_random = new(nameof(RandomStatic));

    /// <summary>Uniform in [minValue, maxValue); minValue when that is empty.</summary>
    public static int Next(int minValue, int maxValue) => s_random.Next(minValue, maxValue);

    /// <summary>Uniform in [0, maxValue); 0 when that is empty.</summary>
    public static int Next(int maxValue) => s_random.Next(maxValue);

    /// <summary>Uniform in [0, 1], both ends included, in single precision.</summary>
    public static double NextDouble() => s_random.Next(SINGLE_STEPS + 1) / (double)SINGLE_STEPS;

    public static bool NextBool() => Next(2) == 0;

    /// <summary>min to max, both included.</summary>
    public static List<int> GetConsecutiveIndicers(int min, int max) => max < min ? [] : [.. Enumerable.Range(min, max - min + 1)];

    /// <summary>min to max, both included, shuffled.</summary>
    public static List<int> GetRandomIndices(int min, int max)
    {
        List<int> indices = GetConsecutiveIndicers(min, max);
        indices.Shuffle();
        return indices;
    }
}
