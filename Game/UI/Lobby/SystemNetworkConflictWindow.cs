// Shell: the window itself.
namespace Game.UI;

/// <summary>Asks which of two accounts to go on with.</summary>
public sealed class SystemNetworkConflictWindow : PlainWindow
{
    /// <summary>The profile that the platform account belongs to.</summary>
    public PlayerInfo? OtherProfile { get; set; }

    public string? NetworkId { get; set; }
    public string? NetworkName { get; set; }
}
