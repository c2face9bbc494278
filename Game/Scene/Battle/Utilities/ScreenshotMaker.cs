namespace Game.Scene;

/// <summary>Stands in a test battle while pictures are taken, and gives the screen its usual smoothing back when it goes.</summary>
public sealed class ScreenshotMaker : Component
{
    private const int DEFAULT_ANTI_ALIASING = 2;

    private bool m_active;

    public void SetActive(bool active) => m_active = active;

    protected override void OnDestroy() => Screen.antiAliasing = DEFAULT_ANTI_ALIASING;
}
