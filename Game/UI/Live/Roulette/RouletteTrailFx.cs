/*
 * Sets the trail's height in each late frame from the angle turned since the last one. While
 * m_isMoving is set and the needle turns, the length grows by the degrees turned, up to
 * m_maxLength, and the speed goes into a ring of samples. Otherwise it shrinks at their average,
 * so End stops the growth and lets the trail drain.
 */
namespace Game.UI;

/// <summary>The trail behind the needle. It grows with each turn, and shrinks at the speed at which it grew.</summary>
public sealed class RouletteTrailFx : Component
{
    private const int SAMPLES = 15;
    private const float SMALLEST_TURN = 0.0001f, SLOWEST = 0.00001f, EQUAL = 0.999999f;

    [Serialize] private Widget m_trail = null!;
    [Serialize] private float m_maxLength = 2, m_decreaseLengthSpeed = 1;

    /// <summary>The share of a spin before its end at which the trail stops growing.</summary>
    [Serialize] private float m_stopTrailRelativeDurationClamp01;

    private readonly float[] m_avgSpeed = new float[SAMPLES];
    private Quaternion m_prevRotation = Quaternion.identity;
    private int m_avgIndex;
    private float m_length;
    private bool m_isMoving = true;

    public float StopTrailRelativeDurationClamp01 => m_stopTrailRelativeDurationClamp01;

    public void Begin()
    {
        m_prevRotation = transform.localRotation;
        m_isMoving = true;
    }

    public void End() => m_isMoving = false;

    protected override void OnEnable() => m_prevRotation = transform.localRotation;

    protected override void OnLateFrame()
    {
        float turned = AngleBetween(m_prevRotation, transform.localRotation);
        m_prevRotation = transform.localRotation;
        if (m_isMoving && turned > SMALLEST_TURN)
        {
            m_avgSpeed[m_avgIndex++ % SAMPLES] = turned / MathF.Max(Time.unscaledDelta, SMALLEST_TURN);
            m_length = MathF.Min(m_maxLength, m_length + turned);
        }
        else if (m_length > 0)
        {
            // Slots not yet written hold 0 and are left out. DefaultIfEmpty supplies a 0 when none
            // remain, as Average would throw on an empty sequence.
            float speed = m_avgSpeed.Where(sample => sample > SLOWEST).DefaultIfEmpty().Average();
            m_length = MathF.Max(0, m_length - speed * Time.delta * m_decreaseLengthSpeed);
        }

        m_trail.height = Mathf.RoundToInt(m_length);
    }

    private static float AngleBetween(Quaternion a, Quaternion b)
    {
        // A quaternion and its negative are the same rotation, hence the absolute value.
        float dot = MathF.Abs(Quaternion.Dot(a, b));
        return dot > EQUAL ? 0 : float.RadiansToDegrees(2 * MathF.Acos(MathF.Min(dot, 1)));
    }
}
