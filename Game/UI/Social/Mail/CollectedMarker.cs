namespace Game.UI;

/// <summary>The tick over goods that have been collected.</summary>
public sealed class CollectedMarker : Component
{
    [Serialize] private SceneObject m_tick = null!;

    private double m_due = double.PositiveInfinity;

    public void Reset()
    {
        m_due = double.PositiveInfinity;
        m_tick.SetActive(false);
    }

    /// <param name="delay">In real seconds, so that several cards are ticked one after the other.</param>
    public void Show(float delay) => m_due = Time.real + delay;

    protected override void OnFrame()
    {
        if (Time.real < m_due)
            return;

        m_due = double.PositiveInfinity;
        m_tick.SetActive(true);
    }
}
