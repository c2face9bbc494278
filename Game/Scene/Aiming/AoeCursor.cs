namespace Game.Scene;

/// <summary>A ring of the ability's radius. In its template it is one unit wide.</summary>
public sealed class AoeCursor : TargetCursor
{
    [Serialize] private float m_offset;

    /// <summary>How far short of the centre the aiming line ends.</summary>
    public float Offset => m_offset;

    public void SetContent(ShipView owner, float radius)
    {
        Begin(owner, "AOE");
        transform.localScale = Vector3.one * (radius * 2);
    }
}
