namespace Game.UI;

/// <summary>
/// How the needle turns. The cards stand still around it: the first at the top, the others against the clock. At 90 degrees the needle
/// points straight up.
/// </summary>
public static class WheelSpin
{
    private const int MIN_TURNS = 2;

    /// <summary>The needle keeps this far from the edges of its sector.</summary>
    private const float MARGIN = 3, UP = 90, TURN = 360;

    public static float SlotAngle(int slot, int slots) => TURN / slots * slot;

    /// <summary>The slot that the needle points to.</summary>
    public static int SlotAt(float angle, int slots) => Mathf.RoundToInt(Normalized(angle - UP) / TURN * slots) % slots;

    /// <summary>Where the needle stops, so far back that it turns with the clock.</summary>
    /// <param name="place">Where in the sector, from 0 to 1.</param>
    /// <param name="degrees">What the configuration has it turn at least.</param>
    public static float Target(int slot, int slots, float place, int degrees)
    {
        float half = TURN / slots / 2 - MARGIN, stop = SlotAngle(slot, slots) + Mathf.Lerp(-half, half, place);
        return stop + UP - TURN - Math.Max(degrees / (int)TURN, MIN_TURNS) * TURN;
    }

    /// <summary>Fast at first, and slower and slower.</summary>
    public static float AngleAt(float start, float target, float time) =>
        start + (target - start) * MathF.Sqrt(1 - MathF.Pow(Mathf.Clamp01(time) - 1, 2));

    /// <summary>From 0 to 360, so that a needle at rest never has turns to make up for.</summary>
    public static float Normalized(float angle) => (angle % TURN + TURN) % TURN;
}
