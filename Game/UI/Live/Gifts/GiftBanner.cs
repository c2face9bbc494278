namespace Game.UI;

/// <summary>A picture with the gift that it announces.</summary>
public sealed class GiftBanner : Form
{
    [Serialize] private UITexture m_texture = null!;
    [Serialize] private BattlepassRewardWidget? m_item;

    /// <summary>Where no card stands beside the picture, the picture names and explains the gift itself.</summary>
    [Serialize] private ItemWidget? m_picturedItem;

    /// <param name="texture">A picture, or the name of a ship's.</param>
    public void SetContent(string? texture, SecureItemPack item)
    {
        string ship = $"offers/content/{texture}";
        m_texture.textureName = UITexture.IsTextureExist(ship) ? ship : texture;
        m_item?.UpdateContent(item);
        m_picturedItem?.SetContent(item);
    }
}
