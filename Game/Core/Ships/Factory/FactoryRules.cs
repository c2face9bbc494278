namespace Game.Core;

/// <summary>How long a factory step takes and what hurrying it costs.</summary>
public static class FactoryRules
{
    /// <summary>In seconds.</summary>
    public static long GetDuration(int minutes, float boost01) => (long)Math.Max((1 - (decimal)boost01) * minutes * 60, 0);

    /// <summary>What cancelling a step gives back of one of its costs: half, and of an odd one the even neighbour.</summary>
    public static int GetRefund(int paid) => (int)Math.Round(paid / 2m, MidpointRounding.ToEven);

    /// <summary>Both prices fall with the time left, double with every speed-up bought, and never fall below 1.</summary>
    public static (int SpeedUp, int Complete) GetPrices(
        long secondsLeft, long duration, int speedUpBase, int completeBase, int speedUpCount, float discount01)
    {
        decimal speedUp = ForTimeLeft(speedUpBase);
        return (Discounted(speedUp), Discounted(ForTimeLeft(completeBase) - speedUp * speedUpCount));

        decimal ForTimeLeft(int price) => (decimal)secondsLeft * Saturating.Double(price, speedUpCount) / Math.Max(duration, 1);
        int Discounted(decimal price) => int.CreateSaturating(Math.Max((1 - (decimal)discount01) * price, 1));
    }
}
