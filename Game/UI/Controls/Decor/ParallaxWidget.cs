namespace Game.UI;

/// <summary>Lets the <see cref="ParallaxLayer"/>s below it drift with the tilt, which on a desktop follows the pointer.</summary>
public sealed class ParallaxWidget : Component
{
    /// <summary>The share of the last offset that is kept after a sixtieth of a second.</summary>
    public const float s_accelMovementCoeff = 0.9f;

    [Serialize] private Vector3 m_topLeft = new(-100, 50, 0), m_bottomRight = new(100, -50, 0);
    [Serialize] private Vector3 m_accelDebug;

    private readonly List<ParallaxLayer> m_layers = [];
    private Vector3 m_rest, m_offset;

    public Vector3 NativeAccelValue { get; private set; }

    public void AddLayer(ParallaxLayer layer)
    {
        if (!m_layers.Contains(layer))
            m_layers.Add(layer);
    }

    public Vector3 GetCurrentNativeAccel()
    {
        Vector3 reading = m_accelDebug - Input.tilt;
        return new Vector3(Mathf.Clamp(reading.x, m_topLeft.x, m_bottomRight.x),
            Mathf.Clamp(reading.y, m_bottomRight.y, m_topLeft.y), reading.z);
    }

    // The picture is centred on the tilt that there is when its window opens.
    protected override void OnEnable()
    {
        m_rest = NativeAccelValue = GetCurrentNativeAccel();
        m_offset = Vector3.zero;
    }

    protected override void OnFrame()
    {
        NativeAccelValue = GetCurrentNativeAccel();
        m_offset = Vector3.Lerp(NativeAccelValue - m_rest, m_offset, MathF.Pow(s_accelMovementCoeff, Time.unscaledDelta * 60));
        foreach (ParallaxLayer layer in m_layers)
            layer.Alive()?.SetParallaxValue(m_offset);
    }
}
