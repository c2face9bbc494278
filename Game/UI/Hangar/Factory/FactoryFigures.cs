namespace Game.UI;

/// <summary>Numbers as the factory writes them.</summary>
public static class FactoryFigures
{
    /// <summary>Keeps a begun bar clear of its slanted ends. Only an empty one is empty, and a full one full.</summary>
    public static float BarOf(float share, float start = 0.04f, float length = 0.91f) =>
        share is > 0 and < 1 ? start + length * share : share;

    /// <summary>Halves go up.</summary>
    public static int Round(float value) => (int)(value + 0.5f);

    public static float FloorTwoDigits(float value) => MathF.Floor(value * 100) / 100;

    public static string Time(double seconds) => UIHelper.TimeSpanToString(TimeSpan.FromSeconds(seconds), withDays: false);

    /// <summary>A bonus with its sign.</summary>
    public static string Bonus(float value, bool isPercent) => isPercent
        ? Figures.Text($"+{Figures.Decimal(FloorTwoDigits(value), 2)}%")
        : $"+{Figures.Grouped(Round(value))}";
}
