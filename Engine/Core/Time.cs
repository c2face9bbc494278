namespace Engine;

/// <summary>The clocks. Inside a fixed step, <see cref="delta"/> and <see cref="now"/> are those of the step.</summary>
public static class Time
{
    /// <summary>Sixty frames of 1/60 s shall count as a second, whatever single precision makes of them.</summary>
    internal const double TOLERANCE = 1e-5;

    private const float LONGEST_FRAME = 0.1f;
    private const float USUAL_STEP = 0.02f;

    private static float s_delta;
    private static double s_now;

    // Scaled time that no fixed step has covered yet.
    private static double s_unstepped;

    public static float delta => inFixedStep ? fixedDelta : s_delta;

    public static float unscaledDelta { get; private set; }

    /// <summary>Scaled seconds since start-up.</summary>
    public static double now => inFixedStep ? s_now - s_unstepped : s_now;

    /// <summary>Unscaled seconds since start-up, at the beginning of this frame.</summary>
    public static double real { get; private set; }

    public static float scale { get; set => field = MathF.Max(value, 0); } = 1;

    /// <summary>The length of a fixed step; 0 for none.</summary>
    public static float fixedDelta { get; set; } = USUAL_STEP;

    public static int frame { get; private set; }

    public static bool inFixedStep { get; internal set; }

    /// <summary>How far the clock stands between the last fixed step and the next.</summary>
    internal static float stepShare => fixedDelta > 0 ? Mathf.Clamp01((float)(s_unstepped / fixedDelta)) : 1;

    internal static void BeginFrame(float realSeconds)
    {
        frame++;
        unscaledDelta = realSeconds;
        real += realSeconds;
        s_delta = MathF.Min(realSeconds, LONGEST_FRAME) * scale;
        s_now += s_delta;
        s_unstepped += s_delta;
    }

    internal static bool TakeStep()
    {
        if (fixedDelta <= 0 || s_unstepped + TOLERANCE < fixedDelta)
            return false;
        s_unstepped -= fixedDelta;
        return true;
    }

    internal static void DropSteps()
    {
        if (fixedDelta <= 0 || s_unstepped >= fixedDelta)
            s_unstepped = 0;
    }

    /// <summary>
    /// Lets the next fixed step come a whole step from now, so that what follows doesn't depend on how long loading took.
    /// </summary>
    public static void AlignSteps() => s_unstepped = 0;

    internal static void Reset()
    {
        scale = 1;
        fixedDelta = USUAL_STEP;
        s_unstepped = 0;
        s_delta = 0;
        inFixedStep = false;
    }
}
