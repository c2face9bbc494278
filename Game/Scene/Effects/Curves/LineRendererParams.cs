namespace Game.Scene;

/// <summary>The widths and ends of a line as plain members, which a clip can animate.</summary>
public sealed class LineRendererParams : Component
{
    [Serialize] private float m_startWidth = 1;
    [Serialize] private float m_endWidth = 1;
    [Serialize] private Vector3 m_position1;
    [Serialize] private Vector3 m_position2 = Vector3.forward;

    private LineRenderer? m_lineRenderer;

    protected override void OnWake() => m_lineRenderer = Get<LineRenderer>();

    protected override void OnLateFrame()
    {
        if (!m_lineRenderer)
            return;

        (m_lineRenderer.startWidth, m_lineRenderer.endWidth) = (m_startWidth, m_endWidth);
        m_lineRenderer.SetPoint(0, m_position1);
        m_lineRenderer.SetPoint(1, m_position2);
    }
}
