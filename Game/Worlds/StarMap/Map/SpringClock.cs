namespace Game.Worlds;

/// <summary>
/// Counts whole milliseconds for the springs of the map. What a frame leaves over goes into the next one, so that a ship also turns
/// where frames are shorter than half a millisecond, and flies the same way at any frame rate.
/// </summary>
public struct SpringClock
{
    private const float STEP = 0.001f;

    private double m_rest;

    /// <summary>The share of the way to its target that something covers in so many steps.</summary>
    public static float Fraction(float strength, int steps) => 1 - Remaining(strength, steps);

    /// <summary>The share that is left.</summary>
    public static float Remaining(float strength, int steps) => MathF.Pow(1 - STEP * strength, steps);

    /// <summary>Turns an angle towards another, the shorter way round.</summary>
    public static float Angle(float from, float to, float strength, int steps) =>
        from + Mathf.DeltaAngle(from, to) * Fraction(strength, steps);

    public int Advance(float deltaTime)
    {
        double due = m_rest + deltaTime / STEP;
        int steps = (int)Math.Round(due);
        m_rest = due - steps;
        return steps;
    }
}
