// Shell: the window itself.
namespace Game.UI;

/// <summary>What a game master can do about a player.</summary>
public sealed class GMMenuWindow : PlainWindow;
