namespace Game.UI;

/// <summary>
/// Enlarges what has a size of its own towards its share of the room around it. A short question is then read as easily as a page, and a
/// page's cards grow on a taller or wider screen. What fills its share already stays as it is, unless it may also be made smaller, as a row
/// of cards that may be longer than its room.
/// </summary>
public sealed class RoomScale : Component
{
    private (Vector2 Plate, Vector2 Room) m_fitted;

    [Serialize] public Widget plate { get; set; } = null!;

    /// <summary>The share of the room's width and height that the plate may take.</summary>
    [Serialize] public Vector2 share { get; set; } = Vector2.one;

    /// <summary>The plate scrolls across, and is as wide as the room at any scale.</summary>
    [Serialize] public bool isWide { get; set; }
    [Serialize] public float smallest { get; set; } = 1;
    [Serialize] public float largest { get; set; } = 1.3f;

    protected override void OnWake() => OnFrame();

    protected override void OnFrame()
    {
        (Vector2 Plate, Vector2 Room) now = (plate.localSize, Get<Widget>()!.localSize);
        if (now == m_fitted || now.Plate.x <= 0 || now.Plate.y <= 0)
            return;

        m_fitted = now;
        float across = now.Room.x * share.x / now.Plate.x, up = now.Room.y * share.y / now.Plate.y;
        float scale = Math.Clamp(isWide ? up : MathF.Min(across, up), smallest, largest);
        plate.transform.localScale = Vector3.one * scale;
        if (isWide)
            plate.width = (int)(now.Room.x * share.x / scale);
    }
}
