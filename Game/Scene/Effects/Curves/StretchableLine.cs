/*
 * Lays three strips in a straight line from this transform towards a world point. OnWake measures
 * the begin and end pieces as they were set up, SetEndPoint shares out the distance using those
 * lengths, and OnFrame calls it again when the followed target has moved. The strips get offsets
 * from this transform along world directions, so their own frames must be unrotated and unscaled.
 */
namespace Game.Scene;

/// <summary>A line of three strips that reaches a point by repeating whole middle segments; its end piece takes up the rest.</summary>
public sealed class StretchableLine : Component
{
    [Serialize] private CurveToMesh m_begin = null!;
    [Serialize] private CurveToMesh m_middle = null!;
    [Serialize] private CurveToMesh m_end = null!;
    [Serialize] private Transform? m_endPointTarget;
    [Serialize] private float m_middleSegmentLength = 1;

    private float m_beginOriginalLength;
    private float m_endOriginalLength;
    private Vector3 m_lastEndPoint;

    public void SetEndPoint(Vector3 worldPosition)
    {
        m_lastEndPoint = worldPosition;
        Vector3 way = worldPosition - transform.position;
        float distance = way.length;
        Vector3 direction = way.normalized;
        float begin = Math.Min(distance, m_beginOriginalLength);
        // The cast drops the incomplete segment. With a begin of 2, segments of 3 and a distance
        // of 10.5, two fit and the middle ends at 8. A segment length of 0 or less stretches the
        // middle over the whole remainder instead.
        int segments = m_middleSegmentLength > 0 ? (int)((distance - begin) / m_middleSegmentLength) : 0;
        float reach = m_middleSegmentLength > 0 ? begin + segments * m_middleSegmentLength : distance;
        // The end strip runs from the tip back to reach. In that example, with an end piece of
        // 1.5, it spans 12 to 8; with no middle part it keeps its original length.
        float tip = (reach > begin ? distance : reach) + m_endOriginalLength;

        m_begin.enabled = m_end.enabled = distance > 0;
        m_middle.enabled = reach > begin;
        // A middle that is hidden or merely stretched keeps its former segment count.
        if (segments > 0)
            m_middle.Segments = segments;

        (m_begin.StartPoint, m_begin.EndPoint) = (Vector3.zero, direction * begin);
        (m_middle.StartPoint, m_middle.EndPoint) = (direction * begin, direction * reach);
        (m_end.StartPoint, m_end.EndPoint) = (direction * tip, direction * reach);
    }

    protected override void OnWake()
    {
        // Must be read before SetEndPoint overwrites these points; until then both lengths are 0.
        m_beginOriginalLength = Vector3.Distance(m_begin.StartPoint, m_begin.EndPoint);
        m_endOriginalLength = Vector3.Distance(m_end.StartPoint, m_end.EndPoint);
    }

    protected override void OnFrame()
    {
        if (m_endPointTarget && m_endPointTarget.position != m_lastEndPoint)
            SetEndPoint(m_endPointTarget.position);
    }
}
