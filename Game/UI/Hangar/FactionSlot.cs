/*
 * Shows a faction's icon in its colour on a checkbox; FactionsDescriptionWindow fills it and
 * handles its clicks.
 */
namespace Game.UI;

/// <summary>The button of one faction.</summary>
public sealed class FactionSlot : UICheckbox
{
    [Serialize] private Sprite m_iconSprite = null!;

    public void SetContent(HeroFaction faction)
    {
        m_iconSprite.ShowIcon(faction.Icon);
        m_iconSprite.color = faction.Color;
    }
}
