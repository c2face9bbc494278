namespace Game.Content;

/// <summary>The frame-rate setting.</summary>
public enum FpsValue { Thirty = 30, Sixty = 60, Ninety = 90, OneHundredAndTwenty = 120, OneHundredFortyFour = 144,
    Unlimited = int.MaxValue }

/// <summary>What the options screen does with a setting.</summary>
public static class FpaValueExtensions
{
    public static int GetValue(this FpsValue fpsValue) => (int)fpsValue;

    /// <summary>The next higher value; the lowest after the highest, and after one that the enumeration lacks.</summary>
    public static T GetNextValue<T>(this T currentEnumValue) where T : struct, Enum
    {
        T[] values = [.. Enum.GetValues<T>().Distinct().Order()];
        return values[(Array.IndexOf(values, currentEnumValue) + 1) % values.Length];
    }
}
