namespace Game.UI;

/// <summary>The mark over the card of a reward that has been taken.</summary>
public sealed class ItemCollectedMarker : Component
{
    [Serialize] private Sprite? m_sprite;

    public void MarkAsCollected() => m_sprite?.obj.SetActive(true);

    public void ResetState() => m_sprite?.obj.SetActive(false);
}
