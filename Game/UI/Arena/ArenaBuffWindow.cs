// Shell: the window itself.
namespace Game.UI;

/// <summary>Offers a boost for the next arena battles.</summary>
public sealed class ArenaBuffWindow : PlainWindow;
