// Shell: the window itself.
namespace Game.UI;

/// <summary>The pause menu of a space adventure.</summary>
public sealed class AdventureMenuWindow : PlainWindow;
