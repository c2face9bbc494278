/*
 * Each late frame measures the distance moved since the last. While the object moves, Length grows
 * by that distance and the speed enters a ring of samples; once it stands still, Length shrinks at
 * the mean of those samples. SaveCurrentPos, which also runs on enabling, is what allows growth
 * again.
 */
namespace Game.Scene;

/// <summary>A streak that grows behind a shot and, once that has stopped, runs into it at the speed it had.</summary>
public sealed class FxLineTrail : Component
{
    private const int REMEMBERED_SPEEDS = 15;
    private const float LEAST_MOVE = 0.0001f;

    private readonly float[] m_avgSpeed = new float[REMEMBERED_SPEEDS];

    [Serialize] private LineRenderer m_lineRenderer = null!;
    [Serialize] private float m_maxLength = 2;

    private Vector3 m_prevPosition;
    private int m_avgIndex;
    private bool m_isGrowing;

    public float Length { get; private set; }

    /// <summary>Starts anew from the present place, as after a jump.</summary>
    public void SaveCurrentPos()
    {
        m_prevPosition = transform.position;
        Length = 0;
        m_isGrowing = true;
        UpdateEndPoint(m_prevPosition);
    }

    public void UpdateEndPoint(Vector3 point)
    {
        m_lineRenderer.SetPoint(0, Vector3.zero);
        // Points are in the renderer's own space, with the head at its origin, so the world-space
        // tail must be converted anew whenever the renderer moves.
        m_lineRenderer.SetPoint(1, m_lineRenderer.transform.PointToLocal(point));
    }

    protected override void OnEnable() => SaveCurrentPos();

    protected override void OnLateFrame()
    {
        // A paused shot has not stopped.
        if (Time.delta <= 0)
            return;

        float moved = Vector3.Distance(m_prevPosition, transform.position);
        if (moved > LEAST_MOVE && m_isGrowing)
        {
            m_avgSpeed[m_avgIndex] = moved / Time.delta;
            m_avgIndex = (m_avgIndex + 1) % REMEMBERED_SPEEDS;
            Length = Math.Min(m_maxLength, Length + moved);
        }
        else if (Length > 0)
        {
            // This stays off until SaveCurrentPos, so an object that moves again keeps losing its
            // streak instead of lengthening it.
            m_isGrowing = false;
            Length = Math.Max(0, Length - GetAverageSpeed() * Time.delta);
        }

        m_prevPosition = transform.position;
        UpdateEndPoint(m_prevPosition - transform.forward * Length);
    }

    private float GetAverageSpeed()
    {
        float sum = 0f;
        int count = 0;
        foreach (float speed in m_avgSpeed)
        {
            sum += speed;
            // Unfilled slots hold 0 and are left out: samples of 10 and 20 alone give 30 / 2 = 15,
            // not 30 / 15 = 2.
            count += speed > 0 ? 1 : 0;
        }

        return count == 0 ? 0 : sum / count;
    }
}
