namespace Game.UI;

/// <summary>A picture with the gift that it announces.</summary>
public sealed class GiftBanner : Form
{
    [Serialize] private UITexture m_texture = null!;
    [Serialize] private BattlepassRewardWidget? m_item;

    public void SetContent(string? texture, SecureItemPack item)
    {
        m_texture.textureName = texture;
        m_item?.UpdateContent(item);
    }
}
