namespace Game.UI;

/// <summary>The part of a ship's card that shows only while the ship wears a skin.</summary>
public sealed class ShipWidgetSkin : Component
{
    [Serialize] private UILabel? m_name;
    [Serialize] private UILabel? m_level;

    public UILabel? Name => m_name;
    public UILabel? Level => m_level;
}
