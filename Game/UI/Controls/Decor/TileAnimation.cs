namespace Game.UI;

/// <summary>Plays a sheet of frames on the picture of its object, row by row from the top left.</summary>
public sealed class TileAnimation : Component
{
    [Serialize] private int m_startFrame, m_frameLength = 25;
    [Serialize] private float m_fps = 30;
    [Serialize] private bool m_loop = true, m_autoplay = true;

    /// <summary>Of the sheet; 0 for a square one.</summary>
    [Serialize] private int m_columns;

    private float m_frame;
    private bool m_started;

    public int Tile => m_loop ? (int)m_frame % m_frameLength : Math.Min((int)m_frame, m_frameLength - 1);

    public void Play()
    {
        m_started = true;
        m_frame = m_startFrame;
    }

    protected override void OnEnable()
    {
        m_started = m_autoplay;
        m_frame = m_startFrame;
    }

    // Through the picture's coordinates and not a material of its own, so it shares its draw call.
    protected override void OnFrame()
    {
        m_frame += m_started ? m_fps * Time.delta : 0;
        int columns = m_columns > 0 ? m_columns : (int)MathF.Ceiling(MathF.Sqrt(m_frameLength));
        float rows = MathF.Ceiling((float)m_frameLength / columns);
        Get<Picture>()?.uv = new Rect((float)(Tile % columns) / columns, 1 - (Tile / columns + 1) / rows, 1f / columns, 1 / rows);
    }
}
