namespace Game.UI;

/// <summary>The way to a place, in the look of what leads there from the lobby.</summary>
public sealed class PlaceTile : Component
{
    [Serialize] private Widget m_ground = null!;
    [Serialize] private Sprite m_icon = null!, m_art = null!;

    public void Show(PlaceLook look)
    {
        m_ground.color = look.Tint;
        m_icon.ShowIcon(look.Icon);
        m_art.ShowIcon(look.Art);
    }
}

/// <summary>Icon, picture and colour of some places.</summary>
public sealed class PlaceLook : Component
{
    /// <summary>The keys of their names.</summary>
    [Serialize] private List<string> m_places = [];

    [Serialize] public string Icon { get; private set; } = "";
    [Serialize] public string Art { get; private set; } = "";
    [Serialize] public Color Tint { get; private set; } = Color.white;

    public bool IsOf(string placeKey) => m_places.Contains(placeKey);
}
