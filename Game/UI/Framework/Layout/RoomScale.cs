namespace Game.UI;

/// <summary>
/// Enlarges the plate of a pop-up, which is no larger than its content, towards its share of the screen. A short question is then read as
/// easily as a page, and a plate that fills its share already stays as it is.
/// </summary>
public sealed class RoomScale : Component
{
    private const float WIDEST = 0.72f, HIGHEST = 0.84f, LARGEST_SCALE = 1.3f;

    private (Vector2 Plate, Vector2 Room) m_fitted;

    [Serialize] public Widget plate { get; set; } = null!;

    protected override void OnWake() => OnFrame();

    protected override void OnFrame()
    {
        (Vector2 Plate, Vector2 Room) now = (plate.localSize, UiRoot.canvasSize);
        if (now == m_fitted || now.Plate.x <= 0 || now.Plate.y <= 0)
            return;

        m_fitted = now;
        float fitting = MathF.Min(now.Room.x * WIDEST / now.Plate.x, now.Room.y * HIGHEST / now.Plate.y);
        plate.transform.localScale = Vector3.one * Math.Clamp(fitting, 1, LARGEST_SCALE);
    }
}
