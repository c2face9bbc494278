namespace Game.UI;

/// <summary>The frame on the chosen card. Each group of cards has its own look of it.</summary>
public sealed class InventorySelectionObject : Component
{
    [Serialize] private List<Sprite> m_selectionSprites = [];

    private int m_selectedSpriteIndex;

    public void SetSelectionSprite(int index)
    {
        m_selectedSpriteIndex = index;
        for (int i = 0; i < m_selectionSprites.Count; i++)
            m_selectionSprites[i].obj.SetActive(i == m_selectedSpriteIndex);
    }
}
