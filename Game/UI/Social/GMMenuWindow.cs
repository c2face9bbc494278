// Shell: the window itself.
namespace Game.UI;

/// <summary>What a game master can do about a player.</summary>
public sealed class GMMenuWindow : PlainWindow
{
    /// <summary>The control beside which it opens.</summary>
    public Transform? StickTo { get; set; }

    public int ClientId { get; set; }
    public string? Name { get; set; }
    public string? ChatMessage { get; set; }
}
