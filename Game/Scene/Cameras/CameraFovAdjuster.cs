namespace Game.Scene;

/// <summary>Widens the view of the camera beside it on screens narrower than 16:9.</summary>
public sealed class CameraFovAdjuster : Component
{
    private const float EXPECTED_RATIO = 16 / 9f;

    [Serialize] private float m_fovCoefficient = 0.9f;
    [Serialize] private float m_defaultFov = 60;

    /// <summary>The field of view for the present screen.</summary>
    public static float GetFov(float defaultFov, float coefficient) =>
        defaultFov * (1 + coefficient * MathF.Max(0, 1 - (float)Screen.width / Screen.height / EXPECTED_RATIO));

    protected override void OnEnable() => OnFrame();

    protected override void OnFrame() => Get<Camera>()?.fieldOfView = GetFov(m_defaultFov, m_fovCoefficient);
}
