namespace Game.Foundation;

/// <summary>Easing, damping, nearest points and canvas positions.</summary>
public static partial class Mathfx
{
    private const float SILENCE_DECIBEL = -144;

    public static float Hermite(float start, float end, float value) => Mathf.Lerp(start, end, value * value * (3 - 2 * value));

    public static float Sinerp(float start, float end, float value) => Mathf.Lerp(start, end, MathF.Sin(value * MathF.PI * 0.5f));

    public static float Coserp(float start, float end, float value) => Mathf.Lerp(start, end, 1 - MathF.Cos(value * MathF.PI * 0.5f));

    /// <summary>The end at 0 and 1, the start between 0.25 and 0.75.</summary>
    public static float SmoothSin(float start, float end, float value) =>
        Mathf.Lerp(start, end, MathF.Sin(2 * value * MathF.PI + MathF.PI / 2));

    public static float easeOutCirc(float start, float end, float value) =>
        Mathf.Lerp(start, end, MathF.Sqrt(1 - (value - 1) * (value - 1)));

    public static float easeOutCubic(float start, float end, float value) => Mathf.Lerp(start, end, 1 - MathF.Pow(1 - value, 3));

    /// <summary>Overshoots the end, swings back and settles on it.</summary>
    public static float Berp(float start, float end, float value)
    {
        float v = Mathf.Clamp01(value);
        float swing = MathF.Sin(v * MathF.PI * (0.2f + 2.5f * v * v * v)) * MathF.Pow(1 - v, 2.2f);
        return start + (end - start) * (v + swing) * (1 + 1.2f * (1 - v));
    }

    /// <summary>How far x is between the bounds, from 0 to 1, eased at both ends.</summary>
    public static float SmoothStep(float x, float min, float max) => Hermite(0, 1, (Mathf.Clamp(x, min, max) - min) / (max - min));

    public static float Bounce(float x) => MathF.Abs((1 - x) * MathF.Sin(6.28f * (x + 1) * (x + 1)));

    /// <summary>Interpolates degrees the shorter way; the result is not wrapped.</summary>
    public static float Clerp(float start, float end, float value)
    {
        float difference = end - start;
        return start + (difference > 180 ? difference - 360 : difference < -180 ? difference + 360 : difference) * value;
    }

    /// <summary>Approaches the target at any frame rate alike. Smoothing is the part of the distance left after a second.</summary>
    public static float Damp(float source, float target, float smoothing, float dt, float snapEpsilon = 0)
    {
        float result = Mathf.Lerp(source, target, DampFactor(smoothing, dt));
        return MathF.Abs(result - target) < snapEpsilon ? target : result;
    }

    public static Vector2 Damp(Vector2 source, Vector2 target, float smoothing, float dt) =>
        Vector2.Lerp(source, target, DampFactor(smoothing, dt));

    public static Vector3 Damp(Vector3 source, Vector3 target, float smoothing, float dt) =>
        Vector3.Lerp(source, target, DampFactor(smoothing, dt));

    public static Vector4 Damp(Vector4 source, Vector4 target, float smoothing, float dt) =>
        Vector4.Lerp(source, target, DampFactor(smoothing, dt));

    public static Color Damp(Color source, Color target, float smoothing, float dt) =>
        Color.Lerp(source, target, DampFactor(smoothing, dt));

    public static Quaternion Damp(Quaternion source, Quaternion target, float smoothing, float dt) =>
        Quaternion.Lerp(source, target, DampFactor(smoothing, dt));

    public static float CeilNormal(float val) => val > 0 ? 1 : val < 0 ? -1 : 0;

    public static float LinearToDecibel(float linear) => linear == 0 ? SILENCE_DECIBEL : 20 * MathF.Log10(linear);

    public static float DecibelToLinear(float dB) => MathF.Pow(10, dB / 20);

    private static float DampFactor(float smoothing, float dt) => 1 - MathF.Pow(smoothing, dt);
}
