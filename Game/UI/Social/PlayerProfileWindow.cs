// Shell: the window itself.
namespace Game.UI;

/// <summary>A player's name, fleet and records.</summary>
public sealed class PlayerProfileWindow : PlainWindow
{
    public PlayerProfileWindow() => m_zLayer = 10;

    /// <summary>Whose profile.</summary>
    public int ClientId { get; set; }

    public Action? OnNameOrAvatarChanged { get; set; }
}
