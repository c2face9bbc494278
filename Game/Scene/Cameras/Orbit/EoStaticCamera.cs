namespace Game.Scene;

/// <summary>A fixed camera that backs away on screens taller than 4:3, once for each place at which it is put.</summary>
public sealed class EoStaticCamera : Component
{
    private const float EXPECTED_RATIO = 0.75f;

    [Serialize] public float AspectZoomCoefficient = 0.95f;

    private Vector3 m_lastPosition;

    /// <summary>Where it was put, before it backed away.</summary>
    public Vector3 startPosition { get; private set; }

    public void setPivotPosition() => startPosition = transform.position;

    protected override void OnStart() => setPivotPosition();

    protected override void OnLateFrame()
    {
        if (transform.position == m_lastPosition)
            return;

        float excess = MathF.Max(0, (float)Screen.height / Screen.width / EXPECTED_RATIO - 1);
        transform.Translate(Vector3.back * MathF.Abs(transform.position.z * excess * AspectZoomCoefficient));
        m_lastPosition = transform.position;
    }
}
