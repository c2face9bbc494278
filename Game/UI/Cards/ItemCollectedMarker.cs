namespace Game.UI;

/// <summary>The tick over the card of a reward that has been collected.</summary>
public sealed class ItemCollectedMarker : Component
{
    [Serialize] private Sprite? m_sprite;

    private double m_due = double.PositiveInfinity;

    /// <param name="delay">In real seconds, so that several cards are ticked one after the other.</param>
    public void MarkAsCollected(float delay = 0)
    {
        m_due = Time.real + delay;
        OnFrame();
    }

    public void ResetState()
    {
        m_due = double.PositiveInfinity;
        m_sprite?.obj.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (Time.real < m_due)
            return;

        m_due = double.PositiveInfinity;
        m_sprite?.obj.SetActive(true);
    }
}
